// Walks the owner through shutting the box down, moving it and finding it again. The store's workers do the waiting.
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { IconButton } from '@/components/button/IconButton';
import { ownTap } from '@/components/button/leading';
import { Dialog } from '@/components/dialogs/Dialog';
import { openURL } from '@/components/links/openURL';
import { StepButton, StepDrawing, StepPage, StepPicture, StepText } from '@/components/page/StepPage';
import { space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { ADVANCED_TROUBLESHOOTING_LINK } from '@/config/constants';
import { PROJECT_TYPE } from '@/config/flags';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { t } from '@/i18n/t';
import { close, navToScene } from '@/navigation/nav';
import { readOut } from '@/platform/appearance';
import { settingsActions } from '@/store/actions/app/settings';
import {
  getCurrentDeviceObject,
  getDeviceOwnerAccess,
  getIsTroubleshootComplete,
  getIsTroubleshootingTimeout,
  getIsZephTurnedOff,
} from '@/store/selectors';
import { useActions } from '@/store/useActions';
import { LedCheck } from '../steps/help';
import { Caption, Waiting } from '../steps/Notice';
import { WhileOnline } from '../steps/WhileOnline';
import { wifiLevelLabel } from './level';

/**
 * These four pages are named because the code treats them apart. SEARCH and RESULT have views of
 * their own and no entry in ADVICE; the other two are drawn from that table.
 */
const SHUT_DOWN = 2;
const SEARCH = 7;
const NOT_FOUND = 8;
const RESULT = 9;

/** The pages with a picture, a text and a button. There is no way back to the shut-down. */
const ADVICE = {
  1: { picture: 'noSignal', button: 'zeph.wifi-troubleshooting-get-started', next: 2, back: 'out' },
  2: { picture: 'shuttingDown', button: 'shut-down', next: 'shutDown', back: 1 },
  3: { picture: 'nearRouter', button: 'next', next: 4, back: undefined },
  4: { picture: 'inSight', button: 'next', next: 5, back: 3 },
  5: { picture: 'busyRouter', button: 'next', next: 6, back: 4 },
  6: { picture: 'pluggedIn', button: 'next', next: 'search', back: 5 },
  8: { picture: 'inSight', button: 'try-again-uppercase', next: 'search', back: SEARCH },
} as const;

type AdvicePage = keyof typeof ADVICE;
/**
 * The page numbers that can be shown, which are the keys of ADVICE and the two pages without an
 * entry there.
 */
type PageNumber = AdvicePage | typeof SEARCH | typeof RESULT;
/**
 * What a button may ask for. A number just shows that page, while a word stands for something that
 * has to be done as well.
 */
type Move = PageNumber | 'out' | 'shutDown' | 'search';

const leave = () => close('zephWifiTroubleshooting');

/**
 * The wizard is closed first, so that support does not open on top of it.
 */
function askSupport() {
  leave();
  navToScene('contactSupport', { fromWifiSettings: true });
}

/**
 * Holds the page number and moves it in two ways: `go` answers presses, and the two checks during
 * render answer the store. A shut-down does not turn the page by itself; page 3 comes once the
 * store says that the box is off. In the same way the result comes once the search has been
 * answered.
 */
export function WifiTroubleshooting() {
  const { onTroubleshootingShutDownDevice, onTroubleShootingPingZephStart } = useActions(settingsActions);
  const isZephOff = useSelector(getIsZephTurnedOff);
  const hasAnswered = useSelector(getIsTroubleshootComplete);
  const [page, setPage] = useState<PageNumber>(1);
  const [isShuttingDown, setIsShuttingDown] = useState(false);

  // The flags outlive a wizard, so each counts only after the press that has set it back.
  if (page === SHUT_DOWN && isShuttingDown && isZephOff) setPage(3);
  // Setting state while rendering makes React render again at once, before the old page's children
  // are drawn. The new page no longer meets its own condition, so this does not loop.
  if (page === SEARCH && hasAnswered) setPage(RESULT);

  const go = ownTap((move: Move) => {
    if (move === 'out') leave();
    else if (move === 'shutDown') {
      // Dispatched before the local flag is raised, because from then on isZephOff is believed.
      // The other way round, a value left from an earlier wizard could turn the page.
      onTroubleshootingShutDownDevice();
      setIsShuttingDown(true);
    } else if (move === 'search') {
      // The same order for the search: the page on which hasAnswered counts is entered only after
      // the new search has been started.
      onTroubleShootingPingZephStart();
      setPage(SEARCH);
    } else setPage(move);
  });

  return (
    <WhileOnline onLeave={leave}>
      {page === RESULT && <Result />}
      {page === SEARCH && <TroubleshootingSearchConnection go={go} />}
      {page !== RESULT && page !== SEARCH && (
        <TroubleshootingPageItem
          page={page}
          isBusy={page === SHUT_DOWN && isShuttingDown && isZephOff === false}
          go={go}
        />
      )}
    </WhileOnline>
  );
}

/**
 * `page` is limited to the keys of ADVICE, so looking it up there cannot miss.
 */
interface PageItemProps {
  readonly page: AdvicePage;
  readonly isBusy: boolean;
  readonly go: (move: Move) => void;
}

/**
 * Draws any page of the table. A new entry also needs a text whose key ends in its number, as
 * 'zeph.wifi-troubleshooting-page3' does for page 3.
 */
function TroubleshootingPageItem({ page, isBusy, go }: PageItemProps) {
  const { textClr } = useTheme();
  const isOwner = useSelector(getDeviceOwnerAccess);
  const { picture, button, next, back } = ADVICE[page];
  const text = t(`zeph.wifi-troubleshooting-page${page}`);
  // Keyed to the text, so it is read out when the page changes and not again when only the button
  // turns busy.
  useEffect(() => readOut(text), [text]);
  // The visible text changes while the box shuts down, but the accessibility label keeps naming
  // the button's action. Only the shut-down asks for an owner; the other pages leave the button
  // enabled for everybody.
  const foot = (
    <StepButton
      text={t(isBusy ? 'shutting-down' : button)}
      accessibilityLabel={t(button)}
      testID="troubleshooting-next"
      isBusy={isBusy}
      disabled={isBusy || (page === SHUT_DOWN && !isOwner)}
      onPress={() => go(next)}
    />
  );
  // Page 3 has no `back`, so it gets no handler, and neither does a page that is busy. On page 1
  // it is 'out', which leaves the wizard.
  return (
    <StepPage onBack={back && !isBusy ? () => go(back) : undefined} foot={foot} worksOffline>
      <StepPicture>
        <StepDrawing name={picture} />
        <StepText aria-live="polite" text={text} style={[styles.advice, textClr.primary]} />
      </StepPicture>
    </StepPage>
  );
}

/**
 * Shows the spinner until the store reports a timeout, then asks about the box's light. A solid
 * light searches again: the page number is SEARCH already, so it is the timeout flag that decides
 * when the spinner returns. A blinking one leads to page 8, whose back button returns here by
 * number, without starting another search.
 */
function TroubleshootingSearchConnection({ go }: Pick<PageItemProps, 'go'>) {
  const isTimedOut = useSelector(getIsTroubleshootingTimeout);
  if (isTimedOut) {
    return (
      <LedCheck
        text={t('zeph.check-light-description-troubleshooting', { productName: DEFAULT_DEVICE_NAME })}
        onSolid={() => go('search')}
        onBlinking={() => go(NOT_FOUND)}
        onHelp={askSupport}
        onBack={leave}
      />
    );
  }
  return (
    <StepPage noNavBar worksOffline>
      <StepPicture>
        <Waiting size={64} style={styles.spinner} />
        <Caption text={t('zeph.wifi-troubleshooting-page7-waiting')} />
      </StepPicture>
    </StepPage>
  );
}

/** It opens on the level that was known before, and follows when the box has told the new one. */
function Result() {
  // A box without a known signal counts as level 0 and so gets the poor verdict.
  const level = useSelector(getCurrentDeviceObject).wifi?.signalLevel ?? 0;
  // The limit itself is still poor: 0.4 gives the poor text, 0.5 the good one with the label of
  // its level.
  const isGood = level > 0.4;
  const text = isGood
    ? `${t('zeph.wifi-connection-information-good')} ${wifiLevelLabel(level)}`
    : t('zeph.wifi-connection-information-poor');
  // Runs again when a new level changes the wording, so a verdict that turns from poor to good is
  // read out too.
  useEffect(() => readOut(text), [text]);
  // Shared by both buttons. With a good level there is one, which closes the wizard. With a poor
  // one the first opens the web page and leaves the dialog open, and the second closes it.
  const fitted = { largeButton: false, modalButton: true, style: styles.button };

  return (
    <Dialog
      title={t('connection-result')}
      onEscape={leave}
      right={<IconButton name="close" accessibilityLabel={t('cancel')} onPress={leave} />}
    >
      <StepText aria-live="polite" text={text} style={styles.verdict} />
      <StepButton
        {...fitted}
        text={t(isGood ? 'successfully-connected-okay' : 'zeph.wifi-view-in-web')}
        testID="result-primary"
        onPress={isGood ? leave : () => openURL(ADVANCED_TROUBLESHOOTING_LINK)}
      />
      {!isGood && (
        <StepButton
          {...fitted}
          primary={false}
          text={t(`zeph.wifi-troubleshooting-maybe-later.${PROJECT_TYPE}`)}
          testID="maybe-later"
          onPress={leave}
        />
      )}
    </Dialog>
  );
}

const styles = StyleSheet.create({
  // Room for the longest text, so that the picture stays in its place from page to page.
  advice: { minHeight: 160, paddingTop: space[4], fontSize: 17, lineHeight: 25, textAlign: 'center' },
  spinner: { flexGrow: 0 },
  verdict: { paddingBottom: space[1], textAlign: 'center' },
  button: { width: '100%', minHeight: 44, marginHorizontal: 0 },
});
