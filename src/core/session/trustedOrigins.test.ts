import { expect, it } from 'vitest';
import { ApplicationSettingId as Id } from '../settings/ids';
import { originsOfSettings } from './trustedOrigins';

it('trusts the services that settings name, and not what the menu and the landing page lead to', () => {
  const setting = (settingId: number, host: string) => ({
    settingId,
    settingValue: JSON.stringify([{ androidUrl: `https://${host}/v1` }]),
  });
  const applicationSettings = [
    setting(Id.SYSTEM_CONFIGURATION, 'service.example'),
    setting(Id.MORE_OPTIONS_MENU_VALUE, 'canteen.example'),
    setting(Id.LANDING_PAGE_WIDGET_CONFIGURATION, 'news.example'),
  ];
  expect([...originsOfSettings({ applicationSettings } as any)]).toEqual(['https://service.example']);
});
