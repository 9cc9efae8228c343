import { expect, it, onTestFinished, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { holdInteractions } from '../../ui/interactions';
import { LearningContentType } from './LearningContentType';
import { forgetPressedItem, navigateToContentDetail } from './navigateToContentDetail';

const server = fakeServer();

it.each([
  ['opens if the learner waits for it', () => {}, 1],
  ['doesn’t open under a dialog', () => onTestFinished(holdInteractions()), 0],
  ['doesn’t interrupt the next search', forgetPressedItem, 0],
])('a module that takes long to load %s', async (_, turnElsewhere, count) => {
  signInWith({});
  const navigation = fakeNavigation({ navigate: vi.fn(), isFocused: () => true });
  const settle = server.hold('getModuleDetailsSummary');
  const opening = navigateToContentDetail({ id: 5, type: LearningContentType.Module }, navigation);
  turnElsewhere();
  await settle({ moduleId: 5, moduleType: 1 });
  await opening;
  expect(navigation.navigate).toHaveBeenCalledTimes(count);
});
