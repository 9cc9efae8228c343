import { batchRecord, isCompleted, Mode, participationLog } from './classroom.ts';
import type { Account } from './data/accounts.ts';
import { type Activity, ActivityType, untranslated } from './data/activities.ts';
import type { ContentItem } from './data/contentItems.ts';
import { surveyFieldsOf } from './data/evaluations.ts';
import { LiveProvider, type Module, ModuleType } from './data/module.ts';
import { type Skill, skillById, skills } from './data/skills.ts';
import {
  completedOn,
  dayAt,
  inSkill,
  learnerOf,
  missingPrerequisites,
  mix,
  ownInSkill,
  percentageOf,
  progressOf,
  startedOn,
} from './learning.ts';
import { seeded } from './seeded.ts';
import { competencyLevels, skillStateOf } from './skillStates.ts';

const MINUTE = 60_000;
/** Codes for the state of a module, as the app numbers them. */
const State = { DRAFT: 1, PUBLISHED: 2 } as const;
const LiveAttendance = { ATTENDED: 1, ABSENT: 2 } as const;

const coverOf = (motif: string, number: number) => `{origin}/assets/covers/${motif}-${number}.svg`;

const positionIn = (names: string[], name: string) => [...new Set(names)].indexOf(name) + 1;

export const programIdOf = ({ program }: Skill) =>
  positionIn(
    skills.map((one) => one.program),
    program,
  );

export function skillRecord(skill: Skill, account: Account) {
  const { skillId, program, category, name, description, motif } = skill;
  const { skills: known } = learnerOf(account);
  const all = inSkill(account, skillId);
  const counted = known.has(skillId) ? ownInSkill(account, skillId) : all;
  const completed = counted.filter((module) => percentageOf(module, account) === 100);
  const categories = skills.map((one) => one.category);
  return {
    skillId,
    name,
    description,
    imageUrl: coverOf(motif, skillId),
    isSkill: false,
    programId: programIdOf(skill),
    programName: program,
    programDescription: '',
    programCategoryId: positionIn(categories, category),
    programCategoryName: category,
    modulesCount: counted.length,
    explorableModulesCount: all.length,
    learnersCount: 40 + mix(skillId),
    skillMastersCount: 1,
    peersCount: 12,
    peersAheadCount: skillId % 5,
    completionPercentage: Math.round((completed.length * 100) / (counted.length || 1)),
    competencyLevel: skillStateOf(account, skillId).level ?? 0,
    competencyLevels,
    isSelfEnrolled: known.get(skillId)?.isSelfEnrolled ?? false,
    isAccessible: true,
    toAllowSelfAssessment: true,
    korvalSkillId: null,
    scores: {},
  };
}

/** A session on day 0 always began about a quarter of an hour ago, so that it can be joined at any hour. */
export function sessionStart(startsIn: number): Date {
  if (startsIn !== 0) return new Date(dayAt(startsIn, 14));
  const now = Date.now();
  return new Date(now - (now % (5 * MINUTE)) - 15 * MINUTE);
}

/** Only sessions on Zoom are recorded; the recording can be watched from the next day on. */
export const isRecorded = ({ session }: Module): boolean =>
  session !== undefined && session.startsIn < 0 && session.provider === LiveProvider.ZOOM;

/** When a class was opened ahead of its planned day, by module id. */
const early = seeded(() => new Map<number, string>());

export function beginClass({ moduleId, session }: Module): void {
  if (session && session.startsIn > 0) early.now.set(moduleId, new Date().toISOString());
}

/** `share`: per cent of the session that the learner attended; null for somebody who isn't enrolled. */
function sessionFields(module: Module, share: number | null) {
  const { session, moduleId } = module;
  if (!session) return {};
  const { startsIn } = session;
  const begunOn = early.now.get(moduleId);
  const publishDate = begunOn ?? sessionStart(startsIn).toISOString();
  // A session stays a draft until it begins.
  if (startsIn > 0 && !begunOn) return { moduleState: State.DRAFT, lessonId: moduleId, publishDate };
  return {
    lessonId: moduleId,
    publishDate,
    isRecordingAvailable: isRecorded(module),
    liveModuleAttendanceStatus:
      share === null ? null : share > 0 ? LiveAttendance.ATTENDED : LiveAttendance.ABSENT,
  };
}

