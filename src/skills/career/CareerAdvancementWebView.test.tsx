import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { expect, it, onTestFinished, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { fakeStack } from '../../../test/fakeStack';
import { signInWith } from '../../../test/signInWith';
import { AppEvents } from '../../core/events/AppEvents';
import type { WebAppHostProps } from '../../webapps/WebAppHost';
import { CareerAdvancementWebView } from './CareerAdvancementWebView';

const shown = vi.hoisted(() => ({ host: {} as WebAppHostProps }));
vi.mock('../../shell/navigation/headers/AppHeader', () => ({ AppHeader: () => null }));
vi.mock('../../webapps/WebAppHost', () => ({
  WebAppHost(props: WebAppHostProps) {
    shown.host = props;
    return null;
  },
}));
fakeServer();

const COVERED = ['home', 'page'];
const sayDone = () => act(() => shown.host.handlers?.['lxpskillsservice-iframe-close']({ type: '' }));

it.each<[string, (navigation: any) => void, string[]]>([
  ['is closed', () => fireEvent.click(screen.getByTestId('career-path-close')), COVERED],
  [
    'is closed by the page, which says so twice',
    () => {
      sayDone();
      sayDone();
    },
    COVERED,
  ],
  [
    'makes room for a notification',
    () => {
      act(() => AppEvents.fire('screen:makeRoom'));
      act(() => shown.host.onClose?.());
    },
    COVERED,
  ],
  ['goes with the page, which something else closes', (navigation) => navigation.pop(), ['home']],
])('notifies the home once of a request for a role, as the message about it %s', (_, leave, screens) => {
  signInWith({}, { userId: 7 });
  const { navigation, open } = fakeStack('home', 'page');
  const reload = vi.fn(() => open());
  AppEvents.bind('refreshDashboardView', reload);
  onTestFinished(() => AppEvents.unbind('refreshDashboardView', reload));
  render(<CareerAdvancementWebView navigation={navigation} route={{ key: 'page', name: 'page' } as any} />);
  act(() => void shown.host.handlers?.['upskilling-request']({ type: 'upskilling-request' }));
  expect(reload).not.toHaveBeenCalled();
  leave(navigation);
  expect(open()).toEqual(['home']);
  cleanup();
  expect(reload.mock.results.map(({ value }) => value)).toEqual([screens]);
});
