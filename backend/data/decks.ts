import { type Activity, ActivityType } from './activities.ts';

/** Kinds of items and questions on cards, as the app numbers them. */
const Item = { TEXT: 1, IMAGE: 2, VIDEO: 3, AUDIO: 4 } as const;
const Kind = { SINGLE: 1, MULTIPLE: 2, MATCH: 3 } as const;

interface CardItem {
  itemType: number;
  itemContent: Record<string, unknown>;
  consumableMediaResourceUrl?: string;
}

export interface Card {
  items: CardItem[];
  templateId?: string;
  background?: string;
  question?: { type: number } & Record<string, unknown>;
}

export interface Deck {
  look: { previewLayout: 'fixed' | 'floating'; themeBackgroundColor: string; themeColor: string };
  cards: Card[];
}

const text = (htmlContent: string, more = {}): CardItem => ({
  itemType: Item.TEXT,
  itemContent: { htmlContent, ...more },
});
const media =
  (itemType: number, folder: string) =>
  (name: string, more = {}): CardItem => ({
    itemType,
    itemContent: { ...more },
    consumableMediaResourceUrl: `{origin}/assets/${folder}/${name}`,
  });
const image = media(Item.IMAGE, 'covers');
const film = media(Item.VIDEO, 'media');
const sound = media(Item.AUDIO, 'media');

/** Authors of cards choose a font size for every text. */
const line = (size: number, words: string) => `<p style="font-size: ${size}px">${words}</p>`;
const asked = (question: string) => text(line(18, `<strong>${question}</strong>`), { type: 'question' });
const option = (number: number) => ({ type: 'option', group: `option${number}` });
const options = (...texts: string[]) => texts.map((words, index) => text(line(16, words), option(index + 1)));
const pairs = (...lines: [source: string, target: string][]) =>
  (['source', 'target'] as const).flatMap((matchEntityType, side) =>
    lines.map((words, index) => text(line(14, words[side]), { matchEntityType, group: `pair${index}` })),
  );

const climb: Deck = {
  look: { previewLayout: 'floating', themeBackgroundColor: '#0B5E6B', themeColor: '#FFFFFF' },
  cards: [
    {
      items: [
        image('turbine-1320.svg'),
        text(
          `<h2 style="font-size: 24px">Before you climb</h2>${line(16, 'Three minutes on the ground save hours up there.')}` +
            '<ul style="font-size: 16px"><li>Harness on, <strong>every</strong> buckle closed</li><li>Radio checked</li><li>Partner beside you</li></ul>',
        ),
      ],
    },
    {
      items: [
        text(
          `<h2 style="font-size: 24px">Listen first</h2>${line(16, 'A healthy gearbox hums. Does yours?')}`,
        ),
        sound('melody.mp3'),
      ],
    },
    { items: [film('turbine.mp4'), text(line(16, 'Watch the tips: they move at 300 km/h.'))] },
    {
      items: [
        asked('The wind picks up to 14 m/s. What do you do?'),
        ...options('Climb faster', 'Stay on the ground', 'Ask somebody else to go'),
      ],
      question: {
        type: Kind.SINGLE,
        correctOption: 'option2',
        score: 10,
        reattemptCount: 1,
        explanation: '<p>From <strong>12 m/s</strong> on nobody climbs.</p>',
      },
    },
    {
      items: [
        asked('What belongs on your harness? Choose two.'),
        ...options('The lanyard', 'Your lunch', 'The rescue device'),
      ],
      question: {
        type: Kind.MULTIPLE,
        correctOption: '["option1","option3"]',
        score: 10,
        negativeScore: -5,
        duration: 60,
      },
    },
    {
      items: [
        asked('Which sign sends you to the first aid kit?'),
        ...['heart', 'tools', 'chart', 'route'].map((motif, index) =>
          image(`${motif}-132${index}.svg`, option(index + 1)),
        ),
      ],
      templateId: 'quiz_5',
      question: { type: Kind.SINGLE, correctOption: 'option1', score: 5, isMandatory: false },
    },
    {
      items: [
        asked('Who does what up there?'),
        ...pairs(
          ['Rotor', 'Catches the wind'],
          ['Gearbox', 'Turns slow into fast'],
          ['Generator', 'Makes the power'],
        ),
      ],
      question: { type: Kind.MATCH, score: 15 },
    },
  ],
};

const weather: Deck = {
  look: { previewLayout: 'fixed', themeBackgroundColor: '#0B6E4F', themeColor: '#FFFFFF' },
  cards: [
    {
      items: [
        text(
          `<h2 style="font-size: 24px">Read the sky</h2>${line(16, 'Clouds tell more than the forecast.')}`,
        ),
      ],
      background: 'wave-1322.svg',
    },
    { items: [image('wave-1322.svg')], templateId: '9' },
    {
      items: [
        film('windsock.mp4', { isVertical: true }),
        text(
          `<h2 style="font-size: 24px">Ask the windsock</h2>${line(16, 'It tells at a glance how strong the wind is:')}` +
            '<ul style="font-size: 16px"><li>It hangs: up to 2 m/s</li><li>Half raised: some 7 m/s</li><li>Straight out: <strong>12 m/s</strong> or more, and nobody climbs</li></ul>' +
            line(16, 'Look at it for a whole minute. Gusts come and go, and the strongest one counts.') +
            line(16, 'Up at the hub, the wind is about a third stronger than where you stand.'),
        ),
      ],
    },
    {
      items: [
        text(`<h2 style="font-size: 24px">Trust your doubt</h2>${line(16, 'If it feels wrong, go down.')}`),
      ],
    },
  ],
};

const decks: Record<number, Deck> = { 132001: climb, 132002: weather };

export const deckOf = (activityId: number): Deck => decks[activityId];

const deck = (activityId: number, name: string): Activity => ({
  activityId,
  name,
  activityType: ActivityType.FLASHCARDS,
  volume: decks[activityId].cards.length,
  estimatedDuration: decks[activityId].cards.length * 20,
});

export const deckActivities: Activity[] = [deck(132001, 'Up and safely down'), deck(132002, 'Read the sky')];
