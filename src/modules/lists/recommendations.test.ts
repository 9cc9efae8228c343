import { afterEach, describe, expect, it, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { ApplicationSettingId } from '../../core/settings/ids';
import { ExploreModulesDataHelper } from './ExploreModulesDataHelper';
import { chooseCategory, hasFieldValue, keepApplicable } from './recommendationCategories';
import { toCards } from './recommendedCards';
import { getRecommendationUrl } from './useRecommendations';

afterEach(() => vi.restoreAllMocks());

const modules = (count: number) =>
  Array.from({ length: count }, (_, index) => ({ moduleId: index, moduleType: 1 }));
const artefacts = (count: number) => Array.from({ length: count }, (_, index) => ({ id: `a${index}` }));
const ITEM = 5;

const allowItems = (enabled: boolean) =>
  signInWith({ [ApplicationSettingId.MODULES_CONFIGURATION]: { artifactModuleConfig: { enabled } } });

describe('the cards of recommendations', () => {
  it.each<[name: string, modules: number, items: number, isStrip: boolean, order: string]>([
    ['one module, two items and so on, what is left at the end', 2, 5, false, 'MAAMAAA'],
    ['items alone', 0, 3, false, 'AAA'],
    ['all of them on a page', 25, 12, false, `${'MAA'.repeat(6)}${'M'.repeat(19)}`],
    ['ten in a strip', 25, 12, true, 'MAAMAAMAAM'],
  ])('stand in the right order: %s', (_, moduleCount, itemCount, isStrip, order) => {
    allowItems(true);
    const cards = toCards({ modules: modules(moduleCount), artefacts: artefacts(itemCount) }, isStrip);
    expect(cards.map(({ moduleType }) => (moduleType === ITEM ? 'A' : 'M')).join('')).toBe(order);
    expect(new Set(cards.map(({ moduleId }) => moduleId)).size).toBe(order.length);
  });

  it('include no content items where these are switched off', () => {
    allowItems(false);
    expect(toCards({ modules: [], artefacts: artefacts(3) }, true)).toEqual([]);
  });

  it('are only those that the reply recommends, whether ids are numbers or texts', () => {
    const reply = {
      learningItems: [{ id: 7 }, { id: '8' }],
      modules: [{ moduleId: 7 }, { moduleId: 9 }, { moduleId: 8 }],
      artefacts: [{ id: '7' }],
      isSkillAssessmentTaken: true,
    };
    expect(ExploreModulesDataHelper.getModulesToExplore(reply)).toMatchObject({
      modules: [{ moduleId: 7 }, { moduleId: 8 }],
      artefacts: [{ id: '7' }],
      isSkillAssessmentTaken: true,
    });
    expect(ExploreModulesDataHelper.getModulesToExplore(null)).toEqual({ modules: [], artefacts: [] });
  });
});

describe('the categories of recommendations', () => {
  const offered = [3, 4, 6].map((id) => ({ id, enabled: true }));
  const idsOf = (checks: object) => keepApplicable(offered, checks).map(({ id }) => id);

  it('are left out if they don’t apply to the learner', () => {
    expect(idsOf({})).toEqual([3, 4, 6]);
    expect(idsOf({ hasFieldValue: false, hasManagerContent: true })).toEqual([4, 6]);
    expect(idsOf({ hasFieldValue: true, hasManagerContent: false })).toEqual([3, 4]);
  });

  const field = { fieldId: 12, allowedValues: [1, 2].map((id) => ({ listItemId: id, listItemValue: '' })) };
  it.each([
    [[field], [{ fieldId: 12, fieldValue: '2' }], true],
    [[field], [{ fieldId: 12, fieldValue: '5' }], false],
    [[field], [{ fieldId: 13, fieldValue: '2' }], false],
    [[field], null, false],
    [[], [{ fieldId: 12, fieldValue: '2' }], false],
  ])('check the learner’s profile field: %j, %j', (fields, userFields, expected) => {
    expect(hasFieldValue(fields, userFields)).toBe(expected);
  });

  it.each([
    ['the chosen one, if it is still there', offered, 6, { hasManagerContent: true }, 6],
    ['another one, if it is not', [offered[1]], 6, { hasManagerContent: false }, 4],
    ['the chosen one whatever the list, without a check', [offered[1]], 6, {}, 6],
    ['any one', [offered[1]], undefined, {}, 4],
    ['none, if none is left', [], 6, { hasManagerContent: false }, undefined],
  ])('begin with %s', (_, categories, chosen, checks, expected) => {
    expect(chooseCategory(categories, chosen, checks)).toBe(expected);
  });

  it.each([
    [4, [], 'getRecommendationBasedOnUserSkills'],
    [4, [2], 'getRecommendationBasedOnUserSkills?enrollmentType=2'],
    [4, [1, 2], 'getRecommendationBasedOnUserSkills'],
    [3, [2], 'getRecommendationBasedOnUDFForLearner?udfId=12'],
  ])('are requested with their filters: category %i, filters %j', (id, filters, path) => {
    expect(getRecommendationUrl(id, 12, filters).split('/learner/')[1]).toBe(path);
  });
});
