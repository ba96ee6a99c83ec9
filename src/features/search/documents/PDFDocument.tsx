/*
 * Fetches and shows a PDF, moving between loading, locked and open. Nothing is fetched until
 * useAddress has an address; then PdfView's events drive the phase, and the progress or the
 * password entry covers the pages accordingly. A submitted password goes back to PdfView with a
 * higher attempt number, while the store learns only whether the password overlay is up. Failures
 * other than a missing password end with the parent, which replaces this view.
 */
import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { showAlert } from '@/components/prompts/showAlert';
import { BaseText } from '@/components/text/BaseText';
import { colors } from '@/components/theme/colors';
import { space } from '@/components/theme/metrics';
import { localNumber } from '@/i18n/numbers';
import { t } from '@/i18n/t';
import { renewIfExpired } from '@/net/http/tokens';
import { getContentOf } from '@/net/itemBox';
import { PdfView } from '@/platform/pdf';
import type { PdfFailure } from '@/platform/pdf/types';
import { store } from '@/store/access';
import { ui } from '@/store/actions/app/ui';
import { getSizeText } from '@/store/selectors';
import type { FileRecord } from '@/store/state/content/records';
import { useActions } from '@/store/useActions';
import { tellGone } from './commands';
import { PasswordEntry } from './PasswordEntry';

const LONG_PRESS = 1000;

interface PDFDocumentProps {
  readonly file: FileRecord;
  readonly onLongPress: () => void;
  /** The document cannot be shown. */
  readonly onLoadError: (kind: PdfFailure) => void;
}

/** Taken once, as a new token must not fetch the file again, and therefore not before there is a good one. */
function useAddress(file: FileRecord) {
  // Undefined until the token has been checked, and PdfView is not rendered before that.
  const [uri, setUri] = useState<string>();
  useEffect(() => {
    // The state is read after the renewal, not before, or the address would be built from the
    // state with the old token.
    void renewIfExpired().then(() => setUri(getContentOf(store.getState())(file).whole()));
  }, [file]);
  return uri;
}

/** Reads a PDF, and asks for its password if it has one. The password goes no further than this screen. */
export function PDFDocument({ file, onLongPress, onLoadError }: PDFDocumentProps) {
  const { onPasswordPdfOverlay } = useActions(ui);
  const uri = useAddress(file);
  const [phase, setPhase] = useState<'loading' | 'locked' | 'open'>('loading');
  // Kept in one state, so both reach PdfView in the same render. The number rises even if the same
  // password is typed again, which makes that a new try, and above 0 it means that an earlier one
  // was wrong.
  const [{ password, attempt }, setTry] = useState({ password: '', attempt: 0 });
  // Only rises, and stops at the size: lower or excessive counts are dropped, which keeps the
  // percentage between 0 and 100.
  const [loaded, setLoaded] = useState(0);
  // A file of unknown size counts as 0, so the progress view is not shown and nothing is divided
  // by zero.
  const { size = 0 } = file;
  // Lowers the flag in the store when the screen is left while still locked.
  useEffect(() => () => void onPasswordPdfOverlay(false), [onPasswordPdfOverlay]);

  // Changes the phase and the store's flag together. Going back to loading bypasses this, so the
  // flag stays up while a password is tried.
  function enter(next: 'locked' | 'open') {
    setPhase(next);
    onPasswordPdfOverlay(next === 'locked');
  }

  // A missing password is a step and not an error, so it returns before the parent hears of it. An
  // unreadable file gets no alert here; its reason appears in the view that takes over.
  function onFailure(kind: PdfFailure) {
    if (kind === 'password') return enter('locked');
    if (kind === 'gone') tellGone(file);
    if (kind === 'download') showAlert({ title: t('something-went-wrong'), noCancelButton: true });
    onLoadError(kind);
  }

  function tryPassword(typed: string) {
    setTry({ password: typed, attempt: attempt + 1 });
    setPhase('loading');
  }

  return (
    <>
      <Pressable
        accessible={false}
        tabIndex={-1}
        delayLongPress={LONG_PRESS}
        onLongPress={onLongPress}
        style={styles.pages}
      >
        {uri && (
          <PdfView
            uri={uri}
            label={file.name}
            password={password}
            attempt={attempt}
            onProgress={(bytes) => setLoaded((before) => (bytes > before && bytes <= size ? bytes : before))}
            onLoad={() => enter('open')}
            onFailure={onFailure}
          />
        )}
      </Pressable>
      {phase === 'loading' && loaded < size && (
        <DownloadProgressView fileName={file.name} fileSize={size} loaded={loaded} />
      )}
      {phase === 'locked' && <PasswordEntry wasWrong={attempt > 0} onSubmit={tryPassword} />}
    </>
  );
}

interface DownloadProgressViewProps {
  readonly fileName: string;
  readonly fileSize: number;
  readonly loaded: number;
}

function DownloadProgressView({ fileName, fileSize, loaded }: DownloadProgressViewProps) {
  // Rounded, so 996 of 1000 bytes already read as 100 while the bar is still there.
  const percent = Math.round((100 * loaded) / fileSize);
  const sizes = { loaded: localNumber(getSizeText(loaded, 1)), fileSize: localNumber(getSizeText(fileSize, 1)) };
  return (
    <View style={styles.progress}>
      <BaseText truncate text={fileName} style={[styles.text, styles.name]} />
      <View role="progressbar" accessible aria-label={fileName} aria-valuenow={percent} style={styles.track}>
        <View style={[styles.done, { width: `${percent}%` }]} />
      </View>
      <BaseText text={t('loaded-pdf', sizes)} style={styles.text} />
    </View>
  );
}

const styles = StyleSheet.create({
  pages: { flex: 1, cursor: 'auto' },
  progress: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    gap: space[2],
    backgroundColor: colors.black,
  },
  text: { color: colors.white, fontSize: 18, textAlign: 'center', fontVariant: ['tabular-nums'] },
  name: { width: 200 },
  track: { width: 200, height: 4, borderRadius: 2, overflow: 'hidden', backgroundColor: colors.darkGray },
  done: { height: '100%', backgroundColor: colors.white },
});
