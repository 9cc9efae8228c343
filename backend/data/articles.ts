/** Short texts that web-link activities and menu links open. */
export const articles: Record<string, { title: string; paragraphs: string[] }> = {
  news: {
    title: 'Company news',
    paragraphs: [
      'Safety week starts on Monday. Every site has its own programme.',
      'The new training tower in Esbjerg is open. Book your climbing day in the app.',
    ],
  },
  terms: {
    title: 'Terms and cookies',
    paragraphs: [
      'Your learning progress belongs to you and your team lead.',
      'Cookies keep you signed in. We use others only when you agree.',
    ],
  },
  rewards: {
    title: 'Exchange your points',
    paragraphs: [
      '500 points: a thermos that keeps its promise.',
      '2000 points: a day on the training tower, with a friend.',
    ],
  },
  'first-aid-kits': {
    title: 'Where the kits hang',
    paragraphs: [
      'On vessels: next to the mess door and on the bridge.',
      'In turbines: at the tower foot and in the nacelle, left of the hatch.',
      'In vans: behind the passenger seat. Check the date when you check the oil.',
    ],
  },
  trousses: {
    title: 'Où se trouvent les trousses',
    paragraphs: [
      'Sur les bateaux : à côté de la porte du mess et sur la passerelle.',
      'Dans les éoliennes : au pied du mât et dans la nacelle, à gauche de la trappe.',
    ],
  },
  questions: {
    title: 'Questions worth asking',
    paragraphs: [
      'What should we stop doing?',
      'Where did you have to wait for somebody?',
      'What would you try if nobody could say no?',
    ],
  },
  charts: {
    title: 'Five honest charts',
    paragraphs: [
      'Bars start at zero. Lines need not.',
      'Two axes tell two stories: draw two charts.',
      'If the colours need a legend of ten, group first.',
    ],
  },
  temperatures: {
    title: 'Temperatures at a glance',
    paragraphs: ['Fish: 2 °C or less.', 'Meat: 4 °C or less.', 'Milk and salad: 7 °C or less.'],
  },
};
