import { expect, it } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppHelper } from '../../core/AppHelper';
import { updateMobileNumberToProfile } from './mobileNumberRequests';

const server = fakeServer();

it('gives the app the new number, once the server has saved it', async () => {
  signInWith({}, { userId: 5, mobileNumber: '491' });
  server.refuse('saveBasicUserDetails', 400);
  await expect(updateMobileNumberToProfile(5, '492')).rejects.toBeUndefined();
  expect(AppHelper.getAppUser().mobileNumber).toBe('491');
  server.answer('saveBasicUserDetails', true);
  await updateMobileNumberToProfile(5, '492');
  expect(AppHelper.getAppUser().mobileNumber).toBe('492');
});
