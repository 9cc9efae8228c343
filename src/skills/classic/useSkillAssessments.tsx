import { useRef, useState } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { parseJson } from '../../core/lib/parseJson';
import { readNumber, readRecord, readRecords } from '../../core/lib/readValues';
import type { Navigation } from '../../core/Navigation';
import { throwIfStatusFalse } from '../../core/requests/throwIfRefused';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { EvaluationCategory } from '../../models/evaluationKinds';
import { logFailure } from '../../models/logFailure';
import type { SkillRecord } from '../../models/Skill';
import { randomUUID } from '../../platform/random';
import { markPlace } from '../../shell/navigation/markPlace';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { useCodeOnDemand } from '../../shell/useCodeOnDemand';
import { useForgottenPress } from '../../shell/useForgottenPress';
import { SkillAssessmentProvider } from '../SkillAssessmentProvider';
import { SkillAssessmentStatus } from '../SkillAssessmentStatus';
import { SkillEnrollmentTypes } from '../SkillEnrollmentTypes';
import { showSkillFailure } from '../showSkillFailure';
import { getLevelDescription, getSkillLearningHours, updateSkillProgress } from '../skillRequests';
import { type AssessmentResult, unsentResults } from '../unsentResults';
import { useUnsentResults } from '../useUnsentResults';
import type { AskedBox } from './AssessmentBoxes';
import {
  completeGrowthAssessment,
  completeSkillAssesment,
  createSkillAssesment,
  getSkillsForLearners,
} from './requests';

const loadBoxes = async () => (await import('./AssessmentBoxes')).AssessmentBoxes;

const { CODERBYTE, HACKEREARTH, MERCER_METTL, IMOCHA, QUIZ, EVALUATION, ADAPTIVE_ASSESSMENT } =
  SkillAssessmentProvider;
const outsideProviders: number[] = [CODERBYTE, HACKEREARTH, MERCER_METTL, IMOCHA];
const ratedInWebApp: number[] = [QUIZ, EVALUATION, ADAPTIVE_ASSESSMENT];

const checkEvaluationAvailability = (assessmentType: number) => !outsideProviders.includes(assessmentType);

interface GrowthLevel extends AssessmentResult {
  level: number;
}
const growthLevels = unsentResults(
  StorageHelper.keys.keyGrowthLevels,
  async ({ level, skillId }: GrowthLevel, more) => {
    const reply = await completeGrowthAssessment(level, skillId, more);
    throwIfStatusFalse(parseJson(reply));
    if (!reply) return;
    await updateSkillProgress(skillId, level, more).catch((failure) =>
      logFailure('updateSkillProgress', failure),
    );
  },
  async ({ level, skillId }) => (await getSkillLearningHours(skillId))?.currentProficiencyLevel === level,
);

interface TestResult extends AssessmentResult {
  assessmentId: number;
  assessmentResult: object;
}
const testResults = unsentResults(
  StorageHelper.keys.keySkillAssessments,
  ({ assessmentResult, skillId, assessmentId }: TestResult, more) =>
    completeSkillAssesment({ assessmentResult }, skillId, assessmentId, more),
  async ({ skillId }) => {
    // Only skills without a score can be assessed, so a score means that the server has the result.
    const skill = (await getSkillsForLearners()).find((one) => one.skillId === skillId);
    return skill?.status === SkillAssessmentStatus.COMPLETED || Number(skill?.currentSkillScore) > 0;
  },
);

/** `handIn` has already shown the learner the failure. */
const alreadySaid = () => undefined;

interface SkillAssessmentsOptions {
  navigation: Navigation;
  reload: () => unknown;
  /** Called when an evaluation or adaptive assessment is over; `status` is one of `SkillAssessmentStatus`. */
  onCompleted: (skillId: number, status: number | undefined) => unknown;
}

