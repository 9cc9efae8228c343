import { expect, it } from 'vitest';
import { signInWith } from '../../test/signInWith';
import { ApplicationSettingId } from '../core/settings/ids';
import { hasArtifactResults } from './canSearchArtifacts';

it.each([
  [true, 'blade', true],
  [true, 'Skill: blade', false],
  // A navigator takes no text among its screens.
  ['', 'blade', false],
])('content items, switched to %o, can be found by "%s": %s', (enabled, searchText, expected) => {
  signInWith({ [ApplicationSettingId.MODULES_CONFIGURATION]: { artifactModuleConfig: { enabled } } });
  expect(hasArtifactResults(searchText)).toBe(expected);
});
