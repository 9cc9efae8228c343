import type { Account } from '../data/accounts.ts';
import type { ContentItem } from '../data/contentItems.ts';
import { type Module, ModuleType } from '../data/module.ts';
import { partners } from '../data/partners.ts';
import { itemsOf, learnerOf, modulesOf } from '../learning.ts';
import { itemRecord, moduleRecord } from '../records.ts';
import { badRequest, notFound } from '../router.ts';
import { memberRoute } from '../sessions.ts';

/** An entry with this id among the providers means for the app that the organisation has live events. */
const LIVE_EVENTS = 50_002;

/** Modules that the learner could enrol in, newest first. */
function openModules(me: Account): Module[] {
  const { enrolments } = learnerOf(me);
  return modulesOf(me)
    .filter(({ moduleId, isClosed, isLockedInJourney, session }) => {
      const isPast = session && session.startsIn < 0;
      return !enrolments.has(moduleId) && !isClosed && !isLockedInJourney && !isPast;
    })
    .sort((first, second) => first.publishedDaysAgo - second.publishedDaysAgo);
}

type Choice = (me: Account) => { modules: Module[]; items?: ContentItem[] };

const inSkills = (me: Account, isWanted: (skillId: number) => boolean) => ({
  modules: openModules(me).filter(({ skillId }) => isWanted(skillId)),
  items: itemsOf(me).filter(({ skillIds }) => skillIds.some(isWanted)),
});

const has = (me: Account) => (skillId: number) => learnerOf(me).skills.has(skillId);

/** Recommendations by the last part of their path. */
const choices: Record<string, Choice> = {
  getRecommendationBasedOnRecentSearch: (me) => inSkills(me, (skillId) => skillId % 3 !== 0),
  getRecommendationBasedOnTopicsLiked: (me) => inSkills(me, (skillId) => skillId % 4 === 3),
  getRecommendationBasedOnUDFForLearner: (me) => ({ modules: openModules(me).slice(0, 9) }),
  getRecommendationBasedOnUserSkills: (me) => inSkills(me, has(me)),
  getRecommendationBasedOnNewlyAddedToSkills: (me) => ({
    modules: inSkills(me, has(me)).modules.filter(({ publishedDaysAgo }) => publishedDaysAgo < 90),
  }),
  getRecommendationBasedOnManagerContent: (me) => ({
    modules: me.managerId === null ? [] : openModules(me).filter(({ moduleId }) => moduleId % 5 === 0),
  }),
};

const MOST = 30;

function recommend({ modules, items = [] }: ReturnType<Choice>, me: Account) {
  const chosen = { modules: modules.slice(0, MOST), items: items.slice(0, MOST / 2) };
  return {
    learningItems: [
      ...chosen.modules.map(({ moduleId }) => ({ id: moduleId })),
      ...chosen.items.map(({ id }) => ({ id })),
    ],
    modules: chosen.modules.map((module) => moduleRecord(module, me)),
    artefacts: chosen.items.map((item) => itemRecord(item, me)),
  };
}

/** What the explore page, the recommendations and other rows of the home screen ask for. */
export const exploreRoutes = [
  memberRoute('GET', '/main/api/learner/recommendations/skills/rolebased', (_, me) => {
    if (me.managerId === null) throw notFound('A skill for this role');
    return true;
  }),
  memberRoute('GET', '/main/api/learner/recommendations/skill-gap', (_, me) => {
    const isSkillAssessmentTaken = learnerOf(me).skills.size > 8;
    const gap = isSkillAssessmentTaken ? inSkills(me, (skillId) => !has(me)(skillId)) : { modules: [] };
    return { ...recommend(gap, me), isSkillAssessmentTaken };
  }),
  memberRoute('GET', '/main/api/learner/checkIfManagerHasLearnerContext', (_, me) => me.managerId !== null),
  memberRoute('GET', '/main/api/learner/:choice', ({ params, query }, me) => {
    const choose = Object.hasOwn(choices, params.choice) && choices[params.choice];
    if (!choose) throw notFound('This recommendation');
    const { modules, items } = choose(me);
    const enrollmentType = query.get('enrollmentType');
    // 1 asks for the skills that came with the role, 2 for those of the learner's own choice.
    const fits = ({ skillId }: Module) => !enrollmentType || String(1 + (skillId % 2)) === enrollmentType;
    return recommend({ modules: modules.filter(fits), items }, me);
  }),

  memberRoute('GET', '/main/api/artifacts/inprogress', ({ query }, me) => {
    const { items } = learnerOf(me);
    const begun = itemsOf(me).filter(({ id }) => (items.get(id) ?? 100) < 100);
    const skip = Number(query.get('skip') ?? 0);
    return {
      results: begun.slice(skip, skip + Number(query.get('limit') ?? 25)).map((item) => itemRecord(item, me)),
      count: begun.length,
    };
  }),

  memberRoute('GET', '/main/api/module/getTrendingModules', (_, me) =>
    modulesOf(me)
      .filter(({ moduleId, isClosed }) => moduleId % 9 === 1 && !isClosed)
      .map((module) => moduleRecord(module, me)),
  ),
  // -1 stands for every skill.
  memberRoute('GET', '/main/api/module/getModulesForExploration/:skillId/:count', ({ params }, me) => {
    const skillId = Number(params.skillId);
    const open = openModules(me).filter((one) => skillId === -1 || one.skillId === skillId);
    // A few modules each from up to seven skills, rather than one module from every skill.
    const skillIds = [...new Set(open.map((one) => one.skillId))].slice(0, 7);
    const isOneOfAFew = (module: Module) =>
      open.filter((one) => one.skillId === module.skillId).indexOf(module) < Number(params.count) / 5;
    const chosen = open
      .filter((module) => skillIds.includes(module.skillId) && isOneOfAFew(module))
      .slice(0, Number(params.count));
    return { recommendedModules: chosen.map((module) => moduleRecord(module, me)) };
  }),

  memberRoute('GET', '/main/api/module/checkUserEnrollmentToModules', ({ query }, me) => {
    const ids: unknown = JSON.parse(query.get('moduleIds') || '[]');
    if (!Array.isArray(ids)) throw badRequest('No modules were named.');
    return modulesOf(me)
      .filter(({ moduleId }) => ids.map(Number).includes(moduleId))
      .map((module) => ({
        ...moduleRecord(module, me),
        isEnrolled: learnerOf(me).enrolments.has(module.moduleId),
      }));
  }),

  memberRoute('GET', '/main/api/module/getAllProviders', () =>
    [...partners, { partnerId: LIVE_EVENTS, name: 'Live events' }].map(({ partnerId, name }) => ({
      partnerId,
      partnerName: name,
      partnerMeta: JSON.stringify({ isHostedModule: false }),
    })),
  ),
  memberRoute('GET', '/main/api/analytics/getLearningPartners', (_, me) => {
    const outside = modulesOf(me).filter(({ moduleType }) => moduleType === ModuleType.MOOC);
    return partners.map(({ partnerId, name, caption, keyword }) => ({
      partnerId,
      partnerName: name,
      partnerCaption: caption,
      partnerKeyword: keyword,
      imageUrl: `{origin}/assets/partners/${partnerId}-wide.svg`,
      moduleCount: outside.filter(({ provider }) => provider?.partnerId === partnerId).length,
      searchFilter: '',
    }));
  }),
];
