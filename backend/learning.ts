import { type Account, accounts } from './data/accounts.ts';
import { type Activity, ActivityType } from './data/activities.ts';
import { type Module, ModuleType, modules, type Skill, skills, startingProgress } from './data/catalogue.ts';
import { notFound } from './router.ts';
import { seeded } from './seeded.ts';

interface Progress {
  isCompleted: boolean;
  minutes: number;
  /** What the player noted on each visit, as JSON texts. */
  usage: string[];
  lastAccessedDate: string | null;
  completionDate: string | null;
}

interface Enrolment {
  /** 1 enrolled by somebody else, 2 by the learner. */
  type: number;
  batchId: number;
  startedOn: string;
}

interface Learner {
  skills: Map<number, { isSelfEnrolled: boolean }>;
  enrolments: Map<number, Enrolment>;
  progress: Map<number, Progress>;
}

const DAY = 86_400_000;

/** 9 o'clock on the day so many days from today. */
export function dayAt(daysFromNow: number, hour = 9): string {
  const date = new Date(Date.now() + daysFromNow * DAY);
  date.setHours(hour, 0, 0, 0);
  return date.toISOString();
}

const newProgress = (): Progress => ({
  isCompleted: false,
  minutes: 0,
  usage: [],
  lastAccessedDate: null,
  completionDate: null,
});

function startingLearner(userName: string): Learner {
  const learner: Learner = { skills: new Map(), enrolments: new Map(), progress: new Map() };
  for (const [id, done] of Object.entries(startingProgress[userName] ?? {})) {
    const module = modules.find(({ moduleId }) => moduleId === Number(id))!;
    learner.skills.set(module.skillId, { isSelfEnrolled: false });
    learner.enrolments.set(module.moduleId, { type: 1, batchId: 0, startedOn: dayAt(-10) });
    for (const { activityId } of module.activities.slice(0, done)) {
      const when = dayAt(-3, 15);
      learner.progress.set(activityId, {
        ...newProgress(),
        isCompleted: true,
        minutes: 6,
        lastAccessedDate: when,
        completionDate: when,
      });
    }
  }
  return learner;
}

const learners = seeded(
  () => new Map(accounts.now.map(({ userId, userName }) => [userId, startingLearner(userName)])),
);

export function learnerOf({ userId, userName }: Account): Learner {
  const learner = learners.now.get(userId) ?? startingLearner(userName);
  learners.now.set(userId, learner);
  return learner;
}

export function progressOf(account: Account, activityId: number): Progress {
  const { progress } = learnerOf(account);
  const found = progress.get(activityId) ?? newProgress();
  progress.set(activityId, found);
  return found;
}

export const skillsOf = ({ dbPointer }: Account): Skill[] =>
  skills.filter((one) => one.dbPointer === dbPointer);

export function findSkill(skillId: unknown, account: Account): Skill {
  const found = skillsOf(account).find((one) => one.skillId === Number(skillId));
  if (!found) throw notFound('This skill');
  return found;
}

export const modulesOf = (account: Account): Module[] => {
  const ids = skillsOf(account).map(({ skillId }) => skillId);
  return modules.filter(({ skillId }) => ids.includes(skillId));
};

export function findModule(moduleId: unknown, account: Account): Module {
  const found = modulesOf(account).find((one) => one.moduleId === Number(moduleId));
  if (!found) throw notFound('This module');
  return found;
}

export function findActivity(activityId: unknown, account: Account): { module: Module; activity: Activity } {
  for (const module of modulesOf(account)) {
    const activity = module.activities.find((one) => one.activityId === Number(activityId));
    if (activity) return { module, activity };
  }
  throw notFound('This activity');
}

export function percentageOf({ activities }: Module, account: Account): number {
  const { progress } = learnerOf(account);
  const done = activities.filter(({ activityId }) => progress.get(activityId)?.isCompleted).length;
  return activities.length ? Math.round((done / activities.length) * 100) : 0;
}

export function enrol(account: Account, { moduleId, skillId }: Module, type: number, batchId = 0): void {
  const learner = learnerOf(account);
  learner.enrolments.set(moduleId, { type, batchId, startedOn: new Date().toISOString() });
  if (!learner.skills.has(skillId)) learner.skills.set(skillId, { isSelfEnrolled: type === 2 });
}

export const missingPrerequisites = ({ prerequisites = [] }: Module, account: Account): Module[] =>
  modules.filter((one) => prerequisites.includes(one.moduleId) && percentageOf(one, account) < 100);

const coverOf = (motif: string, number: number) => `{origin}/assets/covers/${motif}-${number}.svg`;

