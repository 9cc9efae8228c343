const placeOf = (row: Element) => Number((row as HTMLElement).dataset.row);

/** The place of each row when its list was last sorted. */
const sortedPlaces = new WeakMap<Element, number>();

interface Run {
  rows: readonly Element[];
  weight: number;
}

/**
 * As many rows as possible that already follow one another. Those that have kept their place count most: they may be
 * in view, while the others show something new.
 */
function findRowsInOrder(rows: readonly Element[]): readonly Element[] {
  const runs: Run[] = [];
  const none: Run = { rows: [], weight: 0 };
  let best = none;
  for (const row of rows) {
    let before = none;
    for (const run of runs) {
      if (run.weight > before.weight && placeOf(run.rows.at(-1)!) <= placeOf(row)) before = run;
    }
    const weight = sortedPlaces.get(row) === placeOf(row) ? rows.length : 1;
    const run = { rows: [...before.rows, row], weight: before.weight + weight };
    runs.push(run);
    if (run.weight > best.weight) best = run;
  }
  return best.rows;
}

/**
 * Puts the rows of a list into the order of their `data-row`. It moves as few as it can: a moved row loses
 * the focus, and its videos start again.
 */
export function sortRows(list: Element): void {
  const rows = [...list.children];
  const inOrder = new Set(findRowsInOrder(rows));
  for (const row of rows) sortedPlaces.set(row, placeOf(row));
  if (inOrder.size === rows.length) return;
  let next: Element | null = null;
  for (const row of rows.sort((one, other) => placeOf(other) - placeOf(one))) {
    if (!inOrder.has(row)) list.insertBefore(row, next);
    next = row;
  }
}
