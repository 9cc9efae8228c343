import { expect, it } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { RecommendedModulesHelper } from './RecommendedModulesHelper';

const server = fakeServer();

it.each([
  [1, 'search', 'recommendedModuleRecentSearchEmptyView'],
  [3, 'udf', 'emptyUdfRecommendation'],
  [6, 'managerlikes', 'recommendedModuleManagerLikesEmptyView'],
  [8, '', 'recommendedModuleTrendingSkillsEmptyView'],
  [99, '', 'recommendedModuleTrendingSkillsEmptyView'],
])('knows the name for logging and the empty view of category %i', (id, logName, image) => {
  expect(RecommendedModulesHelper.getCategoryNameForLogging(id)).toBe(logName);
  expect(RecommendedModulesHelper.getEmptyMessageCategory(id)).toMatchObject({ id, image });
});

it.each([
  [200, true],
  [404, false],
])('takes status %i as the answer that there are skills for the role: %s', async (status, exist) => {
  server.answer('skills/rolebased', new Response(null, { status }));
  expect(await RecommendedModulesHelper.checkRolebasedSkillsExist()).toBe(exist);
});
