import { useRef } from 'react';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { parseJson } from '../../core/lib/parseJson';
import { readRecord, readRecords } from '../../core/lib/readValues';
import type { Navigation } from '../../core/Navigation';
import type { AjaxFailure } from '../../core/requests/AjaxCaller';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { EvaluationCategory } from '../../models/evaluationKinds';
import { Skill } from '../../models/Skill';
import { randomUUID } from '../../platform/random';
import { markPlace } from '../../shell/navigation/markPlace';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { SkillAssessmentProvider } from '../SkillAssessmentProvider';
import { showSkillFailure } from '../showSkillFailure';
import { type AssessmentResult, unsentResults } from '../unsentResults';
import { useUnsentResults } from '../useUnsentResults';
import {
  completeSkillAssesment,
  createSkillAssesment,
  getPersonalizedSkillsForLearners,
  type ProficiencySkill,
} from './requests';

type Outcome = Parameters<typeof completeSkillAssesment>[0];

const results = unsentResults(
  StorageHelper.keys.keyProficiencyAssessments,
  ({ outcome, skillId }: AssessmentResult & { outcome: Outcome }, more) =>
    completeSkillAssesment(outcome, skillId, more),
  async ({ outcome, skillId }) => {
    const { skills } = await getPersonalizedSkillsForLearners();
    const level = skills.find((one) => one.skillId === skillId)?.currentProficiencyLevel ?? null;
    // Evaluations report no level, so any level means that the server has the result.
    return level !== null && level === (outcome.assessmentResult?.currentProficiency ?? level);
  },
);

const isUnderWay = (failure: unknown) => {
  const [first] = readRecords<{ errorCode?: string }>(parseJson((failure as AjaxFailure)?.responseText));
  return first?.errorCode === Skill.ErrorTypes.ASSESSMENT_INPROGRESS;
};

/** Opens skills, starts their assessments and hands in the results. */
export function useProficiencyAssessments(navigation: Navigation) {
  const isStarting = useRef(false);
  useUnsentResults(results);

  /** Rejects if the server did not take the result. */
  const complete = async (test: AssessmentResult, outcome: Outcome, onDone?: () => void) => {
    await results.handIn({ ...test, outcome });
    onDone?.();
    fireRefreshEvents('ratedSkills');
  };

  const openAdaptiveAssessment = (skill: ProficiencySkill) => {
    const test = { id: randomUUID(), skillId: skill.skillId };
    navigateToScreen(navigation, RouteNames.ADAPTIVE_ASSESSMENT_VIEW, {
      skillData: skill,
      completeSkillAssessment: (outcome, onDone) => complete(test, outcome, onDone),
      navigateToMySkillDetail: (_, onBack) => openSkill(skill, onBack),
    });
  };

  const openAssessment = async (skill: ProficiencySkill, isStillHere: () => boolean) => {
    const { skillId } = skill;
    if (await results.settle(skillId)) return;
    const assigned = await createSkillAssesment(skill);
    if (!isStillHere()) return;
    if (assigned?.assessmentType === SkillAssessmentProvider.ADAPTIVE_ASSESSMENT) {
      openAdaptiveAssessment(skill);
    }
    if (assigned?.assessmentType !== SkillAssessmentProvider.EVALUATION) return;
    const { evaluationId, evaluationRunId } = readRecord(parseJson(assigned.assessmentConfig));
    if (!evaluationId || !evaluationRunId) throw new Error('There is nothing to answer');
    const test = { id: randomUUID(), skillId };
    navigateToScreen(navigation, RouteNames.PEOPLE_EVALUATION_WEB_VIEW, {
      evaluationId,
      evaluationRunId,
      evaluationCategory: EvaluationCategory.SELF,
      showHeader: false,
      postMessageType: 'evaluation-data-response',
      onEvaluationCompleted: () => complete(test, {}).catch(() => undefined),
    });
  };

  /** Starts one assessment at a time; further presses are ignored. */
  const startAssessment = async (skill: ProficiencySkill) => {
    if (isStarting.current) return;
    isStarting.current = true;
    const isStillHere = markPlace();
    try {
      await openAssessment(skill, isStillHere);
    } catch (failure) {
      if (!isUnderWay(failure)) showSkillFailure();
      else if (isStillHere()) openAdaptiveAssessment(skill);
    } finally {
      isStarting.current = false;
    }
  };

  const openSkill = (skill: ProficiencySkill, callback: () => void = () => undefined) =>
    navigateToScreen(navigation, RouteNames.MY_SKILLS_DETAIL_VIEW_V2, {
      skillId: skill.skillId,
      createSkillAssesment: (currentProficiencyLevel = skill.currentProficiencyLevel) =>
        startAssessment({ ...skill, currentProficiencyLevel }),
      callback,
    });

  return { createSkillAssesment: startAssessment, openSkill };
}
