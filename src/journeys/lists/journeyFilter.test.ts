import { expect, it } from 'vitest';
import { Journey } from '../Journey';
import {
  filterAndSort,
  journeyFilterOptions,
  readChosen,
  standardJourneySortOptions,
  withChosen,
} from './journeyFilter';

const journeys = [
  { journeyName: 'alps', durationDays: 1, journeyStatus: 1, publishedOn: '2026-01-02' },
  { journeyName: 'Zebra', durationDays: 5, journeyStatus: 2 },
  { journeyName: '', durationDays: 12, journeyStatus: 2, publishedOn: '2026-02-02' },
].map((record) => new Journey(record));

const namesOf = (chosen: object, sort: number) =>
  filterAndSort(journeys, chosen as any, standardJourneySortOptions()[sort]).map(({ name }) => name);

it.each([
  [{}, 0, ['Zebra', '', 'alps']],
  [{}, 3, ['', 'Zebra', 'alps']],
  [{ duration: [[1, 2], [8]] }, 1, ['alps', '']],
  [{ duration: [[1, 2], [8]], journeyStatus: [2] }, 1, ['']],
])('filters by %o and sorts by option %i', (chosen, sort, names) => {
  expect(namesOf(chosen, sort)).toEqual(names);
});

it('leaves out filters with a single option, and keeps the chosen ones when the journeys load again', () => {
  expect(journeyFilterOptions(journeys.slice(1)).map(({ key }) => key)).toEqual(['duration']);
  const chosen = { journeyStatus: [2], duration: [[8]] };
  expect(readChosen(withChosen(journeyFilterOptions(journeys), chosen))).toEqual(chosen);
  expect(readChosen(withChosen(journeyFilterOptions(journeys.slice(1)), chosen))).toEqual({
    duration: [[8]],
  });
});
