import { expect, it } from 'vitest';
import { signInWith } from '../../test/signInWith';
import { ApplicationSettingId } from '../core/settings/ids';
import { hasArtifactResults } from './canSearchArtifacts';

it.each([
  [true, 'blade', true],
  [true, 'Skill: blade', false],
  // `hasArtifactResults` has to return a boolean here: React Navigation accepts no '' among its screens.
  ['', 'blade', false],
])('with content items set to %o, "%s" can find them: %s', (enabled, searchText, expected) => {
  signInWith({ [ApplicationSettingId.MODULES_CONFIGURATION]: { artifactModuleConfig: { enabled } } });
  expect(hasArtifactResults(searchText)).toBe(expected);
});
