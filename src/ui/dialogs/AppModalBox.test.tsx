import { NavigationContext } from '@react-navigation/native';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { createRef } from 'react';
import { Animated, Easing, ScrollView, TextInput } from 'react-native';
import { expect, it, vi } from 'vitest';
import { fakeStack } from '../../../test/fakeStack';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { AppText } from '../AppText';
import { afterInteractions } from '../interactions';
import { isEventOverScreens } from '../isEventOverScreens';
import { useBackPress } from '../useBackPress';
import { AppAlert } from './AppAlert';
import { AppModalBox, type ModalBoxHandle, type ModalBoxProps } from './AppModalBox';
import { OverlayHost } from './OverlayHost';
import { Snackbar } from './Snackbar';

function draw(props: Partial<ModalBoxProps>) {
  const ref = createRef<ModalBoxHandle>();
  const onOpened = vi.fn();
  const element = (more: Partial<ModalBoxProps> = {}) => (
    <AppModalBox ref={ref} animationDuration={10} onOpened={onOpened} {...props} {...more}>
      <ScrollView>
        <AppText>content</AppText>
      </ScrollView>
    </AppModalBox>
  );
  const { rerender, unmount } = render(element());
  return {
    box: ref.current!,
    hasOpened: () => waitFor(() => expect(onOpened).toHaveBeenCalled()),
    unmount,
    change: (more: Partial<ModalBoxProps>) => rerender(element(more)),
  };
}

const isOpen = () => screen.queryByText('content') !== null;
const settle = () => act(() => new Promise((resolve) => setTimeout(resolve, 60)));

function tapBackdrop() {
  const backdrop = screen.getByTestId('modal-backdrop');
  fireEvent.mouseDown(backdrop);
  fireEvent.mouseUp(backdrop);
}
const makeRoom = () => act(() => AppEvents.fire('screen:makeRoom'));
const pressBack = () => fireEvent.keyDown(document.body, { key: 'Escape' });

it.each<[string, Partial<ModalBoxProps>, () => void, boolean]>([
  ['a tap beside a plain box', {}, tapBackdrop, true],
  ['a tap beside a box set up the older way', { easing: Easing.linear }, tapBackdrop, false],
  ['a tap where it was ruled out', { easing: Easing.linear, backdropPressToClose: false }, tapBackdrop, true],
  ['a tap beside a disabled box', { startOpen: true, isDisabled: true }, tapBackdrop, true],
  ['back', {}, pressBack, true],
  ['back where it closes', { backButtonClose: true }, pressBack, false],
  ['a notification that leads elsewhere', {}, makeRoom, false],
  ['such a notification over a disabled box', { startOpen: true, isDisabled: true }, makeRoom, false],
  [
    'such a notification while something is under way',
    { isOpen: true, swipeToClose: false, backdropPressToClose: false },
    makeRoom,
    true,
  ],
])('stays open or closes after %s', async (_, props, leave, staysOpen) => {
  const { box, hasOpened } = draw(props);
  act(() => box.open());
  await hasOpened();
  leave();
  await settle();
  await waitFor(() => expect(isOpen()).toBe(staysOpen));
});

it.each([
  ['stands at its top', 0, false],
  ['was scrolled', 40, true],
])('a swipe over a list in the box, when the list %s', async (_, scrollTop, staysOpen) => {
  const { box, hasOpened } = draw({ swipeToClose: true });
  act(() => box.open());
  await hasOpened();
  const row = screen.getByText('content');
  row.parentElement!.scrollTop = scrollTop;
  const at = (pageY: number, isUp = false) => {
    const touch = { identifier: 0, target: row, pageX: 0, pageY, clientX: 0, clientY: pageY, force: 1 };
    return { touches: isUp ? [] : [touch], changedTouches: [touch] };
  };
  fireEvent.touchStart(row, at(0));
  for (const y of [20, 200]) fireEvent.touchMove(row, at(y));
  fireEvent.touchEnd(row, at(200, true));
  await settle();
  await waitFor(() => expect(isOpen()).toBe(staysOpen));
});

function Page({ leave }: { leave: () => boolean }) {
  useBackPress(leave);
  return null;
}

it.each<[string, (box: ModalBoxHandle) => void, number]>([
  ['an answer has closed it, the press is for the page', (box) => act(() => box.close()), 1],
  ['Back has closed it, a second press is not', pressBack, 0],
])('Back while the box fades out: %s', async (_, close, count) => {
  const leave = vi.fn(() => true);
  render(<Page leave={leave} />);
  const { box, hasOpened } = draw({ backButtonClose: true });
  act(() => box.open());
  await hasOpened();
  vi.spyOn(Animated, 'timing').mockReturnValue({ start: vi.fn(), stop: vi.fn(), reset: vi.fn() });
  close(box);
  pressBack();
  expect(isOpen()).toBe(true);
  expect(leave).toHaveBeenCalledTimes(count);
});

