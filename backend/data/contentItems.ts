import type { Motif } from './covers.ts';

export interface ContentItem {
  id: string;
  type: 'article' | 'video' | 'podcast';
  title: string;
  source: string;
  skillIds: number[];
  motif: Motif;
  minutes: number;
  /** 0 for none yet. */
  rating: number;
  publishedDaysAgo: number;
  paragraphs: string[];
}

type Row = [kind: 'A' | 'V' | 'P', title: string, minutes: number, ...skillIds: number[]];

const rows: Row[] = [
  ['A', 'Why birds and blades can get along', 6, 13],
  ['V', 'A blade is born', 9, 14, 13],
  ['P', 'Voices from the night shift', 34, 42, 16, 15],
  ['A', 'The checklist that changed flying', 8, 11, 41],
  ['V', 'Knots you will use for the rest of your life', 5, 48, 11, 50],
  ['A', 'How to say no and stay friends', 4, 16, 45],
  ['P', 'The engineer who listened to gearboxes', 27, 13, 43],
  ['A', 'Salt', 3, 14],
  ['V', 'What lightning does inside a blade, filmed at two hundred thousand frames a second', 12, 14, 44],
  ['A', 'A short history of the hard hat', 5, 11],
  ['A', 'Your password is older than your car', 4, 47, 17],
  ['P', 'Captains on weather, luck and coffee', 41, 48, 49],
  ['V', 'Five stretches for the transfer boat', 3, 42],
  ['A', 'What a good handover sounds like', 7, 16],
  ['A', 'The map in your spreadsheet', 6, 46, 18],
  ['V', 'Floating foundations explained with a glass of water', 7, 13, 48],
  ['A', 'Ask better questions', 5, 45, 15],
  ['P', 'Learning Danish at forty-five', 22, 51, 52],
  ['A', 'When the chart lies', 6, 18],
  ['V', 'How to brief a crew in ninety seconds', 2, 15, 16],
  ['A', 'Batteries, from the inside', 9, 44, 41],
  ['A', 'Three dinners that travel well', 4, 42],
  ['V', 'Inside the control room', 11, 13, 47],
  ['P', 'What pilots taught surgeons', 38, 12, 41],
  ['A', 'Cold water, warm heads', 5, 50],
  ['A', 'The meeting you did not need', 3, 15],
  ['V', 'Sailing with the spare parts', 8, 49],
  ['A', 'Small talk for people who hate small talk', 4, 51, 52],
];

const kinds = { A: 'article', V: 'video', P: 'podcast' } as const;
const sources = { A: ['Nordwind Journal', 'Open Handbook'], V: ['Workshop Films'], P: ['Deck Talk'] };
const motifs: Record<Row[0], Motif[]> = {
  A: ['book', 'chart', 'wave', 'heart', 'globe'],
  V: ['play', 'turbine', 'play', 'wave'],
  P: ['microphone', 'talk'],
};

/** Articles, films and podcasts to dip into, apart from the courses. */
export const contentItems: ContentItem[] = rows.map(([kind, title, minutes, ...skillIds], index) => ({
  id: `c${index + 1}`,
  type: kinds[kind],
  title,
  source: sources[kind][index % sources[kind].length],
  skillIds,
  motif: motifs[kind][index % motifs[kind].length],
  minutes,
  rating: [4, 0, 5, 3, 0, 4.5][index % 6],
  publishedDaysAgo: (index * 17) % 200,
  paragraphs: [
    `${title}. You need about ${minutes} minutes, and you can stop whenever you like.`,
    'The best ideas here come from people who do the work every day. Take one with you and try it this week.',
    'Did it help? Give it a star or two, so that others find it.',
  ],
}));
