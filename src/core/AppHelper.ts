import { displayFunctions } from './display/displayFunctions';
import { editionTests } from './editions/editionTests';
import { editionValues } from './editions/editionValues';
import { entitlementTests } from './editions/entitlementTests';
import { joinMembers } from './lib/joinMembers';
import { authenticatedUser } from './session/authenticatedUser';
import { session } from './session/session';

/** The signed-in session and what the app asks about it, its edition and its rights. */
export const AppHelper = joinMembers(() => [
  session,
  authenticatedUser,
  editionTests,
  editionValues,
  entitlementTests,
  displayFunctions,
]);
