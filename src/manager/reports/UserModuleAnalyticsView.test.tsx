import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { UserModuleAnalyticsView } from './UserModuleAnalyticsView';

vi.mock('@react-navigation/native', async (load) => ({
  ...(await load<object>()),
  useIsFocused: () => true,
}));

const server = fakeServer({ analyticsDotNet5MicroServiceAPIUrl: 'https://analytics.test/' });

const usual = 'Nothing to show yet';

it.each([
  ['one’s own modules', true, 0, usual],
  ['one’s own articles', true, 1, usual],
  ['a reportee’s modules', false, 0, 'There are no modules to show for this person.'],
  ['a reportee’s articles', false, 1, usual],
])('has fitting words where there are none of %s', async (_what, isOwn, tab, words) => {
  signInWith({}, { userId: 7 });
  server.answer('', []);
  render(
    <UserModuleAnalyticsView
      navigation={fakeNavigation({ setParams: vi.fn() })}
      route={{ key: 'r', name: 'r', params: { userId: 8, reporteeName: 'Kofi' } }}
      canIncludeLeaderboardPoints={isOwn}
    />,
  );
  fireEvent.click(screen.getAllByRole('tab')[tab]);
  expect(await screen.findByText(words)).toBeTruthy();
});
