import { expect, it } from 'vitest';
import { player } from './feature';

const { ACTIVITIES_VIEW, REVAMP_ACTIVITY_VIEW } = player.screens!;
const launched = { moduleId: 5, moduleType: 2, liveSessionId: 9, activityToTrigger: 1 };
const chosen = { moduleId: 5, moduleType: 1, activityIdToTrigger: 1 };

it('opens a module over a partner’s course that has the same id', () => {
  const idsOf = (isHostedModule: boolean) => [
    ACTIVITIES_VIEW?.getId?.({ params: { selectedModule: chosen, isHostedModule } }),
    REVAMP_ACTIVITY_VIEW?.getId?.({ params: { moduleId: 5, isHostedModule } }),
  ];
  const own = idsOf(false);
  expect(idsOf(true).map((id, index) => id === own[index])).toEqual([false, false]);
});

it.each([
  ['the next quiz that a class launches, over the last one', launched, { activityToTrigger: 2 }, false],
  ['the next activity of a module, in place of the last one', chosen, { activityIdToTrigger: 2 }, true],
])('opens %s', (_, first, change, isSame) => {
  const next = { ...first, ...change };
  const idsOf = (selectedModule: typeof first) => [
    ACTIVITIES_VIEW?.getId?.({ params: { selectedModule } }),
    REVAMP_ACTIVITY_VIEW?.getId?.({ params: { moduleId: 5, selectedModule } }),
  ];
  expect(idsOf(next).map((id, index) => id === idsOf(first)[index])).toEqual([isSame, isSame]);
});
