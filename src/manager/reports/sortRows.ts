import { SORT_ORDER_TYPES, type SortOrder } from '../../ui/filters/sortKeys';

type Value = string | number;

const byCode = (first: Value, second: Value) => (first === second ? 0 : first < second ? -1 : 1);

/** Rows with equal values keep their order, whatever the direction. */
export function sortRows<Row>(
  rows: readonly Row[],
  order: SortOrder,
  read: (row: Row) => Value | null | undefined,
  compare: (first: any, second: any) => number = byCode,
): Row[] {
  const direction = order === SORT_ORDER_TYPES.DESCENDING ? -1 : 1;
  return rows
    .map((row) => ({ row, value: read(row) ?? '' }))
    .sort((first, second) => direction * compare(first.value, second.value))
    .map(({ row }) => row);
}

export const lowerCase = (text: string | null | undefined) => (text ?? '').toLowerCase();
