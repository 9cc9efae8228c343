import { AppHelper } from '../core/AppHelper';
import { readRecords, withNumbers } from '../core/lib/readValues';
import { urlPart } from '../core/lib/urlPart';
import type { AjaxFailure } from '../core/requests/AjaxCaller';
import { expectReply } from '../core/requests/expectReply';
import { nullIfGone } from '../core/requests/nullIfGone';
import { getJson, postJson } from '../core/requests/request';
import { sendCommandWithReply } from '../core/requests/sendCommand';
import { refusalOf, throwIfRefused } from '../core/requests/throwIfRefused';
import { unlessDone } from '../core/requests/unlessDone';
import { CachedSkillHelper } from '../models/CachedSkillHelper';
import type { JourneyRecord } from './Journey';
import { EnrollmentType, Types } from './journeyTypes';

/** What a scorecard can belong to. */
export const ScorecardEntityType = { JOURNEY: 1 } as const;

export interface LearningItemsReply extends JourneyRecord {
  completedPercentage?: number;
  completedLearningHours?: number;
  ojts?: Record<string, any>[];
}

export interface JourneySkill {
  skillId: number;
  name: string;
  imageUrl?: string;
  programCategoryId?: number;
  programCategoryName?: string;
  programCategoriesCount?: number;
  targetLearningHours: number;
  completedLearningHours: number;
  remainingLearningHours: number;
  currentSkillScore: number;
  initialSkillScore: number;
}

export interface JourneySearchReply {
  searchResults: Record<string, any>[];
  filterfacet?: Record<string, any>;
  totalCount?: number;
}

const learningUrl = (path: string) =>
  AppHelper.getMicroServiceUrl(AppHelper.MicroServiceTypes.SKILL_LEARNING, path);

const getOfJourney = <Reply>(journeyId: number | string, path: string) =>
  expectReply<Reply>(getJson(learningUrl(`api/journeys/${urlPart(journeyId)}/${path}`)));

/** The learner's journeys, in every state of approval. */
export async function getJourneys(): Promise<JourneyRecord[]> {
  const journeys = await expectReply(getJson<JourneyRecord[]>(learningUrl('api/journeys')));
  return readRecords(journeys).map((journey) => ({
    ...journey,
    journeyType: journey.journeyType ?? Types.STANDARD,
  }));
}

export async function getJourneysOldApi(): Promise<JourneyRecord[]> {
  const serviceUrl = AppHelper.getApiUrl('api/myJourney/getJourneyListingForLearner');
  const journeys = await expectReply(getJson<JourneyRecord[]>(serviceUrl));
  return readRecords(journeys).map((journey) => ({
    ...journey,
    journeyType: journey.journeyType || Types.STANDARD,
  }));
}

export async function getLearningItems(journeyId: number | string): Promise<LearningItemsReply> {
  const reply = await getOfJourney<LearningItemsReply>(journeyId, 'learningItems');
  return {
    ...withNumbers(reply, ['completedPercentage', 'completedLearningHours', 'targetLearningHours']),
    learningItems: readRecords(reply.learningItems).map((item) => withNumbers(item, ['learningItemType'])),
    evaluations: readRecords(reply.evaluations).map((evaluation) =>
      withNumbers(evaluation, ['learningItemType', 'evaluationType', 'completedStatus', 'evaluationStatus']),
    ),
  };
}

export const getNextSkills = (journeyId: number) =>
  getOfJourney<Record<string, any>[]>(journeyId, 'nextSkills');

export const getNextLearning = (journeyId: number, skillId: number) =>
  getOfJourney<Record<string, any>>(journeyId, `nextLearning?skillId=${urlPart(skillId)}`);

export const getSkillProgress = (journeyId: number, skillId: number) =>
  getOfJourney<Record<string, any>>(journeyId, `skillprogress?skillId=${urlPart(skillId)}`);

export async function getSkillsForLearner() {
  const skills = await CachedSkillHelper.getAllSkills();
  return skills.map((skill) => ({
    skillId: skill.skillId,
    name: skill.name,
    programCategoryId: skill.programCategoryId,
    programCategoriesCount: skill.programCategoriesCount,
    programCategoryName: skill.programCategoryName,
    imageUrl: skill.imageUrl,
  }));
}

/** The journey's skills, with names, pictures and categories from the learner's skill list. */
export async function getAllSkillsForJourney(journeyId: number): Promise<JourneySkill[]> {
  const [listed, known] = await Promise.all([
    getOfJourney<Record<string, any>[]>(journeyId, 'allskills'),
    getSkillsForLearner(),
  ]);
  return readRecords<JourneySkill>(listed).map((entry) => {
    const skill = known.find(({ skillId }) => skillId === entry.skillId);
    const remainingLearningHours = entry.targetLearningHours - entry.completedLearningHours;
    return {
      ...entry,
      ...skill,
      name: skill?.name ?? entry.name ?? '',
      remainingLearningHours,
    } as JourneySkill;
  });
}

