import { joinMembers } from '../lib/joinMembers';
import { dashboardKeys } from './dashboardKeys';
import { featureSwitches } from './featureSwitches';
import { settingsReader } from './settingsReader';

/** Every question about the organisation's settings, each answered with a default. */
export const ApplicationSettingsHelper = joinMembers(settingsReader, dashboardKeys, featureSwitches);
