import { fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { ArtifactModule } from '../../models/module/ArtifactModule';
import { RouteNames } from '../../shell/RouteNames';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import {
  ExploreModuleListingUnderASkill,
  type ExploreModuleListingUnderASkillProps,
} from './ExploreModuleListingUnderASkill';

const navigation = fakeNavigation({ navigate: vi.fn() });
const server = fakeServer();

beforeEach(() => {
  vi.clearAllMocks();
  signInWith({}, { userId: 7 });
});

const show = (props: Partial<ExploreModuleListingUnderASkillProps>) =>
  render(<ExploreModuleListingUnderASkill modules={[]} navigation={navigation} {...props} />);

it('shows every card of a strip, and hands out the strip’s handle', async () => {
  const onRendered = vi.fn();
  const modules = ['One', 'Two', 'Three', 'Four'].map((name, moduleId) => ({
    moduleId,
    moduleType: 1,
    name,
  }));
  const { unmount } = show({ modules, onRendered, listHeading: 'Modules', skillName: 'Knots' });
  expect(await screen.findByText('Four')).toBeTruthy();
  expect(screen.getByRole('heading').textContent).toBe('Modules under Knots');
  expect(onRendered.mock.calls).toEqual([[{ listRef: expect.anything() }]]);
  unmount();
  expect(onRendered).toHaveBeenLastCalledWith({ listRef: null });
});

it.each([
  [{ isInResultsMode: true, hideHeading: true, listHeading: 'Results' }, /^Results.*No results found/],
  [{}, /^Nothing found/],
])('says under its heading that nothing was found: %j', (props, text) => {
  show(props);
  expect(document.body.textContent).toMatch(text);
});

it('opens a recommended content item, and logs the click and the enrolment', () => {
  const item = new ArtifactModule({ id: 'a1', title: 'Salt', skills: ['A', 'B', 'C'], rating: 4 });
  show({ modules: [item], recommended: true, category: 'likes' });
  expect(document.body.textContent).toMatch(/4\/5.*Salt.*A.*\+2/);
  fireEvent.click(screen.getByText('Salt'));
  const logged = { itemType: 'artifact', itemId: 'a1', category: 'likes' };
  expect(server.sent.map(({ body }) => body)).toMatchObject([
    { action: 'clicked', ...logged },
    { action: 'enrolled', ...logged },
  ]);
  expect(navigation.navigate.mock.calls[0].slice(0, 2)).toMatchObject([
    RouteNames.ARTIFACT_VIEW,
    { key: 'a1', artifact: item, viewSource: 'recommendation' },
  ]);
});
