import { expect, it } from 'vitest';
import { cardPlaces, nearestCard } from './cardPlaces';

const screen = { carouselHeight: 800, insets: { top: 24, bottom: 0 } };
const sizesOf = (more: object) => {
  const sizes = { ...screen, totalNoOfCards: 5, ...more };
  const places = cardPlaces(sizes);
  return Array.from({ length: sizes.totalNoOfCards }, (_, index) => {
    const { marginTop, height } = places.cardOf(index);
    return `${marginTop}+${height}@${places.restOf(index)}`;
  });
};

it.each([
  ['five cards', {}, ['35+721@0', '10+756@766', '10+756@1532', '10+756@2298', '10+711@3064']],
  ['one card', { totalNoOfCards: 1 }, ['35+676@0']],
  ['no footer', { totalNoOfCards: 2, footerOffset: 0 }, ['35+721@0', '10+756@766']],
  // Lower cards are also closer together, so that each still stops at the top.
  [
    'room taken off and a gap',
    { totalNoOfCards: 3, toReduceCardHeight: 30, cardVisibilityArea: 6 },
    ['35+685@0', '16+720@730', '16+675@1466'],
  ],
])('places %s', (_, more, expected) => expect(sizesOf(more)).toEqual(expected));

it('lets every card stop at its place, also the last one', () => {
  const places = cardPlaces({ ...screen, totalNoOfCards: 5 });
  const { marginTop, height } = places.cardOf(4);
  const end = places.restOf(4) + marginTop + height + places.roomBelow;
  expect(end - places.restOf(4)).toBe(800 - 24);
  expect([0, 382, 384, 1148, 1150].map((y) => nearestCard(y, places.first, places.step))).toEqual([
    0, 0, 1, 1, 2,
  ]);
});
