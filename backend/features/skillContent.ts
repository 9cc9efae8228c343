import { ModuleType } from '../data/module.ts';
import { findSkill, itemsOf, modulesOf } from '../learning.ts';
import { itemRecord, moduleRecord } from '../records.ts';
import { memberRoute } from '../sessions.ts';
import { learnerCount } from './enrolment.ts';
import { readerCount } from './search.ts';

const SKILL = '/svc/lxp-skill/v1/skills/:skillId';

/** Content items and modules to learn one skill with. */
export const skillContentRoutes = [
  memberRoute('GET', `${SKILL}/learningRecommendations`, ({ params }, me) => {
    const { skillId } = findSkill(params.skillId, me);
    return itemsOf(me)
      .filter(({ skillIds }) => skillIds.includes(skillId))
      .map((item) => {
        const { id, title, summary, image_url, sourceImageUrl } = itemRecord(item, me);
        return {
          id,
          title,
          description: summary,
          contentImageUrl: image_url,
          providerImageUrl: sourceImageUrl,
          learningContentType: item.type,
          learningItemType: 'artifact',
          // Cards show only whole minutes.
          durationInSeconds: item.minutes * 60,
          enrollments: readerCount(item),
          clientSkillId: skillId,
        };
      });
  }),
  memberRoute('GET', `${SKILL}/inhouseContentLearningRecommendations`, ({ params }, me) => {
    const { skillId } = findSkill(params.skillId, me);
    const kinds: number[] = [ModuleType.SELFPACED, ModuleType.MOOC];
    return modulesOf(me)
      .filter((module) => module.skillId === skillId && kinds.includes(module.moduleType))
      .map((module) => {
        const { moduleImageUrl, moduleTypeImageUrl, estimatedTime } = moduleRecord(module, me);
        return {
          id: module.moduleId,
          title: module.name,
          description: module.description,
          contentImageUrl: moduleImageUrl,
          providerImageUrl: moduleTypeImageUrl ?? '',
          learningContentType: module.moduleType === ModuleType.MOOC ? 'mooc' : 'self-paced',
          learningItemType: 'module',
          durationInSeconds: estimatedTime * 60,
          enrollments: learnerCount(module, me),
          clientSkillId: skillId,
        };
      });
  }),
];
