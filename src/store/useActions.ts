import { useMemo } from 'react';
import { useDispatch } from 'react-redux';
import { bindActionCreators } from 'redux';
import type { ActionRecord } from './actions/action';

type Creators = Readonly<Record<string, (...args: never[]) => ActionRecord>>;

/** A group of creators for a screen; calling one dispatches its action: `const { onRefreshMedia } = useActions(media)`. */
export function useActions<Group extends Creators>(group: Group): Group {
  const dispatch = useDispatch();
  return useMemo(() => bindActionCreators(group as never, dispatch) as Group, [group, dispatch]);
}
