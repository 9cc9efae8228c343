import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { urlPart } from '../../core/lib/urlPart';
import { expectList, expectReply } from '../../core/requests/expectReply';
import { getJson, postJson } from '../../core/requests/request';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import type { AssessedSkill, JudgementRecord, MetricsRecord, SessionRecord } from './records';

const AdaptiveAssessmentApiPaths = {
  SKILLS: 'v1/skills/',
  TOPICS: 'levels/topics',
  GET_SESSIONS: 'v2/sessions',
  SUBMIT_ANSWER: 'submit-answer',
  END_SESSION: 'end-session',
} as const;

export const EndSessionTypes = {
  ENDED_BY_ENGINE: 'ENDED_BY_ENGINE',
  ENDED_BY_ASSESSEE: 'ENDED_BY_ASSESSEE',
} as const;

const skillServiceUrl = (path: string) =>
  AppHelper.getMicroServiceUrl(AppHelper.MicroServiceTypes.LXP_SKILL_SERVICE, path);

const sessionUrl = (sessionId: string | number, what: 'SUBMIT_ANSWER' | 'END_SESSION') => {
  const { GET_SESSIONS, [what]: step } = AdaptiveAssessmentApiPaths;
  return `${AppHelper.getAdaptiveAssessmentApiUrl()}${GET_SESSIONS}/${urlPart(sessionId)}/${step}`;
};

function skillIdentifier({ korvalSkillId, proficiencyScaleCode, skillId }: AssessedSkill): string {
  if (!korvalSkillId) return `${AppHelper.getAppUser().dbPointer.toLowerCase()}_${skillId}`;
  const hasOwnScale = ApplicationSettingsHelper.isNon5plInstance && proficiencyScaleCode;
  return hasOwnScale ? `${korvalSkillId}_${proficiencyScaleCode}` : String(korvalSkillId);
}

export const getTopics = (korvalSkillId: string | number) => {
  const { SKILLS, TOPICS } = AdaptiveAssessmentApiPaths;
  return expectList(
    getJson<string[] | null>(skillServiceUrl(`${SKILLS}${urlPart(korvalSkillId)}/${TOPICS}`)),
  );
};

export function startAssessmentSession(skill: AssessedSkill) {
  const { dbPointer, userId } = AppHelper.getAppUser();
  const url = AppHelper.getAdaptiveAssessmentApiUrl() + AdaptiveAssessmentApiPaths.GET_SESSIONS;
  return expectReply(
    postJson<SessionRecord | null>(url, {
      assesseeId: `${dbPointer}_${userId}`,
      durationMinutes: 15,
      languageCode: CurrentLanguage.languageKey,
      numCorrectAnswersPerProficiencyLevel: 3,
      numIncorrectAnswersPerProficiencyLevel: 3,
      numIncorrectAnswersAllowedPerSkill: 3,
      skills: [skillIdentifier(skill)],
    }),
  );
}

export const submitAnswer = (
  sessionId: string | number,
  answer: { timeTakenSeconds: number; chosenAnswerNumbers: number[] },
) => expectReply(postJson<JudgementRecord | null>(sessionUrl(sessionId, 'SUBMIT_ANSWER'), answer));

export const endSession = (sessionId: string | number, reason: keyof typeof EndSessionTypes) =>
  postJson<{ isErrorOccurred?: boolean } | null>(sessionUrl(sessionId, 'END_SESSION'), { reason });

export const getAssessmentCompletionMetrics = (skillId: number) =>
  expectReply(
    getJson<MetricsRecord | null>(
      skillServiceUrl(`v1/skill-assessments/skills/${urlPart(skillId)}/completion-metrics`),
    ),
  );
