import type { ScaleLevel } from '../../models/getProficiencyLevel';

/** A skill from the learner's list of skills. */
export interface AssessedSkill {
  skillId?: number;
  /** The skill's id in the platform's own library. */
  korvalSkillId?: number | string | null;
  skillName?: string;
  proficiencyScaleCode?: string | null;
  proficiencyScaleLevels?: ScaleLevel[] | null;
  currentProficiencyLevel?: number | null;
  targetProficiencyLevel?: number | null;
}

export interface AnswerText {
  text: string;
  isCorrect?: boolean;
}

export interface AssessmentQuestion {
  id: string | number;
  /** The level that it tests: one above the learner's. */
  proficiency: number;
  questionText: { text: string };
  answerTexts: AnswerText[];
  /** Places in `answerTexts`, counted from 1, in the order chosen. */
  chosenAnswerIdsByLearner?: number[] | null;
}

export interface SessionRecord {
  id: string | number;
  firstQuestion?: AssessmentQuestion;
}

export interface JudgementRecord {
  wasPreviousAnswerCorrect?: boolean;
  /** Missing when the engine has no more questions. */
  nextQuestion?: AssessmentQuestion | null;
}

export interface MetricsRecord {
  proficiencyLevel: number;
  /** One entry for each level, from 0. */
  levelData?: unknown[];
}

export interface AssessmentOutcome {
  assessmentResult: { score: number; currentProficiency: number } | Record<string, never>;
}

/** Rejects when the outcome was not recorded. */
export type CompleteSkillAssessment = (
  result: AssessmentOutcome,
  onDone: () => void,
) => Promise<unknown> | undefined;
