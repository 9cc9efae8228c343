import { type Account, accounts } from './data/accounts.ts';
import { type Activity, ActivityType, untranslated } from './data/activities.ts';
import { moduleById, modules, startingProgress } from './data/catalogue.ts';
import { type ContentItem, contentItems } from './data/contentItems.ts';
import { isInCrew } from './data/crew.ts';
import type { Batch, Module } from './data/module.ts';
import { type Skill, skills } from './data/skills.ts';
import { earlierAnswers, scoreOfAnswers } from './quizScores.ts';
import { notFound } from './router.ts';
import { seeded } from './seeded.ts';

interface Progress {
  isCompleted: boolean;
  minutes: number;
  /** Usage data that the player of an activity saved, one JSON text for each visit. */
  usage: string[];
  lastAccessedDate: string | null;
  completionDate: string | null;
  /** Result of a submitted quiz, in per cent. */
  score: number | null;
}

interface Enrolment {
  /** 1: enrolled by somebody else, 2: by the learner. */
  type: number;
  batchId: number;
  enrolledOn: string;
  /** What the learner paid for it. */
  cost: number;
  /** Progress in per cent of modules without activities: outside courses, live sessions, classrooms. */
  share?: number;
  /** Whether the learner has joined the live session. */
  hasJoined?: boolean;
  isWaiting?: boolean;
}

interface Learner {
  /** `isOld`: the learner had the skill before the server started, so they may have a level in it already. */
  skills: Map<number, { isSelfEnrolled: boolean; isOld?: boolean }>;
  enrolments: Map<number, Enrolment>;
  progress: Map<number, Progress>;
  /** Progress in per cent, by id of the content item. */
  items: Map<string, number>;
}

const DAY = 86_400_000;

/** The day `daysFromNow` days from today, at `hour` o'clock, as an ISO date. */
export function dayAt(daysFromNow: number, hour = 9): string {
  const date = new Date();
  // Not by adding 24 hours for each day: when the clocks change, a day is longer or shorter.
  date.setDate(date.getDate() + daysFromNow);
  date.setHours(hour, 0, 0, 0);
  return date.toISOString();
}

const newProgress = (): Progress => ({
  isCompleted: false,
  minutes: 0,
  usage: [],
  lastAccessedDate: null,
  completionDate: null,
  score: null,
});

/** An afternoon between the first day and today. */
function afternoonAfter(firstDay: string): string {
  const days = (Date.now() - Date.parse(firstDay)) / DAY;
  return dayAt(-Math.max(1, Math.floor(days / 3)), 15);
}

function start(
  { learner, userId }: { learner: Learner; userId: number },
  module: Module,
  done: number,
  { type = 1, enrolledOn = dayAt(-10), ...more }: Partial<Enrolment> = {},
) {
  const cost = type === 2 ? (module.price ?? 0) : 0;
  learner.skills.set(module.skillId, { isSelfEnrolled: false, isOld: true });
  learner.enrolments.set(module.moduleId, { type, batchId: 0, enrolledOn, cost, ...more });
  for (const activity of module.activities.slice(0, done)) {
    const when = afternoonAfter(enrolledOn);
    learner.progress.set(activity.activityId, {
      isCompleted: true,
      minutes: 6,
      usage: [],
      lastAccessedDate: when,
      completionDate: when,
      score:
        activity.activityType === ActivityType.QUIZ
          ? scoreOfAnswers(activity, earlierAnswers(activity, userId))
          : null,
    });
  }
}

/** How many of their skills' courses these people have begun, in per cent; everybody else starts with few or none. */
const readers: Record<string, number> = {
  mila: 85,
  jonas: 45,
  sofia: 40,
  kofi: 30,
  ingrid: 85,
  wei: 40,
  freya: 70,
  lars: 60,
  timo: 40,
  camille: 85,
};

/** A number from 0 to 99 that looks random and is the same at every start. */
export function mix(...numbers: number[]): number {
  const mixed = numbers.reduce((value, number) => Math.imul(value ^ number, 0x9e3779b1) ^ (value >>> 15), 7);
  return (mixed >>> 8) % 100;
}

