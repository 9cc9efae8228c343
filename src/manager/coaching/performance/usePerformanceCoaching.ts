import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { fireRefreshEvents } from '../../../core/events/refreshEvents';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { readRecord, readRecords } from '../../../core/lib/readValues';
import { showFailure } from '../../../core/showFailure';
import { LearnerModule } from '../../../models/module/LearnerModule';
import { LoadingState } from '../../../ui/lists/LoadingState';
import { useLoad } from '../../../ui/lists/useLoad';
import { useDraft, useKeepAtEnd } from '../../../ui/useDraft';
import { CoachingAPIHelper, type CoachingRecord } from '../../CoachingAPIHelper';
import type { CoachingFile } from '../CoachingFilePicker';
import { SELECTED_ACTION } from '../coachingTerms';
import { orNothing } from '../orNothing';
import { showCoachingSuccess } from '../showCoachingSuccess';
import {
  type CoachedSkill,
  type PerformanceCoaching,
  type RecommendedSkillLearning,
  skillNameOf,
} from './PerformanceCoachingContext';
import { sendPerformanceCoaching } from './sendPerformanceCoaching';

const byName = (one: CoachedSkill, other: CoachedSkill) =>
  skillNameOf(one).toLowerCase().localeCompare(skillNameOf(other).toLowerCase());

const readSkills = async (asked: Promise<unknown>) =>
  ((await orNothing(asked, [])) as CoachedSkill[]).filter(skillNameOf).sort(byName);

const isIn = (skills: { skillId: number }[], { skillId }: { skillId: number }) =>
  skills.some((one) => one.skillId === skillId);

const withoutSkill = <Entry extends { skillId: number }>(
  entries: Entry[],
  { skillId }: { skillId: number },
) => entries.filter((one) => one.skillId !== skillId);

/**
 * A picked module as these sections list it, if possible under the same skill. A module that they no longer
 * list is dropped, because the coach couldn't remove it, unless its skill's modules failed to load.
 */
function findIn(sections: RecommendedSkillLearning[], picked: LearnerModule) {
  const isSameSkill = ({ skillId }: { skillId?: number }) => skillId === picked.skillId;
  if (sections.find(isSameSkill)?.hasFailed) return picked;
  const found = sections
    .flatMap(({ data }) => data[0])
    .filter(({ moduleId }) => moduleId === picked.moduleId);
  return found.find(isSameSkill) ?? found[0];
}

async function recommendFor(skill: CoachedSkill): Promise<RecommendedSkillLearning> {
  const { skillId } = skill;
  const title = skillNameOf(skill);
  try {
    const records = await orNothing(CoachingAPIHelper.getModulesForSkill(skillId), []);
    return { skillId, title, data: [records.map((record) => new LearnerModule(record))] };
  } catch {
    return { skillId, title, data: [[]], hasFailed: true };
  }
}