function minutesOf({ activities, session, batches }: Module): number {
  if (session) return session.minutes;
  if (batches) return (batches[0]?.days ?? 1) * 8 * 60;
  // The app writes the length of each activity in whole minutes.
  const lengths = untranslated(activities).map(({ estimatedDuration }) => Math.ceil(estimatedDuration / 60));
  return lengths.reduce((sum, minutes) => sum + minutes, 0) || 240;
}

/** Self-paced courses lead to a certificate, classrooms only once their batch is completed. */
export function isCertified({ moduleId, moduleType, batches }: Module, account: Account): boolean {
  const enrolment = learnerOf(account).enrolments.get(moduleId);
  const batch = batches?.find(({ batchId }) => batchId === enrolment?.batchId);
  return moduleType === ModuleType.SELFPACED || (batch !== undefined && isCompleted(batch));
}

/** Invented attributes; every second module has none. The app hides the private one. */
const attributesOf = ({ moduleId }: Module) =>
  moduleId % 2
    ? []
    : [
        { attributeId: 1, attributeName: 'Level', attributeValue: ['Basic', 'Advanced'][moduleId % 4 && 1] },
        {
          attributeId: 2,
          attributeName: 'For',
          attributeValue: 'Everybody who works on a turbine or a vessel',
        },
        {
          attributeId: 3,
          attributeName: 'Cost centre',
          attributeValue: '4711',
          attributeMeta: '{"isPrivate":true}',
        },
      ];

export function moduleRecord(module: Module, account: Account) {
  const { moduleId, skillId, moduleType, session, dueInDays, provider, batches } = module;
  const learner = learnerOf(account);
  const enrolment = learner.enrolments.get(moduleId);
  const skill = skillById(skillId);
  const allSkills = [skillId, ...(module.otherSkills ?? [])].map((id) => ({
    skillId: id,
    skillName: skillById(id).name,
  }));
  const batch = batches?.find(({ batchId }) => batchId === enrolment?.batchId);
  const hasEnded = batch && isCompleted(batch);
  const completionPercentage = percentageOf(module, account);
  const due = dueInDays === undefined ? '' : dayAt(dueInDays, 18);
  const isDone = ({ activityId }: Activity) => learner.progress.get(activityId)?.isCompleted;
  const next = untranslated(module.activities).find(
    (one) =>
      !module.activities.some((each) => (each === one || each.variantOf === one.activityId) && isDone(each)),
  );
  const isComplete = completionPercentage === 100;
  const isSelfPaced = moduleType === ModuleType.SELFPACED;
  const isInWaitlist = Boolean(batch && enrolment?.isWaiting && !hasEnded);
  return {
    moduleId,
    name: module.name,
    description: module.description,
    moduleType,
    moduleImageUrl: coverOf(module.motif, moduleId),
    moduleTypeImageUrl: provider ? `{origin}/assets/partners/${provider.partnerId}.svg` : null,
    moduleState: State.PUBLISHED,
    publishDate: dayAt(-module.publishedDaysAgo),
    moduleDueDate: due,
    completionDueDate: due,
    skillId,
    skillName: skill.name,
    allSkills,
    skillUserDetails: allSkills.map((one) => ({ ...one, isMapped: learner.skills.has(one.skillId) })),
    metaInformation: JSON.stringify({
      surveyId: hasEnded && moduleId % 2 ? 7 : isSelfPaced ? null : '',
      ...surveyFieldsOf(moduleId),
      isCertificateAvailable: isCertified(module, account),
      selectedTheme: module.theme ?? 0,
      maintainSequence: module.isSequence ?? false,
      isDueLockNeeded: module.isDueLocked ?? false,
      isBuzzEnabled: true,
      ...(session && {
        moduleCourseType: session.provider ?? LiveProvider.CLASSIC,
        scheduledDate: sessionStart(session.startsIn).toISOString(),
        sessionDuration: session.minutes,
        sessionPresenterName: 'Sofia Marchetti',
        recordSession: true,
      }),
    }),
    audienceMeta: enrolment
      ? JSON.stringify({
          batchId: enrolment.batchId,
          enrollmentType: enrolment.type,
          ...(batch && { participantMode: isInWaitlist ? Mode.WAITING : Mode.CONFIRMED }),
        })
      : '',
    participationLog: batch ? JSON.stringify(participationLog(account, { module, batch })) : '',
    // Some learners on a waitlist were nominated for their batch.
    batchInfo: batch
      ? batchRecord(module, { isNominationBatch: isInWaitlist && moduleId % 2 === 0, ...batch })
      : null,
    // The app lets nobody open a module as long as this list has an entry.
    preRequisiteModules: missingPrerequisites(module, account).map((one) => ({
      moduleId: one.moduleId,
      moduleType: one.moduleType,
      name: one.name,
    })),
    discoverabilityData: {
      moduleTags: [{ tagName: skill.category }],
      isSelfEnrollmentAllowed: batches !== undefined,
      moduleAttributeValues: attributesOf(module),
    },
    isAccessible: !module.isClosed,
    isMandatory: dueInDays !== undefined,
    isEnrolledAlready: Boolean(enrolment),
    enrolledAlready: Boolean(enrolment),
    isInWaitlist,
    isEnrolledInSkill: learner.skills.has(skillId),
    isMappedUnderJourney: false,
    modulePrice: module.price ?? 0,
    versionNumber: module.version ?? 1,
    authorUserId: module.authorId ?? 0,
    estimatedTime: minutesOf(module),
    moocPartnerId: provider?.partnerId ?? 0,
    moocModuleId: provider ? moduleId : 0,
    moocCourseProviderName: provider?.name ?? '',
    enrollmentUrl: provider?.url ?? '',
    completedLearnersCount: 20 + (mix(moduleId) % 37),
    activityCount: untranslated(module.activities).length,
    completionPercentage,
    isComplete,
    enrolledOn: enrolment?.enrolledOn ?? null,
    startedOn: enrolment ? startedOn(module, account) : null,
    completedOn: completedOn(module, account),
    activityIdToTrigger: enrolment && !isComplete ? (next?.activityId ?? 0) : 0,
    peersCount: 12,
    peersAheadCount: moduleId % 7,
    moduleCompletionPoints: {},
    ...sessionFields(module, enrolment ? completionPercentage || Number(enrolment.hasJoined ?? 0) : null),
  };
}

