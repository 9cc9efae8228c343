import { act, fireEvent, render, screen } from '@testing-library/react';
import { createRef } from 'react';
import { afterEach, beforeEach, expect, it, onTestFinished, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { ApplicationSettingId } from '../../core/settings/ids';
import { links } from '../../platform/links';
import { RouteNames } from '../../shell/RouteNames';
import { registerFeatures } from '../../shell/registry';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { startRestartConfirmation } from '../../ui/useLeaveConfirmation';
import { ClassroomLiveSessionProviderModal } from './ClassroomLiveSessionProviderModal';
import { ESignatureConsentModal } from './ESignatureConsentModal';
import { fetchCoachingList } from './fetchCoachingList';
import { homePopups } from './homePopups';
import { LanguagePickerModal } from './LanguagePickerModal';
import { switchLanguage } from './switchLanguage';

const server = fakeServer({
  coachingMicroServiceAPIUrl: 'https://coaching.test/',
  liveMicroServiceAPIUrl: 'https://live.test/',
});
const onClose = vi.fn();

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  server.answer('', {});
});
afterEach(() => {
  CurrentLanguage.languageKey = 'en';
  registerFeatures([]);
  vi.restoreAllMocks();
  vi.useRealTimers();
});

async function settle(steps = 4) {
  for (let step = 0; step < steps; step++) await act(() => vi.advanceTimersByTimeAsync(250));
}

async function openPicker(isInitialLanguagePicker = false, settings = {}) {
  signInWith(
    { [ApplicationSettingId.CLIENT_ENTITLEMENTS]: { appEntitlements: settings } },
    { refreshToken: 'r' },
  );
  const navigation = fakeNavigation({ replace: vi.fn() });
  const box = createRef<ModalBoxHandle>();
  render(
    <LanguagePickerModal
      forwardedRef={box}
      navigation={navigation}
      onClose={onClose}
      isInitialLanguagePicker={isInitialLanguagePicker}
    />,
  );
  act(() => box.current!.open());
  await settle();
  return { navigation, box };
}
const save = async () => {
  fireEvent.click(screen.getByTestId('language-save'));
  await settle();
};
const languages = () => screen.getAllByRole('radio').map((row) => row.textContent);
const told = () => server.lines().filter((line) => line.includes('updateUserLanguage'));

it('finds a language by its name, saves it and signs in again', async () => {
  const { navigation } = await openPicker(false, { forceRelogin: true });
  expect(languages()[0]).toMatch(/^English.* \(default language\)$/);
  fireEvent.change(screen.getByTestId('language-search'), { target: { value: 'ARABIC' } });
  expect(languages()).toHaveLength(2);
  fireEvent.click(screen.getByTestId('language-ar'));
  const recover = server.refuse('');
  await save();
  expect([
    server.showSnackbar.mock.calls.length,
    onClose.mock.calls.length,
    CurrentLanguage.languageKey,
  ]).toEqual([1, 0, 'en']);

  recover();
  await save();
  expect(CurrentLanguage.languageKey).toBe('ar');
  expect(navigation.replace).toHaveBeenCalledWith(RouteNames.LOGIN_VIEW, {
    isAutoLogin: true,
    refreshToken: 'r',
  });
  expect(onClose).toHaveBeenCalledTimes(1);
});

it.each([
  [false, 0],
  [true, 1],
])('saves an unchanged language only at the first choice (%s)', async (isInitial, requests) => {
  const { navigation } = await openPicker(isInitial);
  await save();
  expect([told().length, navigation.replace.mock.calls.length]).toEqual([requests, requests]);
  expect(onClose).toHaveBeenCalledTimes(1);
});

it('asks before a language restarts the app and loses a half-written text', async () => {
  onTestFinished(startRestartConfirmation());
  const ask = vi.spyOn(AppAlert, 'show').mockReturnValue(undefined);
  await openPicker();
  fireEvent.click(screen.getByTestId('language-ar'));
  await save();
  expect(told()).toEqual([]);
  act(() => ask.mock.calls[0][0].onNegative!());
  await settle();
  expect(told()).toHaveLength(1);
});

