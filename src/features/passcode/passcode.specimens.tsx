import { doNothing, type Shelf, Stage } from '@/components/testing/specimens';
import { FingerPrint } from './FingerPrint';
import { NumericKeyboard } from './NumericKeyboard';

export default {
  title: 'Passcode',
  specimens: {
    NumericKeyboard: () => <NumericKeyboard />,
    FingerPrint: () => (
      <Stage height={300}>
        <FingerPrint status="" onUsePasscode={doNothing} />
      </Stage>
    ),
  },
} satisfies Shelf;
