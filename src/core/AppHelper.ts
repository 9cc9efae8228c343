import { displayFunctions } from './display/displayFunctions';
import { editionChecks } from './editions/editionChecks';
import { editionValues } from './editions/editionValues';
import { entitlementChecks } from './editions/entitlementChecks';
import { joinMembers } from './lib/joinMembers';
import { authenticatedUser } from './session/authenticatedUser';
import { session } from './session/session';

/** The signed-in session and what the app asks about it, its edition and its rights. */
export const AppHelper = joinMembers(
  session,
  authenticatedUser,
  editionChecks,
  editionValues,
  entitlementChecks,
  displayFunctions,
);
