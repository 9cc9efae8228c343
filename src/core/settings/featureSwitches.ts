import { joinMembers } from '../lib/joinMembers';
import { configurationSwitches } from './configurationSwitches';
import { derivedSwitches } from './derivedSwitches';
import { entitlementSwitches } from './entitlementSwitches';

/** The organisation's features, limits, texts and addresses, each under the name that screens ask for. */
export const featureSwitches = joinMembers(entitlementSwitches, configurationSwitches, derivedSwitches);
