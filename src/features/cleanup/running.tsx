// The screens of a job that runs, has come to its end, or is being cancelled.
import { StyleSheet, View } from 'react-native';
import { ProgressBar } from '@/components/page/ProgressBar';
import { UloSpinner } from '@/components/page/Spinner';
import { showAlert } from '@/components/prompts/showAlert';
import { space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { getBackupFolderName } from '@/config/phone';
import { t } from '@/i18n/t';
import { isMerging, type ParentsMergeJob } from '@/net/endpoints/content/merges';
import { type Tell, useCancellation, useJobProgress } from './calls';
import { Frame, leave, Paragraph, Picture } from './Frame';
import type { Job } from './wizard';

const BAR_HEIGHT = 4;

interface Props {
  readonly job: Job;
  readonly tell: Tell;
}

export function DDProgress({ job, tell }: Props) {
  const { bgClr } = useTheme();
  const record = useJobProgress(job, tell);
  if (record?.status === 'completed') return <Completed record={record} />;
  if (record && !isMerging(record)) return <Cancelled record={record} />;

  const onShowAlert = () =>
    showAlert({
      title: t('dd-24'),
      message: t('dd-25'),
      approveLabel: t('app-rating.yes'),
      action: () => tell({ type: 'next' }),
      cancelable: true,
    });
  return (
    <Frame
      isCentred
      heading={t('dd-14')}
      actions={[
        { text: t('action-cancel'), label: t('zeph.cancel'), onPress: onShowAlert },
        { text: t('dd-46'), onPress: leave },
      ]}
    >
      <Counts record={record} />
      <View role="progressbar" aria-label={t('dd-444')} style={[styles.track, bgClr.tertiary]}>
        <ProgressBar height={BAR_HEIGHT} top={0} />
      </View>
      <Paragraph isCentred isFaint>
        {t('dd-15')}
      </Paragraph>
    </Frame>
  );
}

export function DDCancel({ job, tell }: Props) {
  const outcome = useCancellation(job, tell);
  if (outcome) return <Cancelled record={outcome.record} />;
  return (
    <Frame isCentred heading={t('dd-48')}>
      <UloSpinner style={styles.spinner} />
    </Frame>
  );
}

interface Told {
  readonly record?: ParentsMergeJob;
}

const Completed = ({ record }: Told) => (
  <Frame isCentred heading={t('dd-42')} actions={[{ text: t('close'), onPress: leave }]}>
    <Counts record={record} />
    <Picture name="tidy" />
    <Paragraph isCentred isFaint>
      {t('dd-47')}
    </Paragraph>
  </Frame>
);

const Cancelled = ({ record }: Told) => (
  <Frame isCentred heading={t('dd-49')} actions={[{ text: t('ok'), label: t('okay'), onPress: leave }]}>
    <Counts record={record} />
    <Picture name="error" />
    <Paragraph isCentred isFaint>
      {t('dd-50')}
    </Paragraph>
  </Frame>
);

/** One line for each count that the box has told. */
function Counts({ record }: Told) {
  const { totalFiles = Number.NaN, deletedFiles = Number.NaN, movedFiles = Number.NaN } = record ?? {};
  const lines = [
    Number.isInteger(totalFiles) && t('dd-43', { totalFiles }),
    Number.isInteger(deletedFiles) && t('dd-44', { deletedFiles }),
    Number.isInteger(movedFiles) && t('dd-45', { movedFiles, phoneName: getBackupFolderName() }),
  ].filter((line) => line !== false);
  return (
    <View role="status" style={styles.counts}>
      {lines.map((line) => (
        <Paragraph key={line} isCentred>
          {line}
        </Paragraph>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  // As high as its three lines, so that the page does not jump when they arrive.
  counts: { justifyContent: 'center', gap: 4, minHeight: 100 },
  track: { height: BAR_HEIGHT, margin: space[4], marginTop: 0, borderRadius: BAR_HEIGHT / 2, overflow: 'hidden' },
  spinner: { flexGrow: 0, padding: space[4] },
});
