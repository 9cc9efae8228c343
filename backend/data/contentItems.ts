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

/** The picture shows the topic, or just the kind: a book, a play button or a microphone. */
type Row = [kind: 'A' | 'V' | 'P', motif: Motif, title: string, ...skillIds: number[]];

const rows: Row[] = [
  ['A', 'turbine', 'Why birds and blades can get along', 13],
  ['V', 'turbine', 'A blade is born', 14, 13],
  ['P', 'microphone', 'Voices from the night shift', 42, 16, 15],
  ['A', 'book', 'The checklist that changed flying', 11, 41],
  ['V', 'play', 'Knots you will use for the rest of your life', 48, 11, 50],
  ['A', 'talk', 'How to say no and stay friends', 16, 45],
  ['P', 'microphone', 'The engineer who listened to gearboxes', 13, 43],
  ['A', 'wave', 'Salt', 14],
  ['V', 'bolt', 'What lightning does inside a blade, filmed at two hundred thousand frames a second', 14, 44],
  ['A', 'book', 'A short history of the hard hat', 11],
  ['A', 'shield', 'Your password is older than your car', 47, 17],
  ['P', 'wave', 'Captains on weather, luck and coffee', 48, 49],
  ['V', 'heart', 'Five stretches for the transfer boat', 42],
  ['A', 'talk', 'What a good handover sounds like', 16],
  ['A', 'chart', 'The map in your spreadsheet', 46, 18],
  ['V', 'wave', 'Floating foundations explained with a glass of water', 13, 48],
  ['A', 'talk', 'Ask better questions', 45, 15],
  ['P', 'talk', 'Learning Danish at forty-five', 51, 52],
  ['A', 'chart', 'When the chart lies', 18],
  ['V', 'people', 'How to brief a crew in ninety seconds', 15, 16],
  ['A', 'bolt', 'Batteries, from the inside', 44, 41],
  ['A', 'book', 'Three dinners that travel well', 42],
  ['V', 'play', 'Inside the control room', 13, 47],
  ['P', 'microphone', 'What pilots taught surgeons', 12, 41],
  ['A', 'wave', 'Cold water, warm heads', 50],
  ['A', 'people', 'The meeting you did not need', 15],
  ['V', 'wave', 'Sailing with the spare parts', 49],
  ['A', 'talk', 'Small talk for people who hate small talk', 51, 52],
];

const kinds = { A: 'article', V: 'video', P: 'podcast' } as const;
const sources = { A: ['Nordwind Journal', 'Open Handbook'], V: ['Workshop Films'], P: ['Deck Talk'] };

const PODCASTS: Record<string, number> = { c3: 41, c7: 42, c12: 41, c18: 44, c24: 37 };
/** Seconds of the one video that stands in for all. */
const FILM = 20;
const WORDS_A_SECOND = 3;

function secondsOf(kind: Row[0], id: string): number {
  if (kind === 'V') return FILM;
  return kind === 'P' ? PODCASTS[id] : Math.round(itemTexts[id].join(' ').split(' ').length / WORDS_A_SECOND);
}

/** Articles, videos and podcasts to dip into, apart from the courses. */
export const contentItems: ContentItem[] = rows.map(([kind, motif, title, ...skillIds], index) => {
  const id = `c${index + 1}`;
  const seconds = secondsOf(kind, id);
  return {
    id,
    type: kinds[kind],
    title,
    source: sources[kind][index % sources[kind].length],
    skillIds,
    motif,
    seconds,
    minutes: Math.ceil(seconds / 60),
    rating: [4, 0, 5, 3, 0, 4.5][index % 6],
    publishedDaysAgo: (index * 17 + 20) % 200,
    paragraphs: itemTexts[id],
  };
});
