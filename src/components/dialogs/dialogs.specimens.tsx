/*
 * Puts the dialogs, the prompts and the input field on a shelf of specimens to be tried by hand.
 * `Openers` draws one button for each name in two tables: a dialog is drawn here for as long as
 * its name is held in state, while a prompt is started by a function call. `NewFolder` and `Field`
 * play the caller and hold the state that the components leave to it.
 */
import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { logoImage } from '@/config/constants';
import { PROJECT_TYPE } from '@/config/flags';
import { Button } from '../button/Button';
import { Prompts } from '../prompts/Prompts';
import { showPhotosAlert } from '../prompts/permissionSteps';
import { showAlert } from '../prompts/showAlert';
import { showOverflowSheet } from '../prompts/showOverflowSheet';
import { doNothing, type Shelf, Spread, Stage } from '../testing/specimens';
import { InputField } from './InputField';
import { ModalDialog } from './ModalDialog';
import { NotificationDialog } from './NotificationDialog';

/**
 * The key is both the label of the button and the value that `Openers` keeps. Each function gets
 * `close` and must wire it to the ways out, since no dialog closes itself.
 */
const DIALOGS: Readonly<Record<string, (close: () => void) => ReactNode>> = {
  Information: (close) => (
    <ModalDialog
      infoModal
      title="Mirror Mode"
      infoDescription="Each drive holds a full copy, so one of them may fail."
      cancelText="Got it"
      cancelAction={close}
    />
  ),
  // With `onClose` given, this one also shows the cross in the corner, and Escape takes that way.
  Warning: (close) => (
    <ModalDialog
      warningModal
      title="Delete 12 photos?"
      infoDescription="They will be gone from your device and from all albums."
      additionalDescription="This cannot be undone."
      confirmText="Delete"
      cancelText="Cancel"
      confirmAction={close}
      cancelAction={close}
      onClose={close}
    />
  ),
  // A component of its own, because it needs state, and these functions are called only while
  // their dialog is open and so cannot hold hooks.
  Input: (close) => <NewFolder close={close} />,
  Tip: (close) => (
    <NotificationDialog
      bannerImage={logoImage[PROJECT_TYPE]}
      title="Keep the summer together"
      paragraphs={['Gather the best photos in an album, and share it with a link.']}
      primaryButton={{ title: 'MAKE AN ALBUM', onPress: close }}
      secondaryButton={{ title: 'NOT NOW', onPress: close }}
    />
  ),
};

/**
 * Names here must differ from those in `DIALOGS`: the buttons use them as keys, and a prompt is
 * looked up first.
 */
const PROMPTS: Readonly<Record<string, () => void>> = {
  Alert: () => showAlert({ title: 'Photos &amp; videos are backed up', message: 'All is well.', noCancelButton: true }),
  Permission: showPhotosAlert,
  Sort: () => showOverflowSheet('multiSort'),
  // Deleting leads on to an alert, which shows one prompt following another.
  Actions: () =>
    showOverflowSheet('fileExplorer', [
      { text: 'Rename', action: doNothing },
      { text: 'Move', action: doNothing },
      { text: 'Delete', action: () => showAlert({ title: 'Delete this file?', approveLabel: 'Delete' }) },
    ]),
};

/** The first confirmation makes it busy, the second closes it. */
function NewFolder({ close }: { readonly close: () => void }) {
  // Once this is true the confirm button is disabled, so the second confirmation can come only
  // from the return key. Cancel and Escape are shut as well.
  const [isBusy, setIsBusy] = useState(false);
  // `validate` keeps the button disabled for a name of blanks: three spaces are trimmed to
  // nothing, while "Trip" passes.
  return (
    <ModalDialog
      inputModal
      title="New folder"
      placeholder="Folder name"
      confirmText="Create"
      showButtonSpinner={isBusy}
      validate={(name) => !!name.trim()}
      confirmAction={isBusy ? close : () => setIsBusy(true)}
      cancelAction={close}
    />
  );
}

function Openers() {
  // Holds one name, so at most one dialog is open. Closing sets a name that has no entry in
  // `DIALOGS`, and nothing is drawn.
  const [open, setOpen] = useState('');
  // The dialog comes after the buttons because its layer covers what stands before it in the same
  // parent.
  return (
    <Stage height={520}>
      <Spread>
        {[...Object.keys(DIALOGS), ...Object.keys(PROMPTS)].map((name) => (
          <Button
            key={name}
            smallButton
            text={name}
            accessibilityLabel={name}
            testID={name}
            onPress={PROMPTS[name] ?? (() => setOpen(name))}
          />
        ))}
      </Spread>
      {DIALOGS[open]?.(() => setOpen(''))}
      <Prompts />
    </Stage>
  );
}

/**
 * `text` is only the starting value; from then on the state feeds the field. `singleField` lets an
 * error show at once, as nothing here ever sets `touched`.
 */
function Field({ name, text = '', ...props }: { name: string; text?: string; password?: boolean; error?: string }) {
  const [value, setValue] = useState(text);
  const naming = { accessibilityLabel: name, placeholder: name, testID: name };
  return (
    <InputField {...naming} {...props} singleField showErrorIcon noErrorIconStyle value={value} onChange={setValue} />
  );
}

/**
 * One field is empty with its hint inside, one is filled and masked, and one is filled with an
 * error below.
 */
const Fields = () => (
  <View style={{ gap: 16, padding: 16 }}>
    <Field name="Album name" />
    <Field name="Password" text="open sesame" password />
    <Field name="Email" text="mira@" error="This address is not complete." />
  </View>
);

export default {
  title: 'Dialogs',
  specimens: { 'ModalDialog, NotificationDialog, showAlert, showOverflowSheet': Openers, InputField: Fields },
} satisfies Shelf;
