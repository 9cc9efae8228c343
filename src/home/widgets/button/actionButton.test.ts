import { afterEach, expect, it } from 'vitest';
import { signInWith } from '../../../../test/signInWith';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { ApplicationSettingId } from '../../../core/settings/ids';
import { readActionButton } from './actionButton';

afterEach(() => {
  CurrentLanguage.languageKey = 'en';
});

const read = (config: object, isCustomDashboardButtonEnabled = true) => {
  const appEntitlements = { isCustomDashboardButtonEnabled, customDashboardButtonConfig: config };
  const settings = { [ApplicationSettingId.CLIENT_ENTITLEMENTS]: { appEntitlements } };
  signInWith(settings, { allowedContexts: [2] });
  return readActionButton();
};

it('shows the button to the people it is meant for, in their language', () => {
  const texts = { text: 'Help', 'text-fr': 'Aide' };
  expect(read({ ...texts, applicableContexts: [3] })).toBeNull();
  expect(read(texts, false)).toBeNull();
  expect(read({ ...texts, applicableContexts: [3, 2] })?.text).toBe('Help');
  CurrentLanguage.languageKey = 'fr';
  expect(read({ ...texts, applicableContexts: [] })?.text).toBe('Aide');
});
