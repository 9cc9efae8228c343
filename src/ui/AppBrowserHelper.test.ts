import { expect, it, vi } from 'vitest';
import { browser } from '../platform/browser';
import { links } from '../platform/links';
import { AppBrowserHelper } from './AppBrowserHelper';
import { AppAlert } from './dialogs/AppAlert';

it('tells how the user left the page, opens it outside the app where no in-app browser exists, and shows an error', async () => {
  const open = vi
    .spyOn(browser, 'open')
    .mockResolvedValueOnce({ type: 'cancel' })
    .mockResolvedValueOnce(null);
  const openOutside = vi.spyOn(links, 'open').mockResolvedValue(true);
  const alert = vi.spyOn(AppAlert, 'show').mockReturnValue();
  const onResult = vi.fn();
  const visit = () => AppBrowserHelper.openUrl('https://a.test', { toolbarColor: '#123456' }, onResult);
  await visit();
  expect(open.mock.lastCall![1]).toMatchObject({ toolbarColor: '#123456', showTitle: true });
  expect(openOutside).not.toHaveBeenCalled();
  await visit();
  expect(openOutside).toHaveBeenCalledExactlyOnceWith('https://a.test');
  open.mockRejectedValueOnce(new Error('Another page is open'));
  await visit();
  expect(alert).toHaveBeenCalledExactlyOnceWith({ message: 'Another page is open' });
  expect(onResult.mock.calls).toEqual([[{ type: 'cancel' }]]);
});
