import { doNothing, type Shelf, Stage } from '@/components/testing/specimens';
import { AccessRecommendedStep, BackgroundBackupFTUE, ContinuousBackupStep } from './backgroundBackup';

const HEIGHT = 720;
const ways = { onSkip: doNothing, onLocationPermissions: doNothing };

/** The steps that no phone of today meets. */
export default {
  title: 'First run',
  specimens: {
    BackgroundBackupFTUE: () => (
      <Stage height={HEIGHT}>
        <BackgroundBackupFTUE {...ways} />
      </Stage>
    ),
    'BackgroundBackupFTUE: information only': () => (
      <Stage height={HEIGHT}>
        <BackgroundBackupFTUE {...ways} onContinueAfterBackupEducationInfoOnly={doNothing} />
      </Stage>
    ),
    ContinuousBackupStep: () => (
      <Stage height={HEIGHT}>
        <ContinuousBackupStep onTurnOn={doNothing} onRefuse={doNothing} />
      </Stage>
    ),
    AccessRecommendedStep: () => (
      <Stage height={HEIGHT}>
        <AccessRecommendedStep onRefuse={doNothing} />
      </Stage>
    ),
  },
} satisfies Shelf;
