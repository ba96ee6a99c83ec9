import { memo, type ReactNode, useCallback, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { StickyLine } from './StickyLine';

interface LineProps<Row> {
  readonly id: string;
  readonly row: Row;
  readonly renderRow: (row: Row) => ReactNode;
  readonly top: number;
  readonly height: number;
  /** Where the section ends at whose top the row stays; undefined for a row that scrolls away. */
  readonly sectionEnd?: number;
  readonly onFocus: (id: string) => void;
}

function LineOf<Row>({ id, row, renderRow, top, height, sectionEnd, onFocus }: LineProps<Row>) {
  const content = useMemo(() => renderRow(row), [renderRow, row]);
  const focus = useCallback(() => onFocus(id), [onFocus, id]);
  if (sectionEnd === undefined) {
    return (
      <View onFocus={focus} style={[styles.line, { top, height }]}>
        {content}
      </View>
    );
  }
  return (
    <StickyLine onFocus={focus} top={top} height={height} sectionEnd={sectionEnd}>
      {content}
    </StickyLine>
  );
}

/** One row in its place. Its content is drawn again only when its record or `renderRow` changes. */
export const Line = memo(LineOf) as typeof LineOf;

const styles = StyleSheet.create({
  line: { position: 'absolute', left: 0, right: 0 },
});
