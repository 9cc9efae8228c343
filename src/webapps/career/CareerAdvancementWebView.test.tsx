import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { expect, it, onTestFinished, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { fakeStack } from '../../../test/fakeStack';
import { signInWith } from '../../../test/signInWith';
import { AppEvents } from '../../core/events/AppEvents';
import type { WebAppHostProps } from '../WebAppHost';
import { CareerAdvancementWebView } from './CareerAdvancementWebView';

const shown = vi.hoisted(() => ({ host: {} as WebAppHostProps }));
vi.mock('../../shell/navigation/headers/AppHeader', () => ({ AppHeader: () => null }));
vi.mock('../WebAppHost', () => ({
  WebAppHost(props: WebAppHostProps) {
    shown.host = props;
    return null;
  },
}));
fakeServer();

it.each([
  ['is closed', () => fireEvent.click(screen.getByTestId('career-path-close'))],
  [
    'makes room for a notice',
    () => {
      act(() => AppEvents.fire('screen:makeRoom'));
      act(() => shown.host.onClose?.());
    },
  ],
])('tells the home a single time of a request for a role, after the message about it %s', (_, leave) => {
  signInWith({}, { userId: 7 });
  const reload = vi.fn();
  AppEvents.bind('refreshDashboardView', reload);
  onTestFinished(() => AppEvents.unbind('refreshDashboardView', reload));
  const { navigation, open } = fakeStack('home', 'page');
  render(<CareerAdvancementWebView navigation={navigation} route={{ key: 'page', name: 'page' } as any} />);
  act(() => void shown.host.handlers?.['upskilling-request']({ type: 'upskilling-request' }));
  expect(reload).not.toHaveBeenCalled();
  leave();
  expect(open()).toEqual(['home']);
  cleanup();
  expect(reload).toHaveBeenCalledTimes(1);
});
