import type { Motif } from './covers.ts';
import { itemTexts } from './itemTexts.ts';

export interface ContentItem {
  id: string;
  type: 'article' | 'video' | 'podcast';
  title: string;
  source: string;
  skillIds: number[];
  motif: Motif;
  /** Seconds to read, watch or hear the item; `minutes` is the same, rounded up. */
  seconds: number;
  minutes: number;
  /** Average stars; 0: not rated yet */
  rating: number;
  publishedDaysAgo: number;
  paragraphs: string[];
}

type Row = [kind: 'A' | 'V' | 'P', title: string, ...skillIds: number[]];

const rows: Row[] = [
  ['A', 'Why birds and blades can get along', 13],
  ['V', 'A blade is born', 14, 13],
  ['P', 'Voices from the night shift', 42, 16, 15],
  ['A', 'The checklist that changed flying', 11, 41],
  ['V', 'Knots you will use for the rest of your life', 48, 11, 50],
  ['A', 'How to say no and stay friends', 16, 45],
  ['P', 'The engineer who listened to gearboxes', 13, 43],
  ['A', 'Salt', 14],
  ['V', 'What lightning does inside a blade, filmed at two hundred thousand frames a second', 14, 44],
  ['A', 'A short history of the hard hat', 11],
  ['A', 'Your password is older than your car', 47, 17],
  ['P', 'Captains on weather, luck and coffee', 48, 49],
  ['V', 'Five stretches for the transfer boat', 42],
  ['A', 'What a good handover sounds like', 16],
  ['A', 'The map in your spreadsheet', 46, 18],
  ['V', 'Floating foundations explained with a glass of water', 13, 48],
  ['A', 'Ask better questions', 45, 15],
  ['P', 'Learning Danish at forty-five', 51, 52],
  ['A', 'When the chart lies', 18],
  ['V', 'How to brief a crew in ninety seconds', 15, 16],
  ['A', 'Batteries, from the inside', 44, 41],
  ['A', 'Three dinners that travel well', 42],
  ['V', 'Inside the control room', 13, 47],
  ['P', 'What pilots taught surgeons', 12, 41],
  ['A', 'Cold water, warm heads', 50],
  ['A', 'The meeting you did not need', 15],
  ['V', 'Sailing with the spare parts', 49],
  ['A', 'Small talk for people who hate small talk', 51, 52],
];

const kinds = { A: 'article', V: 'video', P: 'podcast' } as const;
const sources = { A: ['Nordwind Journal', 'Open Handbook'], V: ['Workshop Films'], P: ['Deck Talk'] };
const motifs: Record<Row[0], Motif[]> = {
  A: ['book', 'chart', 'wave', 'heart', 'globe'],
  V: ['play', 'turbine', 'play', 'wave'],
  P: ['microphone', 'talk'],
};

const PODCASTS: Record<string, number> = { c3: 41, c7: 42, c12: 41, c18: 44, c24: 37 };
/** Seconds of the one video that stands in for all. */
const FILM = 20;
const WORDS_A_SECOND = 3;

function secondsOf(kind: Row[0], id: string): number {
  if (kind === 'V') return FILM;
  return kind === 'P' ? PODCASTS[id] : Math.round(itemTexts[id].join(' ').split(' ').length / WORDS_A_SECOND);
}

/** Articles, videos and podcasts to dip into, apart from the courses. */
export const contentItems: ContentItem[] = rows.map(([kind, title, ...skillIds], index) => {
  const id = `c${index + 1}`;
  const seconds = secondsOf(kind, id);
  return {
    id,
    type: kinds[kind],
    title,
    source: sources[kind][index % sources[kind].length],
    skillIds,
    motif: motifs[kind][index % motifs[kind].length],
    seconds,
    minutes: Math.ceil(seconds / 60),
    rating: [4, 0, 5, 3, 0, 4.5][index % 6],
    publishedDaysAgo: (index * 17 + 20) % 200,
    paragraphs: itemTexts[id],
  };
});
