import { expect, test } from 'vitest';
import { StorageHelper } from '../storage/StorageHelper';
import { AppSwitchDataHelper } from './AppSwitchDataHelper';

const { encodeAppSwitchPayload, decodeAppSwitchPayload, EncryptionConstants } = AppSwitchDataHelper;
const encrypted = (text: string) =>
  StorageHelper.getEncryptedValue(EncryptionConstants.KEY, EncryptionConstants.IV, text);

test('a configuration comes back unchanged from its payload, whatever its length', () => {
  for (let length = 0; length < 17; length++) {
    const configuration = { ENV: 'gaskel', APP_NAME: 'é'.repeat(length) };
    expect(decodeAppSwitchPayload(encodeAppSwitchPayload(configuration))).toEqual(configuration);
  }
});

test.each([
  ['nothing', ''],
  ['no Base64', '!!'],
  ['half a block', 'AAAA'],
  [
    'a text encrypted with another key',
    StorageHelper.getEncryptedValue('x'.repeat(16), 'y'.repeat(16), '{"ENV":"a"}'),
  ],
  ['no map', encrypted('["ENV"]')],
  ['an empty map', encrypted('{}')],
])('a payload of %s holds no configuration', (_, payload) => {
  expect(decodeAppSwitchPayload(payload)).toBeNull();
});

test('the update key comes from the current configuration', () => {
  expect(AppSwitchDataHelper.getCodePushDeploymentKey()).toBe('0');
  AppSwitchDataHelper.setWhiteLabelAppConfig({ AD_KEY: 'android', I_KEY: 'ios' });
  expect(AppSwitchDataHelper.getCodePushDeploymentKey()).toBe('android');
  AppSwitchDataHelper.setWhiteLabelAppConfig({ AD_KEY: '' });
  expect(AppSwitchDataHelper.getCodePushDeploymentKey()).toBe('0');
});

const { saveWhiteLabelAppConfig, setWhiteLabelAppConfig, getWhiteLabelAppConfig } = AppSwitchDataHelper;
test.each([
  ['saved', saveWhiteLabelAppConfig],
  ['set', setWhiteLabelAppConfig],
])(
  'all values of a configuration that is %s are texts, and those that are null are left out',
  async (_, take) => {
    await take({ ENV: 1, ISSPECIFIC: true, SHOW_LOGIN_INTRO_SCREEN: false, WEBURL: null } as any);
    expect(getWhiteLabelAppConfig()).toEqual({ ENV: '1', ISSPECIFIC: 'true', SHOW_LOGIN_INTRO_SCREEN: '' });
  },
);
