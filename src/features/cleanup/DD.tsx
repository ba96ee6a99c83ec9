import { useEffect, useReducer, useState } from 'react';
import { useSelector } from 'react-redux';
import { useDeviceStatusHook } from '@/components/connection/screens';
import { t } from '@/i18n/t';
import { useHardwareBack, useIsFocused } from '@/navigation/screens';
import { readOut } from '@/platform/appearance';
import { getCurrentDeviceID } from '@/store/selectors';
import { useJobSearch } from './calls';
import { DDConfirmation, DDSelectFolders } from './choosing';
import { leave } from './Frame';
import { DDConnection, DDError, DDLearnMore, DDLoading, DDStart } from './pages';
import { DDCancel, DDProgress } from './running';
import { advance, canGoBack, OPENED } from './wizard';

/** The wizard that has the box rid its backup folders of duplicates. What covers a stage leaves it as it is. */
export function DD() {
  const [wizard, tell] = useReducer(advance, OPENED);
  const { stage, job, isStarting, hasFailed } = wizard;
  const { showOfflineScreen, isCannotConnectToDevice } = useDeviceStatusHook();

  // An iPhone leads its screen reader to scenes of a stack alone, and this one lies over them.
  useEffect(() => readOut(t('dd-4')), []);

  const isCutOff = showOfflineScreen || isCannotConnectToDevice;
  useJobSearch(stage === 'start' && !hasFailed && !isCutOff, tell);
  // What has failed because the box could not answer is tried again once it can.
  useEffect(() => {
    if (isCutOff && hasFailed) tell({ type: 'cutOff' });
  }, [isCutOff, hasFailed]);

  // Another box has other folders and jobs.
  const deviceId = useSelector(getCurrentDeviceID);
  const [openedFor] = useState(deviceId);
  const isFocused = useIsFocused();
  useEffect(() => {
    if (isFocused && deviceId !== openedFor) leave();
  }, [isFocused, deviceId, openedFor]);

  const goesBack = canGoBack(wizard) && !isCutOff && !hasFailed;
  useHardwareBack(goesBack ? () => tell({ type: 'back' }) : leave);

  if (isCutOff) return <DDConnection isOffline={showOfflineScreen} />;
  if (wizard.isLoading) return <DDLoading />;
  if (hasFailed) return <DDError onRetry={() => tell({ type: 'retry' })} />;

  const onNext = () => tell({ type: 'next' });
  const onBack = () => tell({ type: 'back' });
  const choosing = { choice: wizard, isStarting, onBack, tell };
  switch (stage) {
    case 'start':
      return <DDStart onNext={onNext} />;
    case 'learnMore':
      return <DDLearnMore onNext={onNext} onBack={onBack} />;
    case 'selectFolders':
      return <DDSelectFolders {...choosing} onNext={onNext} />;
    case 'confirmation':
      return <DDConfirmation {...choosing} />;
    case 'progress':
      return job && <DDProgress key={job.location} job={job} tell={tell} />;
    case 'cancel':
      return job && <DDCancel job={job} tell={tell} />;
  }
}
