import { act, render } from '@testing-library/react';
import { Provider } from 'react-redux';
import { beforeEach, expect, test, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { session } from '../../core/session/session';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { permissions } from '../../platform/permissions';
import { type SpeechListeners, speech } from '../../platform/speech';
import { proceedLogout } from '../../shell/session/proceedLogout';
import { configureStore } from '../../shell/store/configureStore';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import type { WebAppHostProps } from '../WebAppHost';
import { OnboardingMfe } from './OnboardingMfe';

const shown = vi.hoisted(() => ({ host: {} as WebAppHostProps, run: vi.fn() }));
vi.mock('../WebAppHost', async () => {
  const { useImperativeHandle } = await import('react');
  return {
    WebAppHost: (props: WebAppHostProps) => {
      shown.host = props;
      useImperativeHandle(props.ref, () => ({ run: shown.run }) as any);
      return null;
    },
  };
});
vi.mock('../../shell/session/proceedLogout', () => ({ proceedLogout: vi.fn(async () => true) }));

const server = fakeServer({ TuvelleJourneyWebUrl: 'https://start.test/' });

const statusField = (fieldValue: unknown) => ({
  fieldName: 'Onboarding Status',
  fieldValue,
  allowedValues: [
    { listItemId: 4, listItemValue: 'Completed' },
    { listItemId: 5, listItemValue: 'In Progress' },
  ],
});

function open() {
  const navigation = fakeNavigation({ replace: vi.fn() });
  render(
    <Provider store={configureStore()}>
      <OnboardingMfe
        navigation={navigation}
        route={{ key: '', name: '' }}
        postMessage={{ languageKey: 'ar' }}
      />
    </Provider>,
  );
  return navigation;
}

beforeEach(() => {
  signInWith({}, { userId: 7, firstName: 'Mila', lastName: 'Andersen' });
  session.storeUserToken('a+b');
  shown.run.mockClear();
  vi.mocked(proceedLogout).mockClear();
});

test('the page gets the user’s data, and `postMessage` can replace fields in it', async () => {
  open();
  expect(await shown.host.replies.TUVESSA_WEB_LOADED()).toMatchObject({
    type: 'TUVESSA_DATA_REQUEST',
    message: { accessToken: 'a+b', languageKey: 'ar', user: { userId: 7, displayName: 'Mila Andersen' } },
  });
});

test.each([
  ['home, when it was done before', [statusField('4'), null], 5, 'home'],
  ['home, when it has just been done', [statusField(5), null], 4, 'home'],
  ['home, when one field alone was kept', statusField(4), 5, 'home'],
  ['out, while there is more to do', [statusField(5), null], 5, 'out'],
  ['out, when nothing is known', null, undefined, 'out'],
])('closing leads %s', async (_, kept, onServer, way) => {
  await StorageHelper.setItem(StorageHelper.keys.keyOnboardingStatus, kept);
  server.answer('getUserInfo/7', { organizationalMetaDataFields: onServer ? [statusField(onServer)] : [] });
  const { replace } = open();
  act(() => shown.host.onClose());
  await vi.waitFor(() =>
    expect(replace.mock.calls.length + vi.mocked(proceedLogout).mock.calls.length).toBe(1),
  );
  expect(replace.mock.calls.map(([name]) => name)).toEqual(way === 'home' ? ['DrawerHomeView'] : []);
});

test('closing leads home somebody who has just finished, even if a reply gets lost', async () => {
  await StorageHelper.setItem(StorageHelper.keys.keyOnboardingStatus, [statusField(5), null]);
  let tries = 0;
  server.answer('getUserInfo/7', () => {
    tries += 1;
    if (tries === 1) throw new TypeError('Failed to fetch');
    return { organizationalMetaDataFields: [statusField(4)] };
  });
  const { replace } = open();
  act(() => shown.host.onClose());
  await vi.waitFor(() => expect(replace).toHaveBeenCalledOnce());
  expect(proceedLogout).not.toHaveBeenCalled();
});

test('closing without a connection keeps the stored status', async () => {
  const kept = [statusField(5), null];
  await StorageHelper.setItem(StorageHelper.keys.keyOnboardingStatus, kept);
  server.refuse('getUserInfo/7');
  open();
  act(() => shown.host.onClose());
  await vi.waitFor(() => expect(proceedLogout).toHaveBeenCalledOnce());
  expect(await StorageHelper.getItemOrNull(StorageHelper.keys.keyOnboardingStatus)).toEqual(kept);
});

/** Runs the scripts that were sent to the page, and returns the messages that its listeners get. */
function heard(origin = 'https://start.test') {
  const messages: any[] = [];
  const window = {
    location: { origin },
    postMessage: () => {},
    dispatchEvent: ({ data }: MessageEvent) => messages.push(data),
  };
  for (const [script] of shown.run.mock.calls) new Function('window', script)(window);
  return messages;
}

const command = (type: string, more = {}) => act(async () => shown.host.handlers![type]({ type, ...more }));

test('spoken text reaches the page that asked for it, in the language that it chose', async () => {
  vi.spyOn(speech, 'isAvailable').mockResolvedValue(true);
  vi.spyOn(permissions, 'request').mockResolvedValue('granted');
  let listeners: SpeechListeners = {};
  const start = vi.spyOn(speech, 'start').mockImplementation(async (_, given) => {
    listeners = given;
    return { stop: vi.fn(), cancel: vi.fn() };
  });
  open();
  await command('native-speech-start', { lang: 'fr-FR' });
  await command('native-speech-start');
  expect(start.mock.calls.map(([locale]) => locale)).toEqual(['fr-FR', 'en-US']);
  listeners.onPartial?.(['Good']);
  listeners.onResult?.([]);
  listeners.onError?.({});
  expect(heard()).toEqual([
    { type: 'native-speech-availability', available: true },
    { type: 'native-speech-interim', transcript: 'Good' },
    { type: 'native-speech-final', transcript: '' },
    { type: 'native-speech-error', error: { code: 'unknown', message: 'Speech recognition failed' } },
  ]);
  expect(heard('https://elsewhere.test')).toEqual([]);
});

test.each([
  ['no recogniser', false, 'granted', 'speech_unavailable'],
  ['no permission', true, 'never_ask_again', 'microphone_permission_denied'],
  ['a recogniser that fails', true, 'granted', 'speech_command_failed'],
] as const)('tells the page when there is %s', async (_, isAvailable, answer, code) => {
  vi.spyOn(speech, 'isAvailable').mockResolvedValue(isAvailable);
  vi.spyOn(permissions, 'request').mockResolvedValue(answer);
  vi.spyOn(speech, 'start').mockRejectedValue(new Error());
  open();
  await command('native-speech-start');
  expect(heard().at(-1)).toMatchObject({ type: 'native-speech-error', error: { code } });
});
