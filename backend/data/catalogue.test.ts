// @vitest-environment node
import { expect, it } from 'vitest';
import { untranslated } from './activities.ts';
import { modules } from './catalogue.ts';

it('numbers activities in their order, by which the app lists them', () => {
  const isMixed = ({ activities }: (typeof modules)[number]) =>
    untranslated(activities).some(({ activityId }, index, list) => activityId <= list[index - 1]?.activityId);
  expect(modules.filter(isMixed).map(({ name }) => name)).toEqual([]);
});
