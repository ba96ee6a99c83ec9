// Links to files cannot be made yet.
import { put } from 'typed-redux-saga';
import { t } from '@/i18n/t';
import { showStillToCome } from '@/navigation/PlaceholderScreen';
import { ui } from '@/store/actions/app/ui';
import { UI } from '@/store/types/app/ui';
import { latest } from '@/store/workflows/watch';

/** The press counts as an open share sheet until it is answered, and for that long Android does not lock the app. */
export const watchLinkStillToCome = latest(UI.GET_LINK_PRESSED, function* sayStillToCome() {
  yield* put(ui.onGetLinkClosed());
  showStillToCome(t('send-link'));
});
