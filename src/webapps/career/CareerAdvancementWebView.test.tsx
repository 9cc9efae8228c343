import { act, render } from '@testing-library/react';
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

it('tells the home of a request for a role, also if a notice closes the message about it', () => {
  signInWith({}, { userId: 7 });
  const reload = vi.fn();
  AppEvents.bind('refreshDashboardView', reload);
  onTestFinished(() => AppEvents.unbind('refreshDashboardView', reload));
  const { navigation, open } = fakeStack('home', 'page');
  render(<CareerAdvancementWebView navigation={navigation} route={{ key: 'page', name: 'page' } as any} />);
  act(() => void shown.host.handlers?.['upskilling-request']({ type: 'upskilling-request' }));
  act(() => AppEvents.fire('screen:makeRoom'));
  act(() => shown.host.onClose?.());
  expect([open(), reload.mock.calls.length]).toEqual([['home'], 1]);
});
