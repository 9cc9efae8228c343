import { fireEvent, render, screen } from '@testing-library/react';
import { useEffect } from 'react';
import { expect, it, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { AppHelper } from '../../core/AppHelper';
import { RouteNames } from '../../shell/RouteNames';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { MyTeamsWidget } from './MyTeamsWidget';

vi.mock('../../social/teams/MyTeamsListView', () => ({ MyTeamsListView: Teams }));

const { TEAMS_TAB_TRIGGER, MAXED_SINGLE_WIDGET_VIEW, MY_TEAMS_VIEW } = RouteNames;

function Teams({ onRendered }: { onRendered: (rendered: { count: number }) => void }) {
  useEffect(() => onRendered({ count: 2 }), [onRendered]);
  return null;
}

it.each([
  [[TEAMS_TAB_TRIGGER], TEAMS_TAB_TRIGGER, { screen: MY_TEAMS_VIEW }],
  [[], MAXED_SINGLE_WIDGET_VIEW, { key: 7 }],
])('with the tabs %j, "View all" opens the own teams in %s', async (tabs, route, params) => {
  signInWith({});
  vi.spyOn(AppHelper, 'getUserScreenTabs').mockReturnValue(tabs);
  const navigate = vi.fn();
  render(<MyTeamsWidget navigation={fakeNavigation({ navigate })} />);
  fireEvent.click(await screen.findByText('View all'));
  expect(navigate.mock.lastCall).toMatchObject([route, params, {}]);
});
