import { expect, it, vi } from 'vitest';
import { buildSettings } from '../../platform/buildSettings';
import { deviceInfo } from '../../platform/device';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { checkForLatestStoreVersionUpdate } from './appData';

it('announces a new version in the app store on phones, but not in browsers', () => {
  const show = vi.spyOn(AppAlert, 'show').mockReturnValue();
  buildSettings.APP_LINK_URL = 'learn.example';
  const data = { appVersion: { 'learn.example': { android: '99.0' } } };
  checkForLatestStoreVersionUpdate(data);
  expect(show).not.toHaveBeenCalled();
  deviceInfo.isBrowser = false;
  checkForLatestStoreVersionUpdate(data);
  expect(show).toHaveBeenCalledOnce();
});
