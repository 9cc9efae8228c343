import { useState } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { LoadingState } from '../../ui/lists/LoadingState';
import { useHiddenRetry } from '../../ui/lists/useHiddenRetry';
import { useLoad } from '../../ui/lists/useLoad';
import { LXPOnboardingAPIHelper, type OnboardingSkill } from './LXPOnboardingAPIHelper';

const without = (skills: OnboardingSkill[], taken: OnboardingSkill[]) =>
  skills.filter(({ skillId, skill }) => !taken.some((one) => one.skillId === skillId || one.skill === skill));

/** The skills that a new colleague settles on, beginning with those that suit the role, and the others to add. */
export function useSkillChoice(roleId: number) {
  const { userId } = AppHelper.getAppUser();
  const suggested = useLoad({
    key: ['onboardingSkills', userId, roleId],
    load: () => LXPOnboardingAPIHelper.fetchSuggestedOnboardingSkills(roleId),
  });
  const all = useLoad({
    key: ['onboardingSkills', userId],
    load: LXPOnboardingAPIHelper.fetchOnboardingSkills,
  });
  useHiddenRetry(suggested);
  const [added, setAdded] = useState<OnboardingSkill[]>([]);
  /** In the order of removal. The search lists them last, in this order. */
  const [removed, setRemoved] = useState<OnboardingSkill[]>([]);

  const selection = [...without(suggested.data ?? [], [...removed, ...added]), ...added];
  return {
    selection,
    hasLoadedAll: all.data !== undefined,
    /** Loads `others` again; undefined unless that has failed. */
    retryOthers: all.loadingState === LoadingState.OFFLINE_NOT_AVAILABLE ? all.retry : undefined,
    others: [...without(all.data ?? [], [...selection, ...removed]), ...without(removed, selection)],
    hasRemovedAll: removed.length > 0 && selection.length === 0,
    add(skill: OnboardingSkill) {
      setAdded((skills) => [...without(skills, [skill]), skill]);
    },
    remove(skill: OnboardingSkill) {
      setAdded((skills) => without(skills, [skill]));
      setRemoved((skills) => [...without(skills, [skill]), skill]);
    },
  };
}
