import { useMemo, useRef } from 'react';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { useLoad } from '../../ui/lists/useLoad';
import { askBriefly } from '../askBriefly';
import type { ExplorableSkillRecord } from '../ExplorableSkill';
import { SkillFilter } from '../SkillFilter';
import { getExplorableSkills } from '../skillRequests';
import { getArtefactsCount } from './requests';

export type SkillToAdd = ExplorableSkillRecord & { skillId: number };

/**
 * The new search also lists skills that the learner has. Types stay listed when none of their skills is left.
 */
const prepare = (records: ExplorableSkillRecord[]) => ({
  skills: records.filter(
    ({ isEnrolled }) => ApplicationSettingsHelper.isLumettaSearchEnabled || !isEnrolled,
  ) as SkillToAdd[],
  types: SkillFilter.getProgramCategoryFilters(records).map(({ programCategoryName }) => programCategoryName),
});

interface SkillsToAddOptions {
  /** The skills, if the calling screen has loaded them. */
  response?: ExplorableSkillRecord[];
  /** The second step loads nothing: it shares the data that the first step has loaded. */
  isSecondStep?: boolean;
}

/** The skills that the learner can add. */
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
  /** Reloads the list. Returns false if none of these skills is left to add: then the learner has them. */
  const hasAny = async (ids: number[]) => {
    const records = await askBriefly(getExplorableSkills());
    load.setData(() => prepare(records));
    return records.some(({ skillId, isEnrolled }) => !isEnrolled && ids.includes(skillId ?? 0));
  };
  return { ...load, skills, types: load.data?.types ?? [], hasAny };
}
