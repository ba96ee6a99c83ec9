import { type Dispatch, type SetStateAction, useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { Breadcrumb } from '@/components/kit/marks';
import { t } from '@/i18n/t';
import { getParentsMergesAll } from '@/net/endpoints/content/merges';
import { messageOf } from '@/net/http';
import { logCleanUp } from '@/net/logs/records';
import { dd } from '@/store/actions/content/uploads';
import { getDdBrdcrmb, getDdBrdcrmbStatus, getDeviceCloudConnectedStatus } from '@/store/selectors';
import { DD } from '@/store/types/content/uploads';
import { useActions } from '@/store/useActions';
import { drawerClose, navToSceneCb } from '../../nav';
import { askBox } from '../steps';
import { Card, CardLine } from './Card';

// In milliseconds.
const POLL = 2000;
const START_NOTICED_AFTER = 1000;
const HIDE_AFTER = 3700;
const DRAWER_CLOSES = 600;

const LINES = {
  initial: { sign: 'spinner', text: 'picker.loading' },
  ready: { sign: 'clean-up', text: 'dd-333' },
  running: { sign: 'spinner', text: 'dd-444' },
  completed: { sign: 'done', text: 'done' },
} as const;

interface Standing {
  readonly stage: keyof typeof LINES;
  /** For the log: 1 when a job was found running, 2 when its start was noticed. */
  readonly reason?: 1 | 2;
}

const askNewestJob = () =>
  askBox((base, token) => getParentsMergesAll(base, token, DD.GET_ALL_JOBS_DRAWER))?.then(({ parentsMerges }) =>
    parentsMerges.at(-1),
  );

/** Offers to clean up duplicates of the backup, and follows the box while it does. */
export function DrawerDdProgressCard() {
  const { onDDToastHide } = useActions(dd);
  const isCloudConnected = useSelector(getDeviceCloudConnectedStatus);
  const hasMark = useSelector(getDdBrdcrmb);
  const wasMarkSeen = useSelector(getDdBrdcrmbStatus);
  const { sign, text } = LINES[useCleanUpStage(hasMark)];
  if (!isCloudConnected) return null;

  const openCleanUp = () => {
    onDDToastHide();
    drawerClose();
    logCleanUp('ddDrawerCardPressed');
    setTimeout(navToSceneCb.dd, DRAWER_CLOSES);
  };
  return (
    <Card isButton onPress={openCleanUp}>
      <CardLine sign={sign} text={t(text)} />
      {hasMark && !wasMarkSeen && <Breadcrumb position={styles.dot} />}
    </Card>
  );
}

function useCleanUpStage(hasMark: boolean | null) {
  const [{ stage, reason }, setStanding] = useState<Standing>({ stage: 'initial' });
  useJobOfBefore(setStanding);
  useNewJob(hasMark, setStanding);
  useEndOfJob(stage === 'running', reason, setStanding);
  return stage;
}

type SetStanding = Dispatch<SetStateAction<Standing>>;

/** The box may have been at it before the menu was drawn. */
function useJobOfBefore(setStanding: SetStanding) {
  useEffect(() => {
    logCleanUp('ddDrawerCardMounted');
    // A start that was noticed in the meantime is newer than this answer.
    const settle = (found: Standing) => setStanding((now) => (now.stage === 'initial' ? found : now));
    askNewestJob()?.then(
      (job) => {
        if (job?.status !== 'in progress') return settle({ stage: 'ready' });
        settle({ stage: 'running', reason: 1 });
        logCleanUp('ddDrawerCardRunningJob', { jobStatus: job.status, jobId: job.id });
      },
      () => settle({ stage: 'ready' }),
    );
  }, [setStanding]);
}

/** The clean-up takes the mark down when it starts a job. */
function useNewJob(hasMark: boolean | null, setStanding: SetStanding) {
  const hadMark = useRef(hasMark);
  useEffect(() => {
    const hasStarted = hadMark.current && hasMark === false;
    hadMark.current = hasMark;
    if (!hasStarted) return undefined;
    const timer = setTimeout(() => {
      logCleanUp('ddDrawerCardJobStartDetected');
      setStanding({ stage: 'running', reason: 2 });
    }, START_NOTICED_AFTER);
    return () => clearTimeout(timer);
  }, [hasMark, setStanding]);
}

function useEndOfJob(isRunning: boolean, reason: Standing['reason'], setStanding: SetStanding) {
  const { onHideDrawerDDCard } = useActions(dd);
  useEffect(() => {
    if (!isRunning) return undefined;
    logCleanUp('ddDrawerCardPollingInit', { s: reason });
    let isOver = false;
    const poll = () =>
      askNewestJob()?.then(
        (job) => {
          if (isOver) return;
          if (!job || job.status === 'failed') return setStanding({ stage: 'ready' });
          if (job.status !== 'completed' && job.status !== 'cancelled') return;
          logCleanUp('ddDrawerCardFinishedJob', { jobStatus: job.status, jobId: job.id });
          setStanding({ stage: 'completed' });
          setTimeout(() => onHideDrawerDDCard(), HIDE_AFTER);
        },
        (error) => {
          if (isOver) return;
          logCleanUp('ddDrawerCardPollingError', { error: messageOf(error) });
          setStanding({ stage: 'ready' });
        },
      );
    const timer = setInterval(poll, POLL);
    return () => {
      isOver = true;
      clearInterval(timer);
    };
  }, [isRunning, reason, setStanding, onHideDrawerDDCard]);
}

const styles = StyleSheet.create({ dot: { top: -8, right: -8 } });
