/*
 * Sets one row at its place in the list and passes its id on when something inside it gets the
 * focus. The boundary around it is given the record as its subject.
 */
import { memo, type ReactNode, useCallback, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Boundary } from '../page/Boundary';

interface LineProps<Row> {
  readonly id: string;
  readonly row: Row;
  readonly renderRow: (row: Row) => ReactNode;
  readonly top: number;
  readonly height: number;
  readonly onFocus: (id: string) => void;
}

function LineOf<Row>({ id, row, renderRow, top, height, onFocus }: LineProps<Row>) {
  // A line that only moves or grows gets the same element again, so React leaves the row's content
  // alone.
  const content = useMemo(() => renderRow(row), [renderRow, row]);
  const focus = useCallback(() => onFocus(id), [onFocus, id]);
  return (
    <View onFocus={focus} style={[styles.line, { top, height }]}>
      {content}
    </View>
  );
}

/** One row in its place. Its content is drawn again only when its record or `renderRow` changes. */
export const Line = memo((props: LineProps<unknown>) => (
  <Boundary subject={props.row}>
    <LineOf {...props} />
  </Boundary>
)) as typeof LineOf;

const styles = StyleSheet.create({
  line: { position: 'absolute', left: 0, right: 0 },
});
