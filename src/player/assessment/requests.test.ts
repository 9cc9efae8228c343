import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { startAssessmentSession } from './requests';

const server = fakeServer();

it.each([
  ['7_SAIL', { korvalSkillId: 7, proficiencyScaleCode: 'SAIL' }, true],
  ['7', { korvalSkillId: 7, proficiencyScaleCode: 'SAIL' }, false],
  ['7', { korvalSkillId: 7 }, true],
  ['nordwind_14', { proficiencyScaleCode: 'SAIL' }, true],
])('names the skill %s', async (name, skill, hasOwnFramework) => {
  signInWith({}, { dbPointer: 'NordWind', userId: 5 });
  vi.spyOn(ApplicationSettingsHelper, 'isNon5plInstance', 'get').mockReturnValue(hasOwnFramework);
  server.answer('v2/sessions', { id: 's' });
  await startAssessmentSession({ skillId: 14, ...skill });
  expect(server.bodyOf('v2/sessions')).toMatchObject({ skills: [name], assesseeId: 'NordWind_5' });
});
