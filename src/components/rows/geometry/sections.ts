/** The rows that begin a section, by number. */
export function findSections<Row>(rows: readonly Row[], begins?: (row: Row) => boolean): readonly number[] {
  if (!begins) return [];
  const sections: number[] = [];
  for (const [index, row] of rows.entries()) if (begins(row)) sections.push(index);
  return sections;
}

/** How many sections begin at a row or before it. */
export function countSections(sections: readonly number[], index: number) {
  let low = 0;
  let high = sections.length;
  while (low < high) {
    const middle = (low + high) >> 1;
    if ((sections[middle] ?? 0) <= index) low = middle + 1;
    else high = middle;
  }
  return low;
}
