import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Illustration } from '@/components/list/Illustration';
import { Spinner } from '@/components/page/Spinner';
import { BaseText } from '@/components/text/BaseText';
import { textStyles } from '@/components/text/textStyles';
import { space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { IS_PVO } from '@/config/flags';
import { t } from '@/i18n/t';
import { files } from '@/store/actions/content/files';
import { getSearchString } from '@/store/selectors';
import type { RootState } from '@/store/state';
import { useActions } from '@/store/useActions';
import { ListStateErrored } from '../list/listStates';
import { Place } from './places';
import { getSearchView } from './searchState';

/** Shows its list once there are results, and until then where the search stands. */
export function SearchArea({ isTooShort, children }: { readonly isTooShort: boolean; readonly children: ReactNode }) {
  const { onSearchStringChanged } = useActions(files);
  const searchString = useSelector(getSearchString);
  const view = useSelector((state: RootState) => getSearchView(state, isTooShort));
  const search = () => onSearchStringChanged(searchString);

  switch (view) {
    case 'results':
      return children;
    case 'groups':
      return <Place name="searchGroups" />;
    case 'suggestions':
      return <Place name="searchSuggestions" />;
    case 'errored':
      return <ListStateErrored onRefresh={search} />;
    case 'loading':
      return <Message isWaiting text={t('file-explorer.search-loading', { searchString })} />;
    case 'tooShort':
      return <Message text={t('file-explorer.at-least-3-characters')} />;
    case 'noCollections':
      return <Message text={t('file-explorer.no-collections', { searchString })} />;
    case 'pressSearch':
      // Only a keyboard on the screen has the key that the text means.
      return <Message text={t('file-explorer.no-collections-press-search', { searchString })} onPress={search} />;
    case 'noResults':
      return <Message text={t('file-explorer.no-results-found', { searchString })} />;
    case 'initial':
      return (
        <Message
          heading={t('file-explorer.find-your-photos')}
          text={`${t('file-explorer.new-search-come-soon')}\n${t('file-explorer.mean-time')}`}
        />
      );
  }
}

interface MessageProps {
  readonly heading?: string;
  readonly text: string;
  readonly isWaiting?: boolean;
  readonly onPress?: () => void;
}

/** It stands high, where the keyboard does not cover it. */
function Message({ heading, text, isWaiting, onPress }: MessageProps) {
  const { textClr } = useTheme();
  return (
    <View style={styles.message}>
      {isWaiting ? <Spinner /> : <Illustration name="notFound" size={IS_PVO ? 57 : 150} />}
      {heading ? (
        <BaseText role="heading" text={heading} style={[textStyles.modalHeaderTitle, textClr.primary]} />
      ) : null}
      <BaseText text={text} onPress={onPress} style={[textStyles.subText, textClr.secondary]} />
    </View>
  );
}

const styles = StyleSheet.create({
  message: { alignItems: 'center', gap: space[2], paddingTop: space[4], paddingHorizontal: space[3] },
});