/** Starts the assessments of skill cards and hands in their results. Render `boxes` next to the cards. */
export function useSkillAssessments({ navigation, reload, onCompleted }: SkillAssessmentsOptions) {
  const [asked, setAsked] = useState<AskedBox | null>(null);
  const AssessmentBoxes = useCodeOnDemand(loadBoxes, asked);
  useForgottenPress(asked !== null && !AssessmentBoxes, () => setAsked(null));
  const isStarting = useRef(false);
  useUnsentResults(growthLevels, testResults);

  /** Starts one assessment at a time; further presses are ignored. */
  const start = async (work: () => Promise<void>) => {
    if (isStarting.current) return;
    isStarting.current = true;
    try {
      await work();
    } catch {
      showSkillFailure();
    } finally {
      isStarting.current = false;
    }
  };

  const saveGrowthLevel = async (chosen: unknown, skillId: number) => {
    const level = readNumber(chosen, Number.NaN);
    if (Number.isNaN(level)) {
      showSkillFailure();
      return;
    }
    await growthLevels.handIn({ id: randomUUID(), skillId, level }).then(reload, alreadySaid);
  };

  const completeAssessment = async (result: TestResult) => {
    const reply = await testResults.handIn(result).catch(alreadySaid);
    if (reply) await onCompleted(result.skillId, reply.status);
  };

  const openSelfAssessment = async ({ skillId, name }: SkillRecord) => {
    const isStillHere = markPlace();
    if ((await growthLevels.settle(skillId ?? 0)) || !isStillHere()) return;
    navigateToScreen(navigation, RouteNames.PEOPLE_EVALUATION_WEB_VIEW, {
      isSelfAssessmentForLXPGrowth: true,
      skill: JSON.stringify({ skillId, skillName: name }),
      isLxpGrowthClient: ApplicationSettingsHelper.isLXPGrowthEnabled,
      evaluationCategory: EvaluationCategory.SELF,
      showHeader: false,
      postMessageType: 'evaluation-data-response',
      onEvaluationCompleted: (message) =>
        saveGrowthLevel(message?.evaluationData?.currentCompetencyLevel, skillId ?? 0),
    });
  };
  const navigateToEvaluationWebView = async (skill: SkillRecord) => {
    if (checkEvaluationAvailability(skill.assessmentType)) await start(() => openSelfAssessment(skill));
    else setAsked({ kind: 'notAvailable' });
  };

  const openAssessment = async ({ korvalSkillId, skillId: id, assessmentType }: SkillRecord) => {
    const skillId = id ?? 0;
    const isStillHere = markPlace();
    if (await testResults.settle(skillId)) return;
    const created = await createSkillAssesment({ skillId });
    if (!created || !isStillHere()) return;
    const test = { id: randomUUID(), skillId, assessmentId: created.assessmentId };
    if (assessmentType === EVALUATION) {
      const { evaluationId, evaluationRunId } = readRecord(parseJson(created.assessmentConfig));
      if (!evaluationId || !evaluationRunId) throw new Error('There is nothing to answer');
      navigateToScreen(navigation, RouteNames.PEOPLE_EVALUATION_WEB_VIEW, {
        evaluationId,
        evaluationRunId,
        evaluationCategory: EvaluationCategory.SELF,
        showHeader: false,
        postMessageType: 'evaluation-data-response',
        onEvaluationCompleted: () => completeAssessment({ ...test, assessmentResult: {} }),
      });
    } else if (assessmentType === ADAPTIVE_ASSESSMENT) {
      navigateToScreen(navigation, RouteNames.ADAPTIVE_ASSESMENT_WEB_VIEW, {
        showHeader: true,
        headerTitle: CurrentLanguage.Language.mySkills.skillAssessment,
        korvalSkillId: korvalSkillId ?? 0,
        onAssessmentCompleted: (report) => {
          const scores = readRecords(report?.data?.assessmentScores);
          const own = scores.find((one) => String(one.korvalSkillId) === String(korvalSkillId));
          const assessmentResult = report?.isErrorOccurred ? {} : { score: readNumber(own?.skillScore, 0) };
          void completeAssessment({ ...test, assessmentResult });
        },
      });
    }
  };

  const takeAssessment = async (skill: SkillRecord) => {
    const { assessmentType, enrollmentType } = skill;
    if (ratedInWebApp.includes(assessmentType)) await navigateToEvaluationWebView(skill);
    else if (enrollmentType === SkillEnrollmentTypes.ROLE_BASED_SKILL) {
      navigateToScreen(navigation, RouteNames.PENDING_SKILL_ASSESSMENT, {
        headerTitle: CurrentLanguage.Language.mySkills.skillAssessment,
      });
    } else if (!checkEvaluationAvailability(assessmentType)) setAsked({ kind: 'notAvailable' });
    else {
      await start(async () => {
        const isStillHere = markPlace();
        const competencyLevels = await getLevelDescription();
        if (isStillHere()) setAsked({ kind: 'selfRating', skill, competencyLevels });
      });
    }
  };

  return {
    cardProps: {
      checkEvaluationAvailability,
      navigateToEvaluationWebView,
      onTakeSkillAssessmentPressed: takeAssessment,
      createSkillAssesment: async (skill: SkillRecord) => {
        if (checkEvaluationAvailability(skill.assessmentType)) await start(() => openAssessment(skill));
        else setAsked({ kind: 'notAvailable' });
      },
    },
    boxes: asked && AssessmentBoxes && <AssessmentBoxes asked={asked} onSaved={reload} />,
  };
}
