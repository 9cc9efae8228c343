import { joinMembers } from '../lib/joinMembers';
import { colorFunctions } from './colorFunctions';
import { fileFunctions } from './fileFunctions';
import { formatFunctions } from './formatFunctions';
import { urlFunctions } from './urlFunctions';
import { userFunctions } from './userFunctions';
import { versionFunctions } from './versionFunctions';

/** The small functions about what the user sees; members of `AppHelper`. */
export const displayFunctions = joinMembers(
  colorFunctions,
  fileFunctions,
  formatFunctions,
  urlFunctions,
  userFunctions,
  versionFunctions,
);
