import { useEffect, useRef, useState } from 'react';
import { ModalDialog } from '@/components/dialogs/ModalDialog';
import { BusyVeil } from '@/components/page/Spinner';
import { isAndroid } from '@/config/checks';
import type { SceneKey } from '@/config/sceneKeys';
import { setSelectMode } from '@/features/files/selectMode';
import { t } from '@/i18n/t';
import { getCurrentScene, pop, refresh } from '@/navigation/nav';
import { store } from '@/store/access';
import { actions } from '@/store/actions';
import * as select from '@/store/selectors';
import { NEW_ALBUM_DESCRIPTION, NEW_ALBUM_NAME } from '@/store/state/content/drafts';
import type { AlbumItem } from '../view/AlbumGrid';
import { AlbumDraft } from '../view/AlbumView';
import { AddDescription, NameAlbumModal, whenEditable } from '../view/editors';
import { type Answer, advance, NEW_DRAFT, needsNetwork } from './flow';

const { albums, drafts, media } = actions;

/** The page keeps its look while it slides away. */
const LEAVING = 100;

/** What differs between an album of the box's files and one of the phone's pictures. */
interface Source {
  readonly scene: SceneKey;
  readonly items: readonly AlbumItem[];
  readonly send: (album: { readonly name: string; readonly coverId: string; readonly description: string }) => void;
  /** Leaves the page when the person has given up. */
  readonly leave: () => void;
}

function endCreatingMode() {
  store.dispatch(albums.onSaveSelectedFiles([]));
  setTimeout(() => store.dispatch(albums.onCreatingAlbumMode(false)), LEAVING);
}

/** However the page has gone, no half-made album stays behind it. */
function tidyUp(scene: SceneKey) {
  const state = store.getState();
  // The box may still be at work, but no page waits for it any more.
  if (select.getAlbumCreationStarted(state)) store.dispatch(albums.onAlbumCreationStarted(false));
  if (!select.getCreatingAnAlbumMode(state)) return;
  // Android can take the app's views away and leave its scenes. A passcode's lock finds its own way back.
  if (isAndroid && getCurrentScene() === scene && !select.getPassCodeSet(state)) {
    pop();
    refresh({ hideTabBarProp: false });
  }
  endCreatingMode();
}

/** Drives the making of an album. It belongs to the page, so that the draft outlives a moment without the box. */
export function useCreation({ scene, items, send, leave }: Source) {
  const [draft, setDraft] = useState(NEW_DRAFT);
  // Two taps can come before the next drawing, and the second must find the draft as the first has left it.
  const latest = useRef(draft);
  useEffect(() => () => tidyUp(scene), [scene]);

  function answer(given: Answer) {
    const state = store.getState();
    const before = latest.current;
    const next = advance(before, given, {
      itemCount: items.length,
      hasDescriptions: select.isDescriptionsAvailable(state),
      hasSeenTip: select.getSeenAlbumFtueModal(state),
    });
    if (next === before) return;

    function take() {
      latest.current = next;
      setDraft(next);
      if (before.step === 'coverTip' && next.step === 'cover') store.dispatch(albums.onSeenAlbumFtueModal(true));
      if (next.step === 'sent') {
        const { name = '', pickedId = items[0]?.id ?? '', description = '' } = next;
        store.dispatch(albums.onAlbumCreationStarted(true));
        for (const text of [NEW_ALBUM_NAME, NEW_ALBUM_DESCRIPTION] as const) store.dispatch(drafts.onType(text));
        send({ name, coverId: pickedId, description });
      }
      if (next.step === 'cancelled') {
        store.dispatch(media.onMediaRefreshAlbums());
        setSelectMode('photos', false);
        leave();
        endCreatingMode();
      }
    }
    if (needsNetwork(before, next)) whenEditable(take);
    else take();
  }
  return { draft, items, answer };
}

type Props = ReturnType<typeof useCreation> & { readonly onClose: () => void };

/** The chosen pictures, and over them the question of the present step. */
export function Creation({ draft, items, answer, onClose }: Props) {
  const { step, name = t('album-name'), pickedId } = draft;
  const proceed = () => answer({ type: 'continued' });
  const cancel = () => answer({ type: 'cancelled' });
  const describe = (description: string) => answer({ type: 'described', description });
  const pick = (id: string) => answer({ type: 'picked', pickedId: id });
  const choice = { onPick: pick, onContinue: proceed, onCancel: onClose };

  return (
    <>
      <AlbumDraft
        name={name}
        files={items}
        cover={pickedId ? items.find(({ id }) => id === pickedId) : items[0]}
        choice={step === 'cover' || step === 'coverTip' ? choice : undefined}
      />
      {step === 'naming' && (
        <NameAlbumModal
          draftName={NEW_ALBUM_NAME}
          title={t('name-your-album')}
          confirmText={t('sign-in-continue')}
          confirmAction={(typed) => answer({ type: 'named', name: typed })}
          cancelAction={cancel}
        />
      )}
      {step === 'coverTip' && (
        <ModalDialog
          warningModal
          title={t('pick-hero-shot')}
          infoDescription={t('hero-shot-description')}
          confirmText={t('lets-do-it')}
          confirmAction={proceed}
          cancelText={t('cancel')}
          cancelAction={cancel}
        />
      )}
      {step === 'descriptionOffer' && (
        <ModalDialog
          warningModal
          title={t('description-add')}
          infoDescription={t('add-description-message')}
          confirmText={t('sign-in-continue')}
          confirmAction={proceed}
          cancelText={t('later')}
          cancelAction={() => describe('')}
        />
      )}
      {step === 'describing' && <AddDescription onDone={describe} onCancel={cancel} />}
      {step === 'sent' && <BusyVeil />}
    </>
  );
}
