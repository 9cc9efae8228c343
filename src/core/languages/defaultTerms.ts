import type { TermItem } from './termTable';

const words: Record<string, [singular: string, plural: string]> = {
  term_program: ['Program', 'Programs'],
  term_skill_short: ['Skill', 'Skills'],
  term_skill_full: ['Skill', 'Skills'],
  term_module: ['Module', 'Modules'],
  term_selfpaced_module: ['Self-Paced Module', 'Self-Paced Modules'],
  term_live_module: ['Live Class', 'Live Classes'],
  term_mooc_module: ['Online Course', 'Online Courses'],
  term_classroom_module: ['Classroom Module', 'Classroom Modules'],
  term_buzz: ['Riru', 'Riru'],
  term_skillmaster: ['Trainer', 'Trainers'],
  term_learner: ['Learner', 'Learners'],
  term_administrator: ['Administrator', 'Administrators'],
  term_survey: ['Survey', 'Surveys'],
  term_team: ['Team', 'Teams'],
  term_journey: ['Journey', 'Journeys'],
  term_artefact: ['Artifact', 'Artifacts'],
  term_ojt: ['On-the-Job Training', 'On-the-Job Trainings'],
  term_course: ['Course', 'Courses'],
  term_batch: ['Batch', 'Batches'],
  term_lesson: ['Lesson', 'Lessons'],
  term_topic: ['Topic', 'Topics'],
  term_teacher: ['Teacher', 'Teachers'],
  term_student: ['Student', 'Students'],
};

/** The terms of an organisation that has not chosen its own. */
export const defaultTerms = (): TermItem[] =>
  Object.entries(words).map(([itemIdentifier, [singularForm, pluralForm]]) => ({
    itemIdentifier,
    itemName: singularForm,
    singularForm,
    pluralForm,
  }));
