// @vitest-environment node
import { expect, it } from 'vitest';
import { untranslated } from './activities.ts';
import { modules } from './catalogue.ts';

it('numbers the activities of a module in order, since the app sorts them by id', () => {
  const isMixed = ({ activities }: (typeof modules)[number]) =>
    untranslated(activities).some(({ activityId }, index, list) => activityId <= list[index - 1]?.activityId);
  expect(modules.filter(isMixed).map(({ name }) => name)).toEqual([]);
});
