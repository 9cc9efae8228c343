import { useMemo, useRef } from 'react';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { useLoad } from '../../ui/lists/useLoad';
import type { ExplorableSkillRecord } from '../ExplorableSkill';
import { SkillFilter } from '../SkillFilter';
import { getExplorableSkills } from '../skillRequests';
import { getArtefactsCount } from './requests';

export type SkillToAdd = ExplorableSkillRecord & { skillId: number };

/** The new search offers what the learner has, too. A type stays in sight when all of its skills are taken. */
const prepare = (records: ExplorableSkillRecord[]) => ({
  skills: records.filter(
    ({ isEnrolled }) => ApplicationSettingsHelper.isLumettaSearchEnabled || !isEnrolled,
  ) as SkillToAdd[],
  types: SkillFilter.getProgramCategoryFilters(records).map(({ programCategoryName }) => programCategoryName),
});

interface SkillsToAddOptions {
  /** The first answer, when somebody has it already. */
  response?: ExplorableSkillRecord[];
  /** The second step shows what the first has loaded, also after it was loaded anew. */
  isSecondStep?: boolean;
}

/** What learners can add to their skills. */
export function useSkillsToAdd({ response, isSecondStep = false }: SkillsToAddOptions) {
  const given = useRef(response);
  const load = useLoad({
    key: ['skillsToAdd'],
    load: async () => {
      const records = given.current ?? (await getExplorableSkills());
      given.current = undefined;
      return prepare(records);
    },
    isEnabled: !isSecondStep,
  });
  const { isArtifactModuleConfigEnable, isLumettaSearchEnabled } = ApplicationSettingsHelper;
  const counts = useLoad({
    key: ['artefactsOfSkills'],
    load: getArtefactsCount,
    isEnabled: !isSecondStep && Boolean(isArtifactModuleConfigEnable) && !isLumettaSearchEnabled,
  });
  const skills = useMemo(() => {
    const countOf = new Map(counts.data?.map(({ skillId, artifactsCount }) => [skillId, artifactsCount]));
    return (load.data?.skills ?? []).map((skill) => ({
      ...skill,
      artifactsCount: countOf.get(skill.skillId) ?? skill.artifactsCount,
    }));
  }, [load.data, counts.data]);
  /** Asks anew what is offered. None of these, and the learner has them. */
  const hasAny = async (ids: number[]) => {
    const records = await getExplorableSkills();
    load.setData(() => prepare(records));
    return records.some(({ skillId, isEnrolled }) => !isEnrolled && ids.includes(skillId ?? 0));
  };
  return { ...load, skills, types: load.data?.types ?? [], hasAny };
}
