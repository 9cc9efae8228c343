import { NavigationContext } from '@react-navigation/native';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { createRef, type ReactNode, useEffect, useState } from 'react';
import { Platform } from 'react-native';
import { beforeEach, expect, it, vi } from 'vitest';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { shareSheet } from '../../platform/shareSheet.ts';
import { AppText } from '../AppText';
import { frontScreen } from '../frontScreen';
import { afterInteractions } from '../interactions';
import { AppAlert } from './AppAlert';
import { AppModalBox, type ModalBoxHandle } from './AppModalBox';
import { OverlayHost } from './OverlayHost';
import { Tooltip } from './Tooltip';

/** What is open over the app, the topmost last. As on iOS, closing a covered one closes only its cover. */
const open: string[] = vi.hoisted(() => []);
const close = (name: string) => {
  const place = open.indexOf(name);
  open.length = place === open.length - 1 ? place : place + 1;
};

vi.mock('expo-file-system', () => ({ File: class {} }));
vi.mock('react-native', async (load) => ({
  ...(await load<object>()),
  Modal: ({ onShow, children }: { onShow: () => void; children: ReactNode }) => {
    // biome-ignore lint/correctness/useExhaustiveDependencies: iOS opens it once
    useEffect(() => {
      open.push('window');
      onShow();
      return () => close('window');
    }, []);
    return children;
  },
  Share: { share: async () => open.push('page') },
}));

beforeEach(() => {
  open.length = 0;
  vi.spyOn(PlatformHelper, 'isIosApp').mockReturnValue(true);
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('ios');
});

it('on iPhones, the share sheet opens once the box that closes by the same press has gone', async () => {
  const box = createRef<ModalBoxHandle>();
  render(
    <AppModalBox ref={box}>
      <AppText>Download</AppText>
    </AppModalBox>,
  );
  act(() => box.current!.open());
  await screen.findByText('Download');
  expect(open).toEqual(['window']);

  act(() => {
    box.current!.close();
    void shareSheet.share({ message: 'plan.pdf' });
  });
  await waitFor(() => expect(screen.queryByText('Download')).toBeNull());
  await waitFor(() => expect(open).toEqual(['page']));
});

it('on iPhones, a tapped notification closes no box beneath the share sheet, but does once that is gone', async () => {
  render(
    <AppModalBox startOpen>
      <AppText>Attachments</AppText>
    </AppModalBox>,
  );
  const file = await screen.findByText('Attachments');
  await shareSheet.share({ message: 'plan.pdf' });
  const tapNotification = async () => {
    act(() => AppEvents.fire('screen:makeRoom'));
    await act(() => new Promise((resolve) => setTimeout(resolve, 400)));
  };
  await tapNotification();
  expect(open).toEqual(['window', 'page']);

  close('page');
  fireEvent.mouseDown(file);
  await tapNotification();
  await waitFor(() => expect(open).toEqual([]));
});

function Hint() {
  const [isVisible, setVisible] = useState(true);
  return (
    <Tooltip isVisible={isVisible} text="Gone" onClose={() => setVisible(false)}>
      <AppText>Points</AppText>
    </Tooltip>
  );
}

it.each([
  ['an alert', () => AppAlert.show({ title: 'Gone', isCancelable: true }), <OverlayHost key="alert" />],
  ['a hint', () => {}, <Hint key="hint" />],
])('on iPhones, %s stays beneath the share sheet when another screen opens', async (_, show, host) => {
  const leave = new Set<() => void>();
  const addListener = (event: string, tell: () => void) => {
    if (event === 'blur') leave.add(tell);
    return () => leave.delete(tell);
  };
  const navigation: any = { isFocused: () => true, addListener };
  render(<NavigationContext value={navigation}>{host}</NavigationContext>);
  act(() => frontScreen.set('first'));
  show();
  await screen.findByText('Gone');
  await shareSheet.share({ message: 'plan.pdf' });
  act(() => {
    AppEvents.fire('screen:makeRoom');
    frontScreen.set('next');
    for (const tell of leave) tell();
  });
  await act(() => new Promise((resolve) => setTimeout(resolve, 400)));
  expect(open).toEqual(['window', 'page']);
  fireEvent.keyDown(document.body, { key: 'Escape' });
});

it('on iPhones, a box whose upload ends beneath the share sheet closes once that is gone', async () => {
  const box = createRef<ModalBoxHandle>();
  render(
    <AppModalBox ref={box} staysOverNextScreen>
      <AppText>Upload</AppText>
    </AppModalBox>,
  );
  act(() => box.current!.open());
  const upload = await screen.findByText('Upload');
  await shareSheet.share({ message: 'plan.pdf' });
  const followLink = vi.fn();
  act(() => AppEvents.fire('screen:makeRoom'));
  afterInteractions(followLink);
  act(() => box.current!.close());
  await act(() => new Promise((resolve) => setTimeout(resolve, 400)));
  expect(open).toEqual(['window', 'page']);
  expect(followLink).not.toHaveBeenCalled();

  close('page');
  fireEvent.mouseDown(upload);
  await waitFor(() => expect(followLink).toHaveBeenCalledOnce());
  expect(open).toEqual([]);
});

it('on iPhones, a box that opens after the share sheet has gone closes by itself, without a touch', async () => {
  const notice = (isOpen: boolean) => (
    <AppModalBox isOpen={isOpen}>
      <AppText>Turn your phone back</AppText>
    </AppModalBox>
  );
  const { rerender } = render(notice(false));
  await shareSheet.share({ message: 'plan.pdf' });
  close('page');
  rerender(notice(true));
  await screen.findByText('Turn your phone back');
  rerender(notice(false));
  await waitFor(() => expect(open).toEqual([]));
});