it('closes by Escape from a field, and cannot be used while it closes', async () => {
  const ref = createRef<ModalBoxHandle>();
  render(
    <AppModalBox ref={ref} backButtonClose animationDuration={50}>
      <TextInput placeholder="A note" />
    </AppModalBox>,
  );
  act(() => ref.current!.open());
  await settle();
  const field = screen.getByPlaceholderText('A note');
  // What Safari sends when Escape discards a word that is being composed.
  fireEvent.keyDown(field, { key: 'Escape', keyCode: 229 });
  expect(field.closest('[inert]')).toBeNull();
  fireEvent.keyDown(field, { key: 'Escape' });
  expect(field.closest('[inert]')).toBeTruthy();
  await waitFor(() => expect(field.isConnected).toBe(false));
});

it('calls its callbacks in order, and delays afterInteractions until it has closed', async () => {
  const calls: string[] = [];
  const note = (name: string) => (state?: boolean) =>
    void calls.push(state === undefined ? name : `${name} ${state}`);
  const { box } = draw({
    onOpen: note('open'),
    onOpened: note('opened'),
    onClose: note('close'),
    onClosed: note('closed'),
    onClosingState: note('state'),
  });
  act(() => {
    box.open();
    box.open();
  });
  afterInteractions(note('deferred'));
  await settle();
  await waitFor(() => expect(calls).toEqual(['open', 'open', 'opened', 'state true']));
  act(() => box.close());
  await settle();
  await waitFor(() => expect(calls.slice(4)).toEqual(['close', 'closed', 'state false', 'deferred']));
});

it('lets a followed notification open its screen beneath a box that stays over it', async () => {
  const { box, hasOpened } = draw({ staysOverNextScreen: true });
  act(() => box.open());
  await hasOpened();
  const task = vi.fn();
  afterInteractions(task);
  await settle();
  expect(task).not.toHaveBeenCalled();
  makeRoom();
  await waitFor(() => expect(task).toHaveBeenCalledOnce());
  expect(isOpen()).toBe(true);
});

it('holds interactions back again once no other screen covers a box that stays, unless a notification leads on', async () => {
  const { navigation } = fakeStack('Module');
  const ref = createRef<ModalBoxHandle>();
  render(
    <NavigationContext value={navigation}>
      <AppModalBox ref={ref} staysOverNextScreen animationDuration={10}>
        {null}
      </AppModalBox>
    </NavigationContext>,
  );
  const isHeldBack = async () => {
    const task = vi.fn();
    const cancel = afterInteractions(task);
    await settle();
    cancel();
    return task.mock.calls.length === 0;
  };
  const setEventOver = (isOver: boolean) => act(() => isEventOverScreens.set(isOver));
  act(() => ref.current!.open());
  makeRoom();
  act(() => navigation.push('Module'));
  expect(await isHeldBack()).toBe(false);
  act(() => navigation.popToTop());
  expect(await isHeldBack()).toBe(true);

  setEventOver(true);
  expect(await isHeldBack()).toBe(false);
  setEventOver(false);
  expect(await isHeldBack()).toBe(true);
  setEventOver(true);
  makeRoom();
  setEventOver(false);
  expect(await isHeldBack()).toBe(false);
});

it('holds nothing back by a box that is shown by `isOpen`, also once its screen is in front again', async () => {
  const { navigation } = fakeStack('Module');
  render(
    <NavigationContext value={navigation}>
      <AppModalBox isOpen staysOverNextScreen animationDuration={10}>
        {null}
      </AppModalBox>
    </NavigationContext>,
  );
  act(() => navigation.push('Module'));
  act(() => navigation.popToTop());
  const task = vi.fn();
  afterInteractions(task);
  await settle();
  expect(task).toHaveBeenCalledOnce();
});

it('follows `isOpen` even while disabled', async () => {
  const onOpen = vi.fn();
  const onClose = vi.fn();
  const { change } = draw({ isDisabled: true, isOpen: true, onOpen, onClose });
  await settle();
  expect(isOpen()).toBe(true);
  change({ isOpen: false });
  await waitFor(() => expect(isOpen()).toBe(false));
  expect([onOpen.mock.calls.length, onClose.mock.calls.length]).toEqual([0, 1]);
});

it('does not block afterInteractions when it is unmounted while open', async () => {
  const task = vi.fn();
  const { box, unmount } = draw({});
  act(() => box.open());
  unmount();
  afterInteractions(task);
  await waitFor(() => expect(task).toHaveBeenCalledOnce());
});

it('returns the focus to where it was, also from a field that took it by itself', async () => {
  const ref = createRef<ModalBoxHandle>();
  render(
    <>
      <TextInput testID="opener" />
      <AppModalBox ref={ref} animationDuration={10}>
        <TextInput autoFocus testID="field" />
      </AppModalBox>
    </>,
  );
  act(() => screen.getByTestId('opener').focus());
  act(() => ref.current!.open());
  await waitFor(() => expect(document.activeElement).toBe(screen.getByTestId('field')));
  act(() => ref.current!.close());
  await waitFor(() => expect(document.activeElement).toBe(screen.getByTestId('opener')));
});