export function skillRecord(skill: Skill, account: Account) {
  const { skillId, program, category, name, description, motif } = skill;
  const own = modules.filter((module) => module.skillId === skillId);
  const enrolment = learnerOf(account).skills.get(skillId);
  const programs = [...new Set(skills.map((one) => one.program))];
  const categories = [...new Set(skills.map((one) => one.category))];
  const completed = own.reduce((sum, module) => sum + percentageOf(module, account), 0);
  return {
    skillId,
    name,
    description,
    imageUrl: coverOf(motif, skillId),
    isSkill: false,
    programId: programs.indexOf(program) + 1,
    programName: program,
    programDescription: '',
    programCategoryId: categories.indexOf(category) + 1,
    programCategoryName: category,
    modulesCount: own.length,
    explorableModulesCount: own.length,
    learnersCount: 40 + skillId,
    skillMastersCount: 1,
    peersCount: 12,
    peersAheadCount: skillId % 5,
    completionPercentage: own.length ? Math.round(completed / own.length) : 0,
    competencyLevel: completed > 0 ? 1 : 0,
    competencyLevels: ['Beginner', 'Practitioner', 'Expert'].map((levelName, index) => ({
      level: index + 1,
      levelName,
    })),
    isSelfEnrolled: enrolment?.isSelfEnrolled ?? false,
    isAccessible: true,
    toAllowSelfAssessment: true,
    korvalSkillId: null,
    scores: {},
  };
}

export function moduleRecord(module: Module, account: Account) {
  const { moduleId, skillId, moduleType, session, dueInDays, provider, batches } = module;
  const learner = learnerOf(account);
  const enrolment = learner.enrolments.get(moduleId);
  const skill = skills.find((one) => one.skillId === skillId)!;
  const batch = batches?.find(({ batchId }) => batchId === enrolment?.batchId);
  const completionPercentage = percentageOf(module, account);
  const due = dueInDays === undefined ? '' : dayAt(dueInDays, 18);
  const next = module.activities.find(({ activityId }) => !learner.progress.get(activityId)?.isCompleted);
  const isComplete = completionPercentage === 100;
  return {
    moduleId,
    name: module.name,
    description: module.description,
    moduleType,
    moduleImageUrl: coverOf(module.motif, moduleId),
    moduleTypeImageUrl: null,
    // A live session stays a draft (1) until it has taken place; everything else is published (2).
    moduleState: session && session.startsIn >= 0 ? 1 : 2,
    publishDate: dayAt(session && session.startsIn < 0 ? session.startsIn : -module.publishedDaysAgo),
    moduleDueDate: due,
    completionDueDate: due,
    skillId,
    skillName: skill.name,
    allSkills: [{ skillId, skillName: skill.name }],
    skillUserDetails: [{ skillId, skillName: skill.name }],
    metaInformation: JSON.stringify({
      surveyId: null,
      isCertificateAvailable: moduleType === ModuleType.SELFPACED,
      selectedTheme: 0,
      maintainSequence: module.isSequence ?? false,
      isDueLockNeeded: false,
      isBuzzEnabled: true,
      ...(session && {
        moduleCourseType: 50_000,
        scheduledDate: dayAt(session.startsIn, 14),
        sessionDuration: session.minutes,
        sessionPresenterName: 'Sofia Marchetti',
        recordSession: true,
      }),
    }),
    audienceMeta: enrolment
      ? JSON.stringify({ batchId: enrolment.batchId, enrollmentType: enrolment.type })
      : '',
    participationLog: '',
    batchInfo: batch
      ? { batchId: batch.batchId, batchName: batch.name, batchStatus: 2, batchMetaData: JSON.stringify({}) }
      : null,
    preRequisiteModules: modules
      .filter((one) => module.prerequisites?.includes(one.moduleId))
      .map((one) => ({ moduleId: one.moduleId, moduleType: one.moduleType, name: one.name })),
    discoverabilityData: { moduleTags: [{ tagName: skill.category }], moduleAttributeValues: [] },
    isAccessible: true,
    isMandatory: dueInDays !== undefined,
    isEnrolledAlready: Boolean(enrolment),
    enrolledAlready: Boolean(enrolment),
    isInWaitlist: false,
    isEnrolledInSkill: learner.skills.has(skillId),
    isMappedUnderJourney: false,
    modulePrice: module.price ?? 0,
    versionNumber: 1,
    authorUserId: 0,
    moocPartnerId: provider?.partnerId ?? 0,
    moocModuleId: provider ? moduleId : 0,
    moocCourseProviderName: provider?.name ?? '',
    enrollmentUrl: provider?.url ?? '',
    completedLearnersCount: 20 + (moduleId % 37),
    activityCount: module.activities.length,
    completionPercentage,
    isComplete,
    startedOn: enrolment?.startedOn ?? null,
    completedOn: isComplete
      ? (learner.progress.get(module.activities[0].activityId)?.completionDate ?? null)
      : null,
    activityIdToTrigger: enrolment && !isComplete ? (next?.activityId ?? 0) : 0,
    peersCount: 12,
    peersAheadCount: moduleId % 7,
    moduleCompletionPoints: {},
  };
}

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
    metaInformation: activityType === ActivityType.QUIZ ? JSON.stringify(quizSettings) : '{}',
    documentFileExtension: activityType === ActivityType.DOCUMENT ? activity.extension : '',
    isMandatory: true,
    isCompleted,
    isInProgress: !isCompleted && lastAccessedDate !== null,
    lastAccessedDate,
    completionDate,
    mappingType: 0,
    mappingMetadata: JSON.stringify({ groupId: String(activityId), contentLanguage: 'en' }),
    isValid: true,
  };
}

export const quizSettings = {
  allowedDuration: 10,
  passCriteria: 60,
  reattemptsAllowed: -1,
  selectAllQuestions: true,
  shouldRevelExplanation: true,
  isRevealCorrectnessOfOption: true,
};
