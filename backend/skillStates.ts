import type { Account } from './data/accounts.ts';
import type { Skill } from './data/skills.ts';
import { learnerOf, skillsOf } from './learning.ts';
import { seeded } from './seeded.ts';

export const competencyLevels = [
  ['Novice', 'Knows the words and works under guidance.'],
  ['Emerging', 'Does the everyday tasks and asks when something is new.'],
  ['Intermediate', 'Works alone and sees what may go wrong.'],
  ['Advanced', 'Solves the hard cases and helps others with theirs.'],
  ['Expert', 'Sets the way that others follow.'],
].map(([levelName, levelDescription], index) => ({ level: index + 1, levelName, levelDescription }));

/** A score goes up to 100, and each level has its part of it. */
const POINTS_A_LEVEL = 100 / competencyLevels.length;

export const levelOfScore = (score: number) =>
  Math.min(Math.max(Math.ceil(score / POINTS_A_LEVEL), 1), competencyLevels.length);

/** Who assesses a skill, as the app numbers them. */
export const Provider = {
  HACKEREARTH: 5,
  EVALUATION: 3,
  ADAPTIVE: 4,
  SELF_RATING: 8,
} as const;

export const providerOf = (skillId: number): number =>
  [Provider.SELF_RATING, Provider.ADAPTIVE, Provider.EVALUATION, Provider.SELF_RATING, Provider.HACKEREARTH][
    skillId % 5
  ];

/** How one learner stands in one skill. */
interface SkillState {
  /** Null until the first assessment. */
  level: number | null;
  startLevel: number | null;
  target: number;
  /** 0 after an assessment whose score is still being calculated. */
  score: number;
  isPinned: boolean;
  /** Minutes of learning since the last assessment; `targetMinutes` are needed for the next level. */
  minutes: number;
  targetMinutes: number;
  /** The assessment under way. */
  assessmentId: number | null;
}

const states = seeded(() => new Map<string, SkillState>());

export function skillStateOf(person: Account, skillId: number): SkillState {
  const { userId } = person;
  const key = `${userId} ${skillId}`;
  const turn = learnerOf(person).skills.get(skillId)?.isOld ? (userId * 3 + skillId * 7) % 11 : 0;
  const level = turn < 3 ? null : 1 + (turn % 4);
  const state = states.now.get(key) ?? {
    level,
    startLevel: level,
    target: Math.min((level ?? 1) + 1, competencyLevels.length),
    score: ((level ?? 1) - 1) * POINTS_A_LEVEL + 7 + ((skillId * 7) % 13),
    isPinned: turn === 5,
    minutes: turn * 12,
    targetMinutes: 120,
    assessmentId: null,
  };
  states.now.set(key, state);
  return state;
}

/** Sets the level from an assessment, a manager or the learner. Minutes for the next one restart at 0. */
export function setLevel(person: Account, skillId: number, level: number): void {
  Object.assign(skillStateOf(person, skillId), { level, startLevel: level, minutes: 0 });
}

/** The learner's score in a skill, within the range of their level; 0 until the first assessment. */
export function scoreOf(me: Account, skillId: number): number {
  const { level, score } = skillStateOf(me, skillId);
  if (level === null || score === 0) return 0;
  return Math.min(Math.max(score, (level - 1) * POINTS_A_LEVEL + 1), level * POINTS_A_LEVEL);
}

/** Further scores that the app shows beside a skill's own; here they are made up from it. */
export function partScoresOf(me: Account, skillId: number) {
  const score = scoreOf(me, skillId);
  return {
    degree360: Math.max(score - 6, 0),
    learningAgility: score && Math.min(score + 9, 100),
  };
}

export const CareerStatus = { DEFAULT: 0, REQUESTED: 1, APPROVED: 2, REJECTED: 3, COMPLETED: 4 } as const;

const careers = seeded(() => new Map<number, ReturnType<typeof firstCareer>>());

/** The average score of all skills that the learner has. */
function roleScoreOf(me: Account): number {
  const scores = ownSkillsOf(me).map(({ skillId }) => scoreOf(me, skillId));
  return Math.round((scores.reduce((sum, score) => sum + score, 0) * 10) / (scores.length || 1)) / 10;
}

const firstCareer = (me: Account) => ({
  role: me.jobTitle,
  get roleScore() {
    return roleScoreOf(me);
  },
  isCareerProgressionAvailable: true,
  careerProgressionStatus: ((me.userId + 4) % 5) as number,
  isMappingAvailable: true,
});

/** The learner's role, and how far their request for the next one has got. */
export function careerOf(me: Account) {
  const career = careers.now.get(me.userId) ?? firstCareer(me);
  careers.now.set(me.userId, career);
  return career;
}

export const ownSkillsOf = (me: Account): Skill[] =>
  skillsOf(me).filter(({ skillId }) => learnerOf(me).skills.has(skillId));

export function skillProgressOf(me: Account, skillId: number) {
  const { level, startLevel, minutes, targetMinutes } = skillStateOf(me, skillId);
  return {
    skillId,
    currentProficiencyLevel: level,
    initialProficiencyLevel: startLevel,
    progressPercentage: Math.min(100, Math.round((minutes / targetMinutes) * 100)),
    completedLearningMinutes: minutes,
    targetLearningMinutes: targetMinutes,
  };
}