it('does not take the focus from a field that the user has moved to while the box fades out', async () => {
  const ref = createRef<ModalBoxHandle>();
  render(
    <>
      <TextInput testID="opener" />
      <TextInput testID="next" />
      <AppModalBox ref={ref}>
        <TextInput testID="field" />
      </AppModalBox>
    </>,
  );
  const next = screen.getByTestId('next');
  act(() => screen.getByTestId('opener').focus());
  act(() => ref.current!.open());
  await settle();
  const fade = { start: vi.fn(), stop: vi.fn(), reset: vi.fn() };
  vi.spyOn(Animated, 'timing').mockReturnValue(fade);
  act(() => ref.current!.close());
  act(() => next.focus());
  expect(document.activeElement).toBe(next);
  act(() => fade.start.mock.lastCall![0]({ finished: true }));
  expect(screen.queryByTestId('field')).toBeNull();
  expect(document.activeElement).toBe(next);
});

it('goes also when its fading stops half-way', async () => {
  const { box, hasOpened } = draw({ startOpen: true });
  await hasOpened();
  const fade = { start: vi.fn(), stop: vi.fn(), reset: vi.fn() };
  vi.spyOn(Animated, 'timing').mockReturnValue(fade);
  act(() => box.close());
  act(() => fade.start.mock.lastCall![0]({ finished: false }));
  expect(isOpen()).toBe(false);
});

it('in the iPhone app, a box opens only after the alert beside it has gone', async () => {
  vi.spyOn(PlatformHelper, 'isIosApp').mockReturnValue(true);
  render(<OverlayHost />);
  AppAlert.show({ title: 'A newer version is out' });
  await screen.findByText('A newer version is out');
  draw({ startOpen: true });
  await settle();
  expect(isOpen()).toBe(false);
  fireEvent.click(screen.getByText('Ok'));
  await screen.findByText('content');

  AppAlert.show({ title: 'Not saved' });
  fireEvent.click(await screen.findByText('Ok'));
  await waitFor(() => expect(screen.queryByText('Not saved')).toBeNull());
  expect(isOpen()).toBe(true);
});

it('in the iPhone app, an alert over a box goes before the box does, and comes back over the screen', async () => {
  vi.spyOn(PlatformHelper, 'isIosApp').mockReturnValue(true);
  render(<OverlayHost />);
  const { box } = draw({ startOpen: true, animationDuration: 0 });
  await screen.findByText('content');
  AppAlert.show({ title: 'Posted' });
  await screen.findByText('Posted');
  const fade = { start: vi.fn(), stop: vi.fn(), reset: vi.fn() };
  const timing = vi.spyOn(Animated, 'timing').mockReturnValue(fade);
  act(() => box.close());
  expect([screen.queryByText('Posted'), isOpen()]).toEqual([null, true]);
  expect(timing.mock.lastCall![1].duration).toBeGreaterThanOrEqual(50);
  act(() => fade.start.mock.lastCall![0]({ finished: true }));
  expect(isOpen()).toBe(false);
  expect(await screen.findByText('Posted')).toBeTruthy();
});

it('in the iPhone app, a box holds interactions back only while its screen is in front', async () => {
  vi.spyOn(PlatformHelper, 'isIosApp').mockReturnValue(true);
  const { navigation } = fakeStack('Module');
  // Another module opens over the one with the box.
  navigation.push('Module');
  const ref = createRef<ModalBoxHandle>();
  render(
    <NavigationContext value={navigation}>
      <AppModalBox ref={ref}>{null}</AppModalBox>
    </NavigationContext>,
  );
  act(() => ref.current!.open());
  const task = vi.fn();
  afterInteractions(task);
  await waitFor(() => expect(task).toHaveBeenCalledOnce());

  act(() => navigation.popToTop());
  afterInteractions(task);
  await settle();
  expect(task).toHaveBeenCalledOnce();
});

it.each([
  ['outside a box that another screen has covered', false],
  ['in a box that opens while another screen covers its own', true],
])('in the Android app, notices are drawn %s', async (_, isCoveredBefore) => {
  vi.spyOn(PlatformHelper, 'isAndroidApp').mockReturnValue(true);
  const { navigation } = fakeStack('Module');
  if (isCoveredBefore) navigation.push('Module');
  render(<OverlayHost />);
  render(
    <NavigationContext value={navigation}>
      <AppModalBox startOpen>{null}</AppModalBox>
    </NavigationContext>,
  );
  const box = await screen.findByRole('dialog');
  if (!isCoveredBefore) act(() => navigation.push('Module'));
  act(() => Snackbar.show({ text: 'Saved' }));
  expect(box.contains(await screen.findByText('Saved'))).toBe(isCoveredBefore);
});
