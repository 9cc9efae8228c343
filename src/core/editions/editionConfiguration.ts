import { buildSettings, type Settings } from '../../platform/buildSettings';
import { AppSwitchDataHelper, type EditionConfiguration } from './AppSwitchDataHelper';

/** The configuration of the edition that runs: that of a switched-in client, otherwise the build's own. */
export const editionConfiguration = (): EditionConfiguration =>
  AppSwitchDataHelper.getIsSwitchedFromWhiteLabelApp()
    ? AppSwitchDataHelper.getWhiteLabelAppConfig()
    : buildSettings;

/** One value of the edition's configuration; what a client leaves out comes from the build. */
export const editionSetting = (key: keyof Settings): string =>
  editionConfiguration()[key] ?? buildSettings[key] ?? '';
