import { useRef, useState } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { parseJson } from '../../core/lib/parseJson';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { EvaluationCategory } from '../../manager/evaluationKinds';
import { logFailure } from '../../models/logFailure';
import { readRecord, readRecords } from '../../models/readValues';
import type { SkillRecord } from '../../models/Skill';
import { loadable } from '../../shell/loadable';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { markPlace } from '../markPlace';
import { SkillAssessmentProvider } from '../SkillAssessmentProvider';
import { SkillEnrollmentTypes } from '../SkillEnrollmentTypes';
import { showSkillFailure } from '../showSkillFailure';
import { getLevelDescription, updateSkillProgress } from '../skillRequests';
import type { AskedBox, AssessmentBoxesProps } from './AssessmentBoxes';
import { completeGrowthAssessment, completeSkillAssesment, createSkillAssesment } from './requests';

const AssessmentBoxes = loadable<AssessmentBoxesProps>(
  async () => (await import('./AssessmentBoxes')).AssessmentBoxes,
  { isQuiet: true },
);

const { CODERBYTE, HACKEREARTH, MERCER_METTL, IMOCHA, QUIZ, EVALUATION, ADAPTIVE_ASSESSMENT } =
  SkillAssessmentProvider;
const outsideProviders: number[] = [CODERBYTE, HACKEREARTH, MERCER_METTL, IMOCHA];
const ratedInWebApp: number[] = [QUIZ, EVALUATION, ADAPTIVE_ASSESSMENT];

const checkEvaluationAvailability = (assessmentType: number) => !outsideProviders.includes(assessmentType);

interface SkillAssessmentsOptions {
  navigation: any;
  reload: () => unknown;
  /** An assessment of the platform is over; `status` is one of `SkillAssessmentStatus`. */
  onCompleted: (skillId: number, status: number | undefined) => unknown;
}

/** Starts and ends the assessments of skill cards. Draw the boxes beside the cards. */
export function useSkillAssessments({ navigation, reload, onCompleted }: SkillAssessmentsOptions) {
  const [asked, setAsked] = useState<AskedBox | null>(null);
  const isStarting = useRef(false);

  /** One at a time: a second press waits for nothing. */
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

  const saveGrowthLevel = async (level: unknown, skillId: number) => {
    try {
      if (typeof level !== 'number') throw new Error('No level was chosen');
      if (await completeGrowthAssessment(level, skillId)) {
        await updateSkillProgress(skillId, level).catch((failure) =>
          logFailure('updateSkillProgress', failure),
        );
      }
      reload();
    } catch {
      showSkillFailure();
    }
  };

  const completeAssessment = async (assessmentResult: object, skillId: number, assessmentId: number) => {
    try {
      const reply = await completeSkillAssesment({ assessmentResult }, skillId, assessmentId);
      if (reply) await onCompleted(skillId, reply.status);
    } catch {
      showSkillFailure();
    }
  };

  const navigateToEvaluationWebView = ({ skillId = 0, name, assessmentType }: SkillRecord) => {
    if (!checkEvaluationAvailability(assessmentType)) {
      setAsked({ kind: 'notAvailable' });
      return;
    }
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

  const openAssessment = async ({ korvalSkillId, skillId: id, assessmentType }: SkillRecord) => {
    const skillId = id ?? 0;
    const isStillHere = markPlace();
    const created = await createSkillAssesment({ skillId });
    if (!created || !isStillHere()) return;
    const { assessmentId } = created;
    if (assessmentType === EVALUATION) {
      const { evaluationId, evaluationRunId } = readRecord(parseJson(created.assessmentConfig));
      if (!evaluationId || !evaluationRunId) throw new Error('There is nothing to answer');
      navigateToScreen(navigation, RouteNames.PEOPLE_EVALUATION_WEB_VIEW, {
        evaluationId,
        evaluationRunId,
        evaluationCategory: EvaluationCategory.SELF,
        showHeader: false,
        postMessageType: 'evaluation-data-response',
        onEvaluationCompleted: () => completeAssessment({}, skillId, assessmentId),
      });
    } else if (assessmentType === ADAPTIVE_ASSESSMENT) {
      navigateToScreen(navigation, RouteNames.ADAPTIVE_ASSESMENT_WEB_VIEW, {
        showHeader: true,
        headerTitle: CurrentLanguage.Language.mySkills.skillAssessment,
        korvalSkillId: korvalSkillId ?? 0,
        onAssessmentCompleted: (report) => {
          const scores = readRecords(report?.data?.assessmentScores);
          const own = scores.find((one) => one.korvalSkillId === korvalSkillId);
          const result = report?.isErrorOccurred ? {} : { score: own?.skillScore ?? 0 };
          completeAssessment(result, skillId, assessmentId);
        },
      });
    }
  };

  const takeAssessment = async (skill: SkillRecord) => {
    const { assessmentType, enrollmentType } = skill;
    if (ratedInWebApp.includes(assessmentType)) navigateToEvaluationWebView(skill);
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
    boxes: asked && <AssessmentBoxes asked={asked} onSaved={reload} />,
  };
}
