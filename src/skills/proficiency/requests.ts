import { AppHelper } from '../../core/AppHelper';
import { urlPart } from '../../core/lib/urlPart';
import { getJson } from '../../core/requests/request';
import { readRecords } from '../../models/readValues';
import type { LearningItem } from '../learningItems';

const skillUrl = (skillId: number, path: string) =>
  AppHelper.getMicroServiceUrl(
    AppHelper.MicroServiceTypes.LXP_SKILL_SERVICE,
    `v1/skills/${urlPart(skillId)}/${path}`,
  );

/** What outside partners offer for a skill. */
export const getSkillsLearningRecommendations = async (skillId: number) =>
  readRecords<LearningItem>(await getJson(skillUrl(skillId, 'learningRecommendations')));

/** What the organisation itself offers for a skill. */
export const getSkillsInHouseContent = async (skillId: number) =>
  readRecords<LearningItem>(await getJson(skillUrl(skillId, 'inhouseContentLearningRecommendations')));