it('asks each person once for a first language, even when the server stores none', async () => {
  const settings = {
    [ApplicationSettingId.SYSTEM_CONFIGURATION]: { clientDefaults: { capturePreferredLanguage: true } },
  };
  signInWith(settings, { userId: 7, dbPointer: 'Nordwind' });
  expect(await homePopups.LANGUAGE_PICKER?.find()).toBe(true);
  await switchLanguage('en', fakeNavigation({ replace: vi.fn() }));
  expect(await homePopups.LANGUAGE_PICKER?.find()).toBe(false);
  signInWith(settings, { userId: 7, dbPointer: 'Fjordpost' });
  expect(await homePopups.LANGUAGE_PICKER?.find()).toBe(true);
});

it('asks again for feedback that was put off, but not for what was answered, when the home opens anew', async () => {
  registerFeatures([{ screens: { SURVEY_VIEW: { load: async () => () => null } } }]);
  const [first, second] = [{ feedbackName: 'Knots' }, { feedbackName: 'Ropes' }];
  signInWith({}, { pendingSurveys: [first, second] });
  const popup = homePopups.PENDING_SURVEY!;
  const host = { advance: vi.fn() } as any;
  const ask = async () => popup.getProps(await popup.find(), host) as any;
  (await ask()).onClose();
  expect(await popup.find()).toEqual([first, second]);
  (await ask()).onSurveyComplete();
  expect(await popup.find()).toEqual([second]);
  expect(host.advance).toHaveBeenCalledTimes(2);
});

it.each([
  [false, 0],
  [true, 1],
])('can be closed without a choice unless it is the first one (%s)', async (isInitial, boxes) => {
  const { box } = await openPicker(isInitial);
  fireEvent.click(screen.getByTestId('language-ar'));
  fireEvent.keyDown(document.body, { key: 'Escape' });
  await settle();
  expect(screen.queryAllByTestId('appModal')).toHaveLength(boxes);
  if (isInitial) return;
  act(() => box.current!.open());
  await settle();
  expect(languages()[0]).toMatch(/^English/);
  expect(onClose).not.toHaveBeenCalled();
});

it('closes before it opens a classroom meeting', async () => {
  server.answer('', '"https://meet.test/abc"');
  const open = vi.spyOn(links, 'open').mockResolvedValue(true);
  const box = createRef<ModalBoxHandle>();
  const getSessionId = () => '4';
  render(
    <ClassroomLiveSessionProviderModal forwardedRef={box} getSessionId={getSessionId} onClose={onClose} />,
  );
  act(() => box.current!.open());
  await settle();
  expect([onClose.mock.calls.length, screen.queryByTestId('live-provider-ok')]).toEqual([0, null]);
  await settle(5);
  expect([onClose.mock.calls.length, open.mock.calls.length]).toEqual([1, 0]);
  await settle(7);
  expect(open.mock.calls).toEqual([['https://meet.test/abc']]);
});

it.each<[string, number, object, boolean, number]>([
  ['an open coaching', 200, [{ isCompleted: true }, { isCompleted: false }], true, 1],
  ['an open coaching when the learner has gone on', 200, [{ isCompleted: false }], false, 0],
  ['completed ones', 200, [{ isCompleted: true }], true, 0],
  ['a failed request', 500, {}, true, 0],
])('always unblocks the home screen: %s', async (_, code, history, isFocused, visits) => {
  signInWith({}, { userId: 7 });
  if (code === 200) server.answer('', history);
  else server.refuse('', code);
  const navigation = fakeNavigation({ navigate: vi.fn(), isFocused: () => isFocused });
  const release = vi.fn();
  void fetchCoachingList(navigation, release);
  await vi.dynamicImportSettled();
  await settle(3);
  expect(release).not.toHaveBeenCalled();
  await settle(2);
  expect([release.mock.calls.length, navigation.navigate.mock.calls.length]).toEqual([1, visits]);
});

it('accepts only one answer to the terms while the pop-up fades out', async () => {
  const onAccept = vi.fn();
  render(
    <ESignatureConsentModal data={{ actionName: 'Rules', message: 'Please sign.' }} onAccept={onAccept} />,
  );
  await settle();
  const accept = screen.getByTestId('consent-accept');
  fireEvent.click(accept);
  await act(() => vi.advanceTimersByTimeAsync(20));
  fireEvent.click(accept);
  expect(onAccept).toHaveBeenCalledOnce();
});
