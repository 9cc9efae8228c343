import { AppHelper } from '../../../core/AppHelper';
import type { LearnerModule } from '../../../models/module/LearnerModule';
import { CoachingAPIHelper, type CoachingRecord } from '../../CoachingAPIHelper';
import { MetricsAPIHelper } from '../../MetricsAPIHelper';
import type { CoachingFile } from '../CoachingFilePicker';
import { ACTION_TYPE, COACHING_SKILL_CLASSIFICATION } from '../coachingTerms';
import { orNothing } from '../orNothing';
import { storeCoaching } from '../storeCoaching';
import type { CoachedSkill } from './PerformanceCoachingContext';

/** The newest KPI result of somebody, if there is one. */
async function latestResultOf(userId: number) {
  const isNew = AppHelper.isKpiMetricV2();
  const asked = isNew
    ? MetricsAPIHelper.getLatestKpiForUsers(userId)
    : MetricsAPIHelper.getKPIMetricsSummary(userId);
  const [latest] = (await orNothing(asked, null))?.summaryItems ?? [];
  return latest && { metricTimeStampId: isNew ? latest.metricTimestampId : latest.metricTimeStampId };
}

interface PerformanceCoachingToSend {
  /** The coaching, if an earlier try has created it. */
  held: CoachingRecord | null;
  onCreated: (coaching: CoachingRecord) => void;
  coacheeUserId: number;
  coachingReasonId: number;
  resetModuleProgress: boolean;
  isPublished: boolean;
  coachingTextFeedback: string;
  strengthSkills: CoachedSkill[];
  opportunitySkills: CoachedSkill[];
  selectedModules: LearnerModule[];
  attachmentFiles: CoachingFile[];
}

/** Stores a coaching by skills, and notifies the metrics service that the newest KPI result was acted on. */
export async function sendPerformanceCoaching(coaching: PerformanceCoachingToSend): Promise<void> {
  const { held, onCreated, coacheeUserId, strengthSkills, opportunitySkills } = coaching;
  const { coachingReasonId, resetModuleProgress, isPublished, coachingTextFeedback } = coaching;
  const { STRENGTH, OPPORTUNITY } = COACHING_SKILL_CLASSIFICATION;
  const coachingId = await storeCoaching({
    held,
    onCreated,
    people: { coachingId: 0, coachUserId: AppHelper.getAppUser().userId, coacheeUserId, isLive: false },
    entered: { coachingReasonId, resetModuleProgress, isPublished, coachingTextFeedback },
    contentOf: (id) => {
      const classified = (skills: CoachedSkill[], coachingSkillClassification: string) =>
        skills.map(({ skillId }) => ({ coachingId: id, skillId, coachingSkillClassification }));
      return {
        skillMapping: [
          ...classified(strengthSkills, STRENGTH),
          ...classified(opportunitySkills, OPPORTUNITY),
        ],
        moduleMapping: coaching.selectedModules.map(({ skillId, moduleId }) => ({
          coachingId: id,
          skillId: skillId ?? null,
          moduleId,
        })),
        attachments: coaching.attachmentFiles.map(({ url = '', consumableUrl }) => ({
          coachingId: id,
          attachmentUrl: url,
          consumableUrl,
        })),
      };
    },
  });
  const latest = await latestResultOf(coacheeUserId);
  if (!latest) return;
  await CoachingAPIHelper.updateMetricAction({
    ...latest,
    userId: coacheeUserId,
    isActionTaken: true,
    actionType: ACTION_TYPE.COACHING,
    actionRecordId: coachingId,
  });
}
