import { AppHelper } from '../../core/AppHelper';
import { readRecords } from '../../core/lib/readValues';
import { getJson } from '../../core/requests/request';
import type { Skill } from '../../models/Skill';
import { type ListedSkill, readSkills, type SkillChoice } from './readSkills';

/** The skills, sorted by name. */
export async function fetchSkills(serviceUrl: string, choice: SkillChoice): Promise<Skill[]> {
  const reply = await getJson(serviceUrl);
  return readSkills(readRecords<ListedSkill>(reply), choice, AppHelper.getSkillScores() ?? []);
}
