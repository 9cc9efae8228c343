import { expect, it } from 'vitest';
import { ApplicationSettingId as Id } from '../settings/ids';
import { originsOfSettings } from './trustedOrigins';

it('trusts the services that settings name, but not the pages they link to', () => {
  const link = (host: string) => `https://${host}.example/v1`;
  const setting = (settingId: number, value: object) => ({ settingId, settingValue: JSON.stringify(value) });
  const applicationSettings = [
    setting(Id.CLIENT_ENTITLEMENTS, {
      appEntitlements: {
        eSignatureApiUrl: link('signatures'),
        moduleBeforeEnrolEvent: link('enrolments'),
        moreOptionsMenuValue: [{ androidUrl: link('canteen'), iosUrl: link('canteen') }],
        buyNowUrl: link('shop'),
        termsAndConditions: link('lawyer'),
      },
    }),
    setting(Id.SYSTEM_CONFIGURATION, {
      trainingFormsConfiguration: { formBuilder: { fleMobileWebUrl: link('forms') } },
      ojtConfiguration: null,
    }),
    setting(Id.SPOC_CONFIG, { contactUrl: link('help') }),
    setting(Id.MORE_OPTIONS_MENU_VALUE, [{ androidUrl: link('canteen') }]),
    setting(Id.LANDING_PAGE_WIDGET_CONFIGURATION, { actionUrl: link('news') }),
  ];
  expect([...originsOfSettings({ applicationSettings } as any)]).toEqual([
    'https://signatures.example',
    'https://enrolments.example',
    'https://forms.example',
  ]);
});
