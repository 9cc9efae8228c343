const placeOf = (row: Element) => Number((row as HTMLElement).dataset.row);

/** As many rows as possible that already follow one another. */
function findRowsInOrder(rows: readonly Element[]): readonly Element[] {
  const runs: Element[][] = [];
  let longest: Element[] = [];
  for (const row of rows) {
    let before: Element[] = [];
    for (const run of runs) {
      if (run.length > before.length && placeOf(run.at(-1)!) <= placeOf(row)) before = run;
    }
    const run = [...before, row];
    runs.push(run);
    if (run.length > longest.length) longest = run;
  }
  return longest;
}

/**
 * Puts the rows of a list into the order of their `data-row`. It moves as few as it can: a moved row loses the
 * focus, and its films begin again.
 */
export function sortRows(list: Element): void {
  const rows = [...list.children];
  const inOrder = new Set(findRowsInOrder(rows));
  if (inOrder.size === rows.length) return;
  let next: Element | null = null;
  for (const row of rows.sort((one, other) => placeOf(other) - placeOf(one))) {
    if (!inOrder.has(row)) list.insertBefore(row, next);
    next = row;
  }
}
