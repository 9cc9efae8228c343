import { beforeEach, expect, it } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { ApplicationSettingId } from '../../core/settings/ids';
import { loadSkillGroups, skillsToEnrol } from './explorableSkills';

const server = fakeServer();
const choice = { enrollmentMode: false, isPreselected: true };

const signIn = (appEntitlements: object = {}) =>
  signInWith(
    { [ApplicationSettingId.CLIENT_ENTITLEMENTS]: { appEntitlements } },
    { metaInformation: { business_Unit: '3 (North)' } },
  );

beforeEach(() => {
  signIn();
  const field = (fieldId: number, fieldName: string, fieldType: string) => ({
    fieldId,
    fieldName,
    fieldType,
  });
  server.answer('getSkillExplorationDataForLearner/true', {
    skillsData: [
      { skillId: 1, programName: 'sea', competencyLevel: 3 },
      { skillId: 2, programName: 'Land', korvalSkillId: 9 },
      { skillId: 3, programName: 'sea' },
      { skillId: 4, programName: 'sea', isEnrolled: true },
    ],
    userDefinedFields: [
      field(5, 'Business Unit', 'list'),
      field(6, 'Site', 'List'),
      field(7, 'Motto', 'String'),
    ],
  });
  server.answer('getSkillAssignmentsForUDFValues', [{ skillId: 3, isMandatory: true, competencyLevel: 2 }]);
});

const outline = async (options = choice) => {
  const groups = await loadSkillGroups(options);
  return {
    groups: groups.map(({ programName, skills }) => [programName, skills.map(({ skillId }) => skillId)]),
    chosen: skillsToEnrol(groups).map((skill) => [skill.skillId, skill.getCurrentCompetencyLevel()]),
  };
};

it('selects the skills that the organisation assigns to people like the learner, and puts them first', async () => {
  const groups = [
    ['Land', [2]],
    ['sea', [3, 4, 1]],
  ];
  expect(await outline()).toEqual({ groups, chosen: [[3, 2]] });
  expect(server.bodyOf('getSkillAssignmentsForUDFValues')).toEqual([
    { fieldId: 5, fieldValue: '3' },
    { fieldId: 6, fieldValue: 'NaN' },
  ]);
  expect(await outline({ ...choice, isPreselected: false })).toEqual({ groups, chosen: [] });
});

it('leaves out Korval’s own skills, and lists the rest even if the assignments cannot be loaded', async () => {
  signIn({ shouldExcludeKorvalSkills: true });
  server.refuse('getSkillAssignmentsForUDFValues');
  expect(await outline()).toEqual({ groups: [['sea', [4, 1, 3]]], chosen: [] });
});
