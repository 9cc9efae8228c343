import { act, renderHook } from '@testing-library/react';
import { AppState } from 'react-native';
import { beforeEach, expect, it, vi } from 'vitest';
import { fakeTray } from '../../../test/fakeTray';
import { AppHelper } from '../../core/AppHelper';
import { notificationEventTypes } from '../../models/notificationEventTypes';
import { useReadNotifications } from './useReadNotifications';

const rosa = { itemId: 9, isTeam: false, name: 'Rosa' };
const ofChat = (itemId: number | string, isTeam = false) => ({
  eventType: notificationEventTypes.CHAT,
  chatItemData: JSON.stringify({ itemId, isTeam }),
});
const others = [
  ofChat(8),
  ofChat(9, true),
  { eventType: notificationEventTypes.MODULE_ASSIGNED, entityId: 9 },
];

let hear: (() => void)[];
let state: string;
const turn = (next: string) =>
  act(() => {
    state = next;
    for (const listener of hear) listener();
  });
beforeEach(() => {
  hear = [];
  state = 'active';
  vi.spyOn(AppState, 'currentState', 'get').mockImplementation(() => state as any);
  vi.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
    hear.push(listener as () => void);
    return { remove: () => {} } as any;
  });
});
const open = (isLoaded = true) =>
  renderHook((isLoadedNow) => useReadNotifications(rosa, isLoadedNow), { initialProps: isLoaded });

it('removes a chat’s notifications once its messages are there, and later ones when people leave it', () => {
  const tray = fakeTray(ofChat('9'), ...others);
  const { rerender, unmount } = open(false);
  expect(tray.shown).toHaveLength(4);
  rerender(true);
  expect(tray.shown).toEqual(others);
  tray.shown = [ofChat(9), ...others];
  unmount();
  expect(tray.shown).toEqual(others);
});

it('leaves what comes while the app is away until people are back', () => {
  const tray = fakeTray();
  const { rerender } = open(false);
  tray.shown = [ofChat(9)];
  turn('background');
  rerender(true);
  expect(tray.shown).toHaveLength(1);
  turn('active');
  expect(tray.shown).toEqual([]);
  tray.shown = [ofChat(9)];
  turn('inactive');
  expect(tray.shown).toEqual([]);
  tray.shown = [ofChat(9)];
  turn('background');
  expect(tray.shown).toHaveLength(1);
});

it('removes nothing within a host app, whose notifications lie in the same tray', () => {
  vi.spyOn(AppHelper, 'isInAppIntegration').mockReturnValue(true);
  const tray = fakeTray(ofChat(9));
  open().unmount();
  expect(tray.shown).toHaveLength(1);
});
