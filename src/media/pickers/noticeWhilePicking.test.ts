import { expect, it, vi } from 'vitest';
import { Snackbar } from '../../ui/dialogs/Snackbar';
import { noticeWhilePicking } from './noticeWhilePicking';

vi.mock('../../platform/device', async (load) => {
  const { deviceInfo } = await load<typeof import('../../platform/device')>();
  return { deviceInfo: { ...deviceInfo, isBrowser: false } };
});

it('shows that a chosen file is on its way, until all have come or failed', async () => {
  const film = Promise.withResolvers<string>();
  const cancelled = Promise.withResolvers<null>();
  const fetching = noticeWhilePicking(film.promise);
  const again = noticeWhilePicking(cancelled.promise);
  cancelled.resolve(null);
  await again;
  expect(Snackbar.isShown('Loading…')).toBe(true);
  film.reject(new Error('no connection'));
  await expect(fetching).rejects.toThrow('no connection');
  expect(Snackbar.isShown('Loading…')).toBe(false);
});

it('waits no longer for a picker that never answers, once its notice is dismissed', async () => {
  const show = vi.spyOn(Snackbar, 'show');
  void noticeWhilePicking(new Promise(() => {}));
  show.mock.lastCall?.[0].action?.onPress?.();
  await noticeWhilePicking(Promise.resolve(null));
  expect(Snackbar.isShown('Loading…')).toBe(false);
});