/** Enrols the learner in further courses, some of them just begun, others completed. */
function addCourses(learner: Learner, account: Account) {
  const { userId, userName } = account;
  const isReader = isInCrew(userName) && userId % 10 !== 3;
  const share = readers[userName] ?? (isReader ? 25 + mix(userId) / 2 : 0);
  for (const module of modulesOf(account)) {
    const { moduleId, skillId, batches } = module;
    const activities = untranslated(module.activities);
    const turn = mix(userId, moduleId);
    const isKnown = learner.skills.has(skillId) || mix(userId, skillId) < 60;
    const isGuarded = module.needsApproval || module.isLockedInJourney || module.isSampler || module.isNew;
    if (!isKnown || isGuarded || learner.enrolments.has(moduleId) || turn >= share) continue;
    const isMastered = mix(userId, skillId, 2) < 20;
    const done = isMastered ? activities.length : turn % (activities.length + 1);
    // Some enrolments that nobody has begun are from today: otherwise, reports on the current quarter would
    // be empty in its first days.
    const isFromToday = done === 0 && activities.length > 0 && mix(userId, moduleId, 2) < 40;
    start({ learner, userId }, module, done, {
      type: 1 + (turn % 2),
      batchId: batches?.[turn % batches.length].batchId ?? 0,
      enrolledOn: isFromToday ? dayAt(0, 0) : dayAt(-turn - 1),
      share: isMastered ? 100 : [0, 35, 64, 85, 100][turn % 5],
      isWaiting: turn % 5 === 3,
    });
  }
  if (share === 0) return;
  for (const [index, { id }] of itemsOf(account).entries()) {
    if ((index + userId) % 3 === 0) learner.items.set(id, [20, 65, 100, 40][index % 4]);
  }
}

function startingLearner(account: Account): Learner {
  const learner: Learner = {
    skills: new Map(),
    enrolments: new Map(),
    progress: new Map(),
    items: new Map(),
  };
  for (const [id, done] of Object.entries(startingProgress[account.userName] ?? {})) {
    const module = moduleById(Number(id))!;
    start({ learner, userId: account.userId }, module, done, { batchId: module.batches?.[0].batchId ?? 0 });
  }
  addCourses(learner, account);
  return learner;
}

const learners = seeded(
  () => new Map(accounts.now.map((account) => [account.userId, startingLearner(account)])),
);

