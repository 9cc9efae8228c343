import { act, fireEvent, render, screen } from '@testing-library/react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import type { ChannelMessage } from '../../platform/channels';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { LiveModule } from '../LiveModule';
import { NativeLiveModuleView } from './NativeLiveModuleView';

const service = vi.hoisted(() => ({ hereNow: vi.fn(), say: (_: ChannelMessage) => {} }));
vi.mock('../../platform/channels', () => ({
  createChannelClient: () => ({
    hereNow: service.hereNow,
    addListener: (listener: typeof service.say) => {
      service.say = listener;
    },
    subscribe: () => {},
    whenSubscribed: async () => {},
    setState: async () => {},
    publish: async () => {},
    unsubscribeAll: () => {},
    stop: () => {},
  }),
}));
vi.mock('./ClassWhiteboard', () => ({ ClassWhiteboard: () => null }));

const server = fakeServer();
const endLiveClass = vi.fn();
beforeEach(() => {
  endLiveClass.mockClear();
  signInWith({}, { userId: 7 });
});

const open = () =>
  render(
    <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom: 0, left: 0 }}>
      <NativeLiveModuleView
        sessionDetails={{ sessionId: 5, title: 'Knots' }}
        accessToken=""
        appSettings={{}}
        appUser={{ userName: 'anna', userId: 7, firstName: 'Anna', lastName: '', email: '', dbPointer: 'a' }}
        whiteBoardUrl=""
        liveClassUrl=""
        endLiveClass={endLiveClass}
        navigation={fakeNavigation()}
        route={{}}
      />
    </SafeAreaInsetsContext>,
  );

it('can be left while the class is still being looked up', () => {
  service.hereNow.mockReturnValue(new Promise(() => {}));
  open();
  fireEvent.click(screen.getByText('Back'));
  expect(endLiveClass).toHaveBeenCalledOnce();
});

it('stays open when the class has begun again before its end was acknowledged', async () => {
  const occupants = [{ uuid: 'sofia', state: { isTeacher: true } }];
  service.hereNow.mockResolvedValue({ channels: { class: { name: 'class', occupants } } });
  open();
  await screen.findByTestId('class-chat');
  const { ENDSESSION, SENDBACKLOG } = LiveModule.SocketOperations;
  const teacher = { userName: 'sofia', displayName: 'Sofia' };
  const say = (action: number) =>
    act(() => service.say({ channel: 'class', publisher: 'sofia', message: { action, teacher } }));
  const acknowledge = () => act(() => server.showAlert.mock.lastCall?.[0].buttons[0].onPress());

  say(ENDSESSION);
  say(SENDBACKLOG);
  acknowledge();
  expect(endLiveClass).not.toHaveBeenCalled();

  say(ENDSESSION);
  acknowledge();
  expect(endLiveClass).toHaveBeenCalledOnce();
});
