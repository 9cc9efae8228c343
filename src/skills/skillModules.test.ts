import { beforeEach, expect, it } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { signInWith } from '../../test/signInWith';
import { ApplicationSettingId } from '../core/settings/ids';
import { LearnerModule } from '../models/module/LearnerModule';
import { fetchSkillModules, toModuleSections } from './skillModules';

const server = fakeServer();
const [SELFPACED, LIVE, MOOC] = [1, 2, 3];

const group = (isGroupByModuleForSkillEnabled: boolean) =>
  signInWith({
    [ApplicationSettingId.CLIENT_ENTITLEMENTS]: { appEntitlements: { isGroupByModuleForSkillEnabled } },
  });
beforeEach(() => group(false));

const module = (moduleId: number, moduleType: number, more: object = {}) =>
  new LearnerModule({ moduleId, moduleType, ...more });
const outline = (modules: LearnerModule[]) =>
  toModuleSections(modules).map(({ title, data }) => [title, data.map(({ moduleId }) => moduleId)]);

it('puts each module after those that it requires', () => {
  const after3 = module(1, SELFPACED, { preRequisiteModules: [{ moduleId: 3 }] });
  const modules = [after3, module(2, SELFPACED), module(3, SELFPACED)];
  expect(outline(modules)).toEqual([['', [3, 1, 2]]]);
  expect(outline(modules.slice(0, 2))).toEqual([['', [1, 2]]]);
});

it('groups modules by partner or kind, in the order in which these first appear', () => {
  group(true);
  const edX = { moocCourseProviderName: 'edX' };
  expect(
    outline([
      module(1, MOOC),
      module(2, SELFPACED, edX),
      module(3, LIVE, edX),
      module(4, MOOC, edX),
      module(5, SELFPACED),
      module(6, MOOC),
    ]),
  ).toEqual([
    ['MOOC', [1, 6]],
    ['edX', [2, 4]],
    [LearnerModule.mapModuleTypeToModuleName(LIVE), [3]],
    [LearnerModule.mapModuleTypeToModuleName(SELFPACED), [5]],
  ]);
});

it('shows live modules also when their attendance cannot be loaded', async () => {
  server.answer('getSkillDetailsSummaryForLearner/7', [{ moduleId: 1, moduleType: LIVE }]);
  server.refuse('getLearnerAttendanceStatus');
  expect(await fetchSkillModules(7)).toHaveLength(1);
  server.answer('getSkillDetailsSummaryForLearner/7', null);
  await expect(fetchSkillModules(7)).rejects.toThrow();
});
