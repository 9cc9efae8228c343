import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { RouteNames } from '../../shell/RouteNames';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import type { CollectionItem } from './ContentCollection';
import { openCollectionItem } from './openCollectionItem';

const server = fakeServer();
const navigation = fakeNavigation({ isFocused: vi.fn(() => true), navigate: vi.fn() });
const open = (more: object) =>
  openCollectionItem(
    { id: 5, entityType: 1, isPublished: true, isRestricted: false, ...more } as CollectionItem,
    navigation,
  );

beforeEach(() => {
  signInWith({});
  navigation.navigate.mockClear();
  navigation.isFocused.mockReturnValue(true);
});

it.each([
  [{ entityType: 2 }, 0, RouteNames.ARTIFACT_VIEW],
  [{}, 1, RouteNames.ACTIVITIES_VIEW],
  [{}, 4, RouteNames.MODULE_DETAILS_VIEW],
  [{ isRestricted: true, completionStatus: 2 }, 2, undefined],
  [{ isPublished: false, entityType: 2 }, 2, undefined],
])('%o of type %i opens %s', async (item, moduleType, route) => {
  server.answer('ForSkillMaster/5', { moduleId: 5, moduleType });
  await open(item);
  expect(navigation.navigate.mock.calls[0]?.[0 as never]).toBe(route);
});

it('does not open the item if the learner has left the screen meanwhile', async () => {
  const answer = server.hold('ForSkillMaster/5');
  const opening = open({});
  navigation.isFocused.mockReturnValue(false);
  await answer({ moduleId: 5, moduleType: 2 });
  await opening;
  expect(navigation.navigate).not.toHaveBeenCalled();
});
