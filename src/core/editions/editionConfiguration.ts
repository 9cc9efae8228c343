import { buildSettings, type Settings } from '../../platform/buildSettings';
import { AppSwitchDataHelper, type EditionConfiguration } from './AppSwitchDataHelper';

/** The configuration of the edition that runs: a switched-in one, else the build's own. */
export const editionConfiguration = (): EditionConfiguration =>
  AppSwitchDataHelper.getIsSwitchedFromWhiteLabelApp()
    ? AppSwitchDataHelper.getWhiteLabelAppConfig()
    : buildSettings;

/** One value of it. What a client's configuration leaves out is as in the build. */
export const editionSetting = (key: keyof Settings): string =>
  editionConfiguration()[key] ?? buildSettings[key] ?? '';