export const versionRecord = ({ moduleId, version = 1 }: Module) => ({
  moduleId,
  versionNumber: version,
  versionName: `${version}.0`,
});

export function activityRecord(activity: Activity, order: number, account: Account) {
  const { activityId, activityType, name, volume, estimatedDuration } = activity;
  const { isCompleted, lastAccessedDate, completionDate } = progressOf(account, activityId);
  return {
    activityId,
    activityType,
    activityOrder: order,
    name,
    volume,
    estimatedDuration,
    metaInformation: JSON.stringify('settings' in activity ? activity.settings : {}),
    documentFileExtension: activityType === ActivityType.DOCUMENT ? activity.extension : '',
    isMandatory: true,
    isCompleted,
    isInProgress: !isCompleted && lastAccessedDate !== null,
    lastAccessedDate,
    completionDate,
    mappingType: activity.mappingType ?? 0,
    mappingMetadata: JSON.stringify({
      groupId: String(activity.variantOf ?? activityId),
      contentLanguage: activity.language ?? 'en',
    }),
    isValid: true,
  };
}

export function itemRecord(item: ContentItem, account: Account) {
  const { id, type, title, source, seconds, skillIds } = item;
  const share = learnerOf(account).items.get(id);
  const timeSpent = Math.round((seconds * (share ?? 0)) / 100);
  return {
    id,
    type,
    title,
    summary: item.paragraphs[0],
    image_url: coverOf(item.motif, Number(id.slice(1))),
    url: type === 'podcast' ? `{origin}/assets/media/deck-talk-${id}.mp3` : `{origin}/web/items/${id}`,
    video_id: type === 'video' ? 'aqz-KE-bpKQ' : '',
    source,
    sourceImageUrl: `{origin}/assets/sources/${encodeURIComponent(source)}.svg`,
    skills: skillIds.map((skillId) => skillById(skillId).name),
    isEnrolled: share !== undefined,
    isCompleted: share === 100,
    completionPercentage: share ?? 0,
    content_raw: item.paragraphs.map((text) => `<p>${text}</p>`).join(''),
    content_length: item.paragraphs.join(' ').length,
    rating: item.rating,
    duration: seconds,
    estimatedDurationInSecs: seconds,
    // An item that was seen to its end starts from the beginning.
    lastPlayedDuration: share === 100 ? 0 : timeSpent,
    timeSpent,
    published_date: dayAt(-item.publishedDaysAgo),
  };
}
