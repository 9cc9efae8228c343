import { expect, it, vi } from 'vitest';
import { Snackbar } from '../../ui/dialogs/Snackbar';
import { noticeWhilePicking, showIfStillFetching } from './noticeWhilePicking';

vi.mock('../../platform/device', async (load) => {
  const { deviceInfo } = await load<typeof import('../../platform/device')>();
  return { deviceInfo: { ...deviceInfo, isBrowser: false } };
});
vi.mock('../../platform/pickers', () => ({ isFetchingFile: () => true }));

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

it('shows a dismissed notice again while a document is fetched, and takes it back in the end', async () => {
  const show = vi.spyOn(Snackbar, 'show');
  const document = Promise.withResolvers<null>();
  const fetching = noticeWhilePicking(document.promise);
  show.mock.lastCall?.[0].action?.onPress?.();
  Snackbar.dismiss();
  expect([showIfStillFetching(), Snackbar.isShown('Loading…')]).toEqual([true, true]);
  document.resolve(null);
  await fetching;
  expect(Snackbar.isShown('Loading…')).toBe(false);
});
