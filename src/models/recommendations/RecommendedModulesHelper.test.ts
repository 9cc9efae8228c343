import { expect, it, vi } from 'vitest';
import { RecommendedModulesHelper } from './RecommendedModulesHelper';

it.each([
  [1, 'search', 'recommendedModuleRecentSearchEmptyView'],
  [3, 'udf', 'emptyUdfRecommendation'],
  [6, 'managerlikes', 'recommendedModuleManagerLikesEmptyView'],
  [8, '', 'recommendedModuleTrendingSkillsEmptyView'],
  [99, '', 'recommendedModuleTrendingSkillsEmptyView'],
])('the category %i', (id, logName, image) => {
  expect(RecommendedModulesHelper.getCategoryNameForLogging(id)).toBe(logName);
  expect(RecommendedModulesHelper.getEmptyMessageCategory(id)).toMatchObject({ id, image });
});

it.each([
  [200, true],
  [404, false],
])('the answer %i to whether there are skills for the role', async (status, exist) => {
  vi.stubGlobal('fetch', async () => new Response(null, { status }));
  expect(await RecommendedModulesHelper.checkRolebasedSkillsExist()).toBe(exist);
});
