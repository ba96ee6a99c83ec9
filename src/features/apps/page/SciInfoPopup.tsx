/*
 * Shows a notice with one paragraph, a link and a single button, with texts chosen by edition. It
 * holds no state of its own about being open: the apps page mounts it while a selector says that
 * it is due, and the button reports through onInfoPopupShown that it has been seen.
 */
import { ModalDialog } from '@/components/dialogs/ModalDialog';
import { SCI_CHANGES_LINK } from '@/config/constants';
import { IS_ULO } from '@/config/flags';
import { DialogLink, DialogParagraph } from '@/features/cloudImports/dialogs';
import { t } from '@/i18n/t';
import { sci } from '@/store/actions/box/deviceApps';
import { useActions } from '@/store/useActions';

/** This edition has the notice in English only. */
const ULO_TEXTS = {
  title: 'Some changes are coming to Farrowind apps in early 2022.',
  description: [
    'The newly rebuilt Social and Cloud Import functionality will not include Instagram™, Box™ and OneDrive™ integrations. ',
    'The Roku, Apple TV and Fire TV apps will be discontinued.',
    'In addition, Orlith® will no longer offer the Stashwell for ulo cloud backup subscription service. However, the service will continue to be available through our partner Tuskholm.',
  ].join('\n\n'),
  link: 'Please refer to our FAQ for more information.',
  button: 'OK',
};

/**
 * A function and not a constant, so the translations are looked up at each render in the language
 * then in use. Both branches must have the same four keys, as the popup takes them apart without
 * checking which edition it has.
 */
const getModalTexts = () =>
  IS_ULO
    ? ULO_TEXTS
    : {
        title: t('some-changes-are-coming-modal.title'),
        description: t('some-changes-are-coming-modal.description'),
        link: t('some-changes-are-coming-modal.link'),
        button: t('ok'),
      };

/** Tells the owners of older boxes, once for each phone, which services are ending. */
export function SciInfoPopup() {
  const { onInfoPopupShown } = useActions(sci);
  const { title, description, link, button } = getModalTexts();
  // Closing the dialog only dispatches. It disappears when the store no longer asks for it.
  return (
    <ModalDialog
      sciInfoModal
      title={title}
      descriptionComponent={
        <>
          <DialogParagraph text={description} />
          <DialogLink text={link} url={SCI_CHANGES_LINK} />
        </>
      }
      cancelText={button}
      cancelAction={() => onInfoPopupShown()}
    />
  );
}
