import { editionConfiguration } from './editionConfiguration';
import { type EditionName, type EditionRow, editionTable } from './editionTable';

type EditionTests = { [Name in EditionName as `is${Name}`]: () => boolean };

const names = Object.keys(editionTable) as EditionName[];

export const isEdition = (name: EditionName) =>
  editionConfiguration().ENV?.toLowerCase() === name.toLowerCase();

function loginBackground(): EditionRow['loginBackground'] | string {
  const running = names.find(isEdition);
  return editionConfiguration().LOGIN_BACKGROUND || (running && editionTable[running].loginBackground);
}

/** Which client edition is running. */
export const editionChecks = {
  ...(Object.fromEntries(names.map((name) => [`is${name}`, () => isEdition(name)])) as EditionTests),
  isLightBackground: () => loginBackground() === 'light',
  isDarkBackgroundLogin: () => loginBackground() === 'dark',
  disableVersionNumber: () => editionConfiguration().HIDE_VERSION === 'true',
};
