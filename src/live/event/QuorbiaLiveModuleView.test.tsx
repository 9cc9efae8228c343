import { NavigationContext } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Platform } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { beforeEach, expect, test, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { setAudioMode } from '../../platform/audioMode';
import { takeTurn } from '../../platform/playTurns';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import type { WebPageProps } from '../../ui/WebPage';
import { QuorbiaLiveModuleView } from './QuorbiaLiveModuleView';

const shown = vi.hoisted(() => ({ page: {} as WebPageProps, posted: [] as any[] }));
vi.mock('../../ui/WebPage', async () => {
  const { useImperativeHandle } = await import('react');
  return {
    WebPage: (props: WebPageProps) => {
      shown.page = props;
      useImperativeHandle(
        props.ref,
        () => ({ postMessage: (text: string) => shown.posted.push(JSON.parse(text)) }) as any,
      );
      return null;
    },
  };
});

const setAudioModeAsync = vi.hoisted(() => vi.fn(async (_mode: object) => {}));
vi.mock('expo-audio', () => ({ createAudioPlayer: null, setAudioModeAsync }));

const server = fakeServer({ quorbiaWebUrl: 'https://event.test/' });
const listeners = new Set<() => void>();
const screens = { isCovered: false };
const navigation = fakeNavigation({
  goBack: vi.fn(),
  navigate: vi.fn(),
  isFocused: () => !screens.isCovered,
  addListener: (_: string, listener: () => void) => {
    listeners.add(listener);
    return () => listeners.delete(listener);
  },
});
const cover = (isCovered: boolean) =>
  act(() => {
    screens.isCovered = isCovered;
    for (const listener of listeners) listener();
  });
const none = { x: 0, y: 0, width: 0, height: 0, top: 0, right: 0, bottom: 0, left: 0 };
const place = { url: 'https://event.test/' };

const event = (isMaximised?: boolean) => (
  <SafeAreaProvider initialMetrics={{ frame: none, insets: none }}>
    <NavigationContext value={navigation as any}>
      <QuorbiaLiveModuleView
        quorbiaToken="https://event.test/join/1"
        navigation={navigation}
        isFromILT={false}
        isMaximised={isMaximised}
        userUdfFields={null}
        moduleId={5}
        surveyId={9}
        isSurveyAnswered={false}
      />
    </NavigationContext>
  </SafeAreaProvider>
);
const draw = () => render(event());
beforeEach(() => {
  signInWith({}, { userId: 7 });
  shown.posted = [];
  vi.clearAllMocks();
  draw();
});
const closeButton = () => screen.queryByRole('button', { name: CurrentLanguage.Language.common.closeText });

test('an event that could not be loaded can be left', async () => {
  await act(async () => {
    shown.page.onError?.({ ...place, description: 'No connection' });
    shown.page.onLoadEnd?.(place);
  });
  expect(shown.posted).toEqual([]);
  fireEvent.click(closeButton()!);
  expect(navigation.goBack).toHaveBeenCalledOnce();
});

test('the event’s page gets the participant’s address and the survey; until then the event can be left', async () => {
  const answerLate = server.hold('getZodazavuSurveyTemplate/5/9');
  await act(async () => shown.page.onLoadEnd?.(place));
  expect(closeButton()).not.toBeNull();
  await act(() => answerLate([{ previewUrl: 'https://survey.test/9' }]));
  await vi.waitFor(() => expect(shown.posted).toHaveLength(1));
  expect(shown.posted[0]).toEqual({
    type: 'quorbia_init',
    quorbiaToken: 'https://event.test/join/1',
    deviceId: expect.stringMatching(/./),
    externalData: null,
    surveyId: 9,
    surveyUrl: 'https://survey.test/9',
    isSurveyAnswered: false,
  });
  expect(closeButton()).toBeNull();
});

test('when an event ends, a module that was launched over it stays open', async () => {
  cover(true);
  await act(async () => shown.page.onCommand?.('{"type":"quorbia_exitsession"}'));
  expect(navigation.goBack).not.toHaveBeenCalled();
  cover(false);
  expect(navigation.goBack).toHaveBeenCalledOnce();
});

test('on Android, the app’s sounds leave an open event in the headphones', async () => {
  vi.spyOn(PlatformHelper, 'isAndroidApp').mockReturnValue(true);
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('android');
  const { unmount } = draw();
  await vi.waitFor(() => expect(setAudioModeAsync).toHaveBeenCalledOnce());
  await setAudioMode({ playsInSilentMode: true });
  expect(setAudioModeAsync).toHaveBeenCalledOnce();
  unmount();
  await vi.waitFor(() => expect(setAudioModeAsync).toHaveBeenCalledTimes(2));
});

test('what was started beside the small event stops once the event covers it', () => {
  const { rerender } = render(event(false));
  const stop = vi.fn();
  takeTurn(stop);
  rerender(event(true));
  expect(stop).toHaveBeenCalledOnce();
});