export function learnerOf(account: Account): Learner {
  const learner = learners.now.get(account.userId) ?? startingLearner(account);
  learners.now.set(account.userId, learner);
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

function allModulesOf(account: Account): Module[] {
  const ids = new Set(skillsOf(account).map(({ skillId }) => skillId));
  return modules.filter(({ skillId }) => ids.has(skillId));
}

export const modulesOf = (account: Account): Module[] =>
  allModulesOf(account).filter(({ versionOf }) => versionOf === undefined);

export const inSkill = (account: Account, skillId: number): Module[] =>
  modulesOf(account).filter((module) => module.skillId === skillId || module.otherSkills?.includes(skillId));

/** The modules of a skill in which somebody is enrolled. */
export const ownInSkill = (account: Account, skillId: number): Module[] =>
  inSkill(account, skillId).filter(({ moduleId }) => learnerOf(account).enrolments.has(moduleId));

export function itemsOf(account: Account): ContentItem[] {
  const ids = new Set(skillsOf(account).map(({ skillId }) => skillId));
  return contentItems.filter(({ skillIds }) => skillIds.some((skillId) => ids.has(skillId)));
}

export function findModule(moduleId: unknown, account: Account): Module {
  const found = allModulesOf(account).find((one) => one.moduleId === Number(moduleId));
  if (!found) throw notFound('This module');
  return found;
}

export function findActivity(activityId: unknown, account: Account): { module: Module; activity: Activity } {
  for (const module of allModulesOf(account)) {
    const activity = module.activities.find((one) => one.activityId === Number(activityId));
    if (activity) return { module, activity };
  }
  throw notFound('This activity');
}

/** A module in all its versions, the newest first. */
export function versionsOf({ moduleId, versionOf = moduleId }: Module): Module[] {
  return modules.filter((one) => one.moduleId === versionOf || one.versionOf === versionOf);
}

export const isOver = ({ startsIn, days }: Batch) => startsIn !== undefined && startsIn + days <= 0;

/** Progress in modules without activities: outside courses, live sessions and classrooms. */
function shareOf({ moduleId, session, batches }: Module, { enrolments }: Learner): number {
  const enrolment = enrolments.get(moduleId);
  if (!enrolment || (session && session.startsIn >= 0)) return 0;
  const batch = batches?.find(({ batchId }) => batchId === enrolment.batchId);
  return batches && !(batch && isOver(batch)) ? 0 : (enrolment.share ?? 0);
}

export function percentageOf(module: Module, account: Account): number {
  const { activities } = module;
  const learner = learnerOf(account);
  if (!activities.length) return shareOf(module, learner);
  // An activity can exist in several languages: one of them completed is enough.
  const groupOf = ({ activityId, variantOf = activityId }: Activity) => variantOf;
  const done = activities.filter(({ activityId }) => learner.progress.get(activityId)?.isCompleted);
  const share = new Set(done.map(groupOf)).size / new Set(activities.map(groupOf)).size;
  return Math.round(share * 100);
}

/** When somebody completed the whole module; null until then. */
export function completedOn(module: Module, account: Account): string | null {
  if (percentageOf(module, account) < 100) return null;
  const { enrolments, progress } = learnerOf(account);
  const { enrolledOn = null, batchId } = enrolments.get(module.moduleId) ?? {};
  const batch = module.batches?.find((one) => one.batchId === batchId);
  const lastDay = module.session?.startsIn ?? (batch && (batch.startsIn ?? 0) + batch.days - 1);
  const dates = module.activities.map(({ activityId }) => progress.get(activityId)?.completionDate);
  if (!module.activities.length) {
    dates.push(lastDay === undefined ? enrolledOn && afternoonAfter(enrolledOn) : dayAt(lastDay, 17));
  }
  return (
    [enrolledOn, ...dates]
      .filter((date) => typeof date === 'string')
      .sort()
      .at(-1) ?? null
  );
}

/** When somebody began the module; null until then. */
export function startedOn(module: Module, account: Account): string | null {
  const { enrolments, progress } = learnerOf(account);
  const { moduleId, activities } = module;
  if (!activities.length) {
    return percentageOf(module, account) > 0 ? (enrolments.get(moduleId)?.enrolledOn ?? null) : null;
  }
  const dates = activities.flatMap(({ activityId }) => progress.get(activityId)?.lastAccessedDate ?? []);
  return dates.sort()[0] ?? null;
}

/** When somebody last opened an activity of the module; "" for never. */
export function lastOpenedOn({ activities }: Module, account: Account): string {
  const { progress } = learnerOf(account);
  const dates = activities.map(({ activityId }) => progress.get(activityId)?.lastAccessedDate ?? '');
  return dates.sort().at(-1) ?? '';
}

export function enrol(
  account: Account,
  { moduleId, skillId }: Module,
  type: number,
  { batchId = 0, price = 0 } = {},
): void {
  const learner = learnerOf(account);
  // Changing to another batch of the same module costs nothing more.
  const { cost = price } = learner.enrolments.get(moduleId) ?? {};
  learner.enrolments.set(moduleId, { type, batchId, enrolledOn: new Date().toISOString(), cost });
  if (!learner.skills.has(skillId)) learner.skills.set(skillId, { isSelfEnrolled: type === 2 });
}

export const missingPrerequisites = ({ prerequisites = [] }: Module, account: Account): Module[] =>
  modules.filter((one) => prerequisites.includes(one.moduleId) && percentageOf(one, account) < 100);
