import type { Motif } from './covers.ts';

export interface Collection {
  id: number;
  name: string;
  description: string;
  authorId: number;
  motif: Motif;
  publishedDaysAgo: number;
  moduleIds: number[];
  itemIds: string[];
  /** From an outside provider. */
  isImported?: boolean;
}

type Row = [name: string, description: string, motif: Motif, moduleIds: number[], itemIds: string[]];

const rows: Row[] = [
  [
    'Your first month at sea',
    '<p>What helps when everything is new: <b>the boat, the tower and the people</b>.</p>',
    'wave',
    [1101, 1102, 1201],
    ['c5', 'c13', 'c25'],
  ],
  [
    'All about blades',
    'From how they are made to how they last.',
    'turbine',
    [1401, 1410],
    ['c2', 'c8', 'c9'],
  ],
  ['When the night is long', 'Cold hands, tired eyes and good coffee.', 'heart', [1104, 1212], ['c3']],
  [
    'Leading without a title',
    'For everybody whom others ask first.',
    'people',
    [],
    ['c6', 'c17', 'c20', 'c26'],
  ],
];

export const collections: Collection[] = rows.map(
  ([name, description, motif, moduleIds, itemIds], index) => ({
    id: 51 + index,
    name,
    description,
    motif,
    moduleIds,
    itemIds,
    authorId: 103,
    publishedDaysAgo: 4 + index * 17,
    isImported: index === 3,
  }),
);
