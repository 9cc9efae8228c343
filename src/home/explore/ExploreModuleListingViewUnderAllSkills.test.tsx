import { fireEvent, render, screen } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { ApplicationSettingId } from '../../core/settings/ids';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { queryClient } from '../../ui/lists/queryClient';
import { ExploreModuleListingViewUnderAllSkills } from './ExploreModuleListingViewUnderAllSkills';

// The real list renders only rows inside the window, which has no size in tests.
vi.mock('../../ui/lists/List', () => ({
  List: ({ items, renderItem, keyExtractor, ListHeaderComponent }: any) => (
    <>
      {ListHeaderComponent}
      {items.map((item: any) => (
        <section key={keyExtractor(item)}>{renderItem({ item })}</section>
      ))}
    </>
  ),
}));

const server = fakeServer();
afterEach(() => queryClient.clear());

const module = (moduleId: number, skillName: string) => ({
  moduleId,
  moduleType: 1,
  name: `M${moduleId}`,
  skillName,
});
const headings = () => screen.queryAllByRole('heading').map((one) => one.textContent);

it('shows recommended and trending modules and a row for each skill, even without partners, and offers a retry', async () => {
  const appEntitlements = { canShowLearningPartners: true, isTrendingModulesAvailable: true };
  signInWith(
    { [ApplicationSettingId.CLIENT_ENTITLEMENTS]: { appEntitlements } },
    { userId: 7, isLoggingEnabled: () => false },
  );
  server.answer('getModulesForExploration', {
    recommendedModules: [module(1, 'A'), module(2, 'B'), module(3, 'A')],
  });
  server.refuse('getTrendingModules');
  render(<ExploreModuleListingViewUnderAllSkills navigation={fakeNavigation()} />);
  const retry = await screen.findByText('Try again');
  server.answer('getTrendingModules', [module(4, 'C')]);
  fireEvent.click(retry);
  expect(await screen.findAllByText('M1')).toHaveLength(2);
  expect(headings().slice(1, 2)).toEqual(['Trending now']);
  expect(headings().slice(2).sort()).toEqual([
    expect.stringMatching(/ under A$/),
    expect.stringMatching(/ under B$/),
  ]);
});
