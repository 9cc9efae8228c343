// @vitest-environment node
import { expect, it } from 'vitest';
import { untranslated } from './activities.ts';
import { modules } from './catalogue.ts';

it('numbers the activities of a module in order, since the app sorts them by id', () => {
  const isMixed = ({ activities }: (typeof modules)[number]) =>
    untranslated(activities).some(({ activityId }, index, list) => activityId <= list[index - 1]?.activityId);
  expect(modules.filter(isMixed).map(({ name }) => name)).toEqual([]);
});

it('lets classes last as many days as their description says', () => {
  const numbers = ['one', 'two', 'three', 'four', 'five'];
  const said = modules.flatMap(({ name, description, batches }) => {
    const [, number] = /(\w+) days\b/.exec(description) ?? [];
    return batches && number ? [{ name, number: number.toLowerCase(), days: batches[0].days }] : [];
  });
  expect(said.length).toBeGreaterThan(0);
  expect(said.filter(({ number, days }) => number !== numbers[days - 1])).toEqual([]);
});