/** The elements of a journey, for learners who haven't joined it yet. */
export const getJourneyElements = (journeyId: number) =>
  expectReply<Record<string, any>>(
    getJson(learningUrl(`api/journeys/standard/${urlPart(journeyId)}/sequence`)),
  );

export async function getScoreCardDetails(journeyId: number): Promise<Record<string, any>> {
  const path = `/scorecards?entityType=${ScorecardEntityType.JOURNEY}&entityId=${urlPart(journeyId)}`;
  const serviceUrl = AppHelper.getMicroServiceUrl(AppHelper.MicroServiceTypes.FLE, path);
  const [first] = await expectReply(getJson<Record<string, any>[]>(serviceUrl));
  return first ?? {};
}

export const getSelfEnrolableJourneys = (path: string, body: object) =>
  expectReply<JourneySearchReply>(postJson(learningUrl(path), body));

export const isSelfEnrolableJourneyAvailable = () =>
  expectReply<boolean>(getJson(AppHelper.getApiUrl('api/journey/isSelfEnrollableJourneyAvailabe')));

/** Posts a change. A reply that says no (`false` or `status: false`) fails, too. */
async function postChange(path: string, body: object): Promise<unknown> {
  const reply = await expectReply<unknown>(postJson(AppHelper.getApiUrl(path), body));
  throwIfRefused(reply);
  return reply;
}

export const enrollToJourney = (body: object) => postChange('api/myJourney/assignJourneyToUsers', body);

/** Enrols the signed-in learner in a journey; rejects unless the server confirms it. */
export async function enrolMyself(journeyId: number): Promise<void> {
  const isEnrolled = await enrollToJourney({
    userIds: [String(AppHelper.getAppUser().userId)],
    dbpointer: AppHelper.getDbPointer(),
    journeyId,
    isUserTobeNotified: true,
    enrollmentType: EnrollmentType.SELF_ENROLLABLE,
    logoIdentifier: AppHelper.getLogoIdentifier(),
  });
  if (!isEnrolled) throw new Error('The server enrolled nobody');
}

export const unEnrollJourney = (body: object) => postChange('/api/myJourney/unAssignJourneyToUser', body);

/** Takes the signed-in learner out of a journey; rejects only if they are still enrolled. */
export async function leaveJourney(journeyId: number): Promise<void> {
  const leave = async () => {
    const isOut = await unEnrollJourney({ journeyId, userIdsToRemove: [AppHelper.getAppUser().userId] });
    if (!isOut) throw refusalOf(isOut);
  };
  await unlessDone(leave(), async () => {
    const held = await nullIfGone(getLearningItems(journeyId));
    return !held?.enrollmentType;
  });
}

const evaluationsUrl = () => learningUrl('api/journey/pushEvaluationsToLearners');

export const pushEvaluationsToLearners = (body: object) =>
  expectReply<{ evaluationRunId: number; userCompletion: string }>(postJson(evaluationsUrl(), body));

/** Assigns an on-the-job training. Any reply counts as a success, unless it is empty or says no. */
export const pushOjtToLearner = (body: object) => sendCommandWithReply(evaluationsUrl(), body);

export async function fetchJourneyShareUrl(journeyId: number): Promise<string> {
  const path = `api/myJourney/getSharableLinkForJourney/${urlPart(journeyId)}`;
  try {
    return await expectReply(getJson<string>(AppHelper.getApiUrl(path)));
  } catch (failure) {
    throw (failure as AjaxFailure | undefined)?.status;
  }
}

/** Reports to the server that the learner has begun a partner's course. */
export async function setInProgressForMOOCModule(moduleId: number | string): Promise<true> {
  const path = `api/myJourney/updateCompletionProgress?moduleId=${urlPart(moduleId)}`;
  const isSaved = await getJson(AppHelper.getApiUrl(path)).catch(() => false);
  return isSaved ? true : Promise.reject(false);
}

/** A module as the server shares it; `isHostedModule` means that a partner's course runs inside the app. */
interface SharedModule {
  moduleId: number;
  moduleType: number;
  moduleImageUrl?: string;
  isHostedModule?: boolean;
  moocPartnerId?: number;
}

export const getSharedModuleData = async (moduleId: number | string): Promise<SharedModule | undefined> => {
  const path = `api/module/getSharedModuleForExploration/${urlPart(moduleId)}?isJourneyMode=true`;
  const reply = await getJson<{ moduleData?: SharedModule } | null>(AppHelper.getApiUrl(path));
  return reply?.moduleData;
};