/** Holds everything that a coach enters on the tabs of a performance coaching, and sends it. */
export function usePerformanceCoaching(coacheeUserId: number, onSent: () => void) {
  const own = useLoad({
    key: ['skillsToRate', coacheeUserId],
    load: () => readSkills(CoachingAPIHelper.getSkillsForLearner(coacheeUserId)),
  });
  const all = useLoad({ key: ['allSkills'], load: () => readSkills(CoachingAPIHelper.getAllSkillsData()) });
  const draft = useDraft(`coaching ${coacheeUserId}`);
  const [kept] = useState(() => readRecord(draft.text));
  const [addedSkills, setAddedSkills] = useState<CoachedSkill[]>(kept.addedSkills ?? []);
  const [strengthSkills, setStrengthSkills] = useState<CoachedSkill[]>(kept.strengthSkills ?? []);
  const [opportunitySkills, setOpportunitySkills] = useState<CoachedSkill[]>(kept.opportunitySkills ?? []);
  const [recommendedLearningSkills, setRecommended] = useState<RecommendedSkillLearning[]>([]);
  const [selectedModules, setSelectedModules] = useState(() =>
    readRecords(kept.selectedModules).map((record) => new LearnerModule(record)),
  );
  const [selectedAction, setSelectedAction] = useState<boolean>(kept.selectedAction ?? SELECTED_ACTION.SKIP);
  const [feedbackText, setFeedbackText] = useState<string>(kept.feedbackText ?? '');
  const [attachmentFiles, setAttachmentFiles] = useState<CoachingFile[]>(kept.attachmentFiles ?? []);
  const [coachingReasonId, setCoachingReasonId] = useState<number>(kept.coachingReasonId ?? 1);
  const [showLoadingMask, setShowLoadingMask] = useState(false);
  const held = useRef<CoachingRecord | null>(kept.created ?? null);

  const skills = [...(own.data ?? [])];
  // A restored draft may have skills that the learner's own list no longer has.
  for (const skill of [...addedSkills, ...strengthSkills, ...opportunitySkills]) {
    if (!isIn(skills, skill)) skills.push(skill);
  }
  const hasInput =
    strengthSkills.length + opportunitySkills.length + attachmentFiles.length > 0 ||
    feedbackText.trim() !== '';
  const { coach } = CurrentLanguage.Language;

  const recommend = async (...asked: CoachedSkill[]) => {
    setShowLoadingMask(true);
    for (const section of await Promise.all(asked.map(recommendFor))) {
      setRecommended((before) =>
        isIn(before, section)
          ? before.map((one) => (one.skillId === section.skillId ? section : one))
          : [...before, section],
      );
    }
    setShowLoadingMask(false);
  };

  const enteredNow = () => ({
    addedSkills,
    strengthSkills,
    opportunitySkills,
    selectedModules: selectedModules.map(({ moduleId, skillId }) => ({ moduleId, skillId })),
    selectedAction,
    feedbackText,
    attachmentFiles,
    coachingReasonId,
    // The coaching that a failed try has created: without it, the next try would create another one.
    created: held.current,
  });
  const dropDraft = useKeepAtEnd(draft.write, () => (hasInput || held.current ? enteredNow() : null));
  const begin = useEffectEvent(() => {
    if (opportunitySkills.length > 0) void recommend(...opportunitySkills);
  });
  useEffect(() => begin(), []);

  const onSelectOpportunitySkills = (skill: CoachedSkill) => {
    if (!isIn(opportunitySkills, skill)) {
      setOpportunitySkills([...opportunitySkills, skill]);
      void recommend(skill);
      return;
    }
    const left = withoutSkill(recommendedLearningSkills, skill);
    setOpportunitySkills(withoutSkill(opportunitySkills, skill));
    setRecommended(left);
    setSelectedModules(selectedModules.flatMap((module) => findIn(left, module) ?? []));
  };

  const addCoaching = async (isPublished: boolean) => {
    setShowLoadingMask(true);
    try {
      await sendPerformanceCoaching({
        held: held.current,
        onCreated: (coaching) => {
          held.current = coaching;
          draft.write(JSON.stringify(enteredNow()));
        },
        coacheeUserId,
        coachingReasonId,
        resetModuleProgress: selectedAction,
        isPublished,
        coachingTextFeedback: feedbackText,
        strengthSkills,
        opportunitySkills,
        selectedModules,
        attachmentFiles,
      });
    } catch {
      showFailure(coach.failedToCreateCoach);
      return;
    } finally {
      setShowLoadingMask(false);
    }
    dropDraft();
    fireRefreshEvents('coached');
    showCoachingSuccess(coach.submitCourseMessage);
    onSent();
  };

  const shared: PerformanceCoaching = {
    skills,
    skillLoadingState: own.data && skills.length > 0 ? LoadingState.FETCHED_AND_AVAILABLE : own.loadingState,
    retrySkills: own.retry,
    allSkills: all.data ?? [],
    allSkillsState: all.loadingState,
    retryAllSkills: all.retry,
    strengthSkills,
    opportunitySkills,
    recommendedLearningSkills,
    selectedModules,
    selectedAction,
    feedbackText,
    attachmentFiles,
    disableSubmitButton: !hasInput,
    onAddSkillToRate: (skill) => {
      if (isIn(skills, skill)) showFailure(fillTerms(coach.alreadyAddedMessage));
      else setAddedSkills([...addedSkills, skill]);
    },
    onSelectStrengthSkills: (skill) =>
      setStrengthSkills(
        isIn(strengthSkills, skill) ? withoutSkill(strengthSkills, skill) : [...strengthSkills, skill],
      ),
    onSelectOpportunitySkills,
    retryModules: (skillId) => {
      const skill = opportunitySkills.find((one) => one.skillId === skillId);
      if (skill) void recommend(skill);
    },
    onSelectModule: (module) => {
      const left = selectedModules.filter(({ moduleId }) => moduleId !== module.moduleId);
      setSelectedModules(left.length < selectedModules.length ? left : [...selectedModules, module]);
    },
    setSelectedAction,
    setFeedbackText,
    setAttachmentFiles,
    addCoaching,
  };
  return { shared, hasInput, dropDraft, showLoadingMask, coachingReasonId, setCoachingReasonId };
}
