type Word = [singular: string, plural: string];
type Words = Record<string, Word>;

const english: Words = {
  term_program: ['Program', 'Programs'],
  term_skill_short: ['Skill', 'Skills'],
  term_skill_full: ['Skill', 'Skills'],
  term_module: ['Module', 'Modules'],
  term_selfpaced_module: ['Self-paced module', 'Self-paced modules'],
  term_live_module: ['Live session', 'Live sessions'],
  term_mooc_module: ['Online course', 'Online courses'],
  term_classroom_module: ['Classroom training', 'Classroom trainings'],
  term_buzz: ['Buzz', 'Buzz'],
  term_skillmaster: ['Trainer', 'Trainers'],
  term_learner: ['Learner', 'Learners'],
  term_administrator: ['Administrator', 'Administrators'],
  term_survey: ['Survey', 'Surveys'],
  term_team: ['Team', 'Teams'],
  term_journey: ['Journey', 'Journeys'],
  term_artefact: ['Article', 'Articles'],
  term_ojt: ['On-the-job training', 'On-the-job trainings'],
  term_course: ['Course', 'Courses'],
  term_batch: ['Group', 'Groups'],
  term_lesson: ['Lesson', 'Lessons'],
  term_topic: ['Topic', 'Topics'],
  term_teacher: ['Teacher', 'Teachers'],
  term_student: ['Student', 'Students'],
};

const french: Words = {
  term_program: ['Programme', 'Programmes'],
  term_skill_short: ['Compétence', 'Compétences'],
  term_skill_full: ['Compétence', 'Compétences'],
  term_module: ['Module', 'Modules'],
  term_selfpaced_module: ['Module en autonomie', 'Modules en autonomie'],
  term_live_module: ['Session en direct', 'Sessions en direct'],
  term_mooc_module: ['Cours en ligne', 'Cours en ligne'],
  term_classroom_module: ['Formation en salle', 'Formations en salle'],
  term_buzz: ['Buzz', 'Buzz'],
  term_skillmaster: ['Formateur', 'Formateurs'],
  term_learner: ['Apprenant', 'Apprenants'],
  term_administrator: ['Administrateur', 'Administrateurs'],
  term_survey: ['Enquête', 'Enquêtes'],
  term_team: ['Équipe', 'Équipes'],
  term_journey: ['Parcours', 'Parcours'],
  term_artefact: ['Article', 'Articles'],
  term_ojt: ['Formation sur le poste', 'Formations sur le poste'],
  term_course: ['Cours', 'Cours'],
  term_batch: ['Groupe', 'Groupes'],
  term_lesson: ['Leçon', 'Leçons'],
  term_topic: ['Sujet', 'Sujets'],
  term_teacher: ['Enseignant', 'Enseignants'],
  term_student: ['Élève', 'Élèves'],
};

const arabic: Words = {
  term_program: ['برنامج', 'برامج'],
  term_skill_short: ['مهارة', 'مهارات'],
  term_skill_full: ['مهارة', 'مهارات'],
  term_module: ['وحدة', 'وحدات'],
  term_selfpaced_module: ['وحدة ذاتية', 'وحدات ذاتية'],
  term_live_module: ['جلسة مباشرة', 'جلسات مباشرة'],
  term_mooc_module: ['دورة عبر الإنترنت', 'دورات عبر الإنترنت'],
  term_classroom_module: ['تدريب حضوري', 'تدريبات حضورية'],
  term_buzz: ['منشور', 'منشورات'],
  term_skillmaster: ['مدرّب', 'مدرّبون'],
  term_learner: ['متعلّم', 'متعلّمون'],
  term_administrator: ['مسؤول', 'مسؤولون'],
  term_survey: ['استبيان', 'استبيانات'],
  term_team: ['فريق', 'فرق'],
  term_journey: ['مسار', 'مسارات'],
  term_artefact: ['مقال', 'مقالات'],
  term_ojt: ['تدريب أثناء العمل', 'تدريبات أثناء العمل'],
  term_course: ['دورة', 'دورات'],
  term_batch: ['مجموعة', 'مجموعات'],
  term_lesson: ['درس', 'دروس'],
  term_topic: ['موضوع', 'مواضيع'],
  term_teacher: ['معلّم', 'معلّمون'],
  term_student: ['طالب', 'طلاب'],
};

const ownWords: Record<string, Words> = {
  AuroraHotels: { term_module: ['Course', 'Courses'], term_skill_short: ['Competency', 'Competencies'] },
  Lindenhof: { term_module: ['Lesson', 'Lessons'] },
};

const items = (words: Words) =>
  Object.entries(words).map(([itemIdentifier, [singularForm, pluralForm]]) => ({
    itemIdentifier,
    itemName: english[itemIdentifier][0],
    singularForm,
    pluralForm,
  }));

/** The words that an organisation uses for the platform's things, by language. */
export const terminologyOf = (dbPointer: string) => ({
  en: items({ ...english, ...ownWords[dbPointer] }),
  fr: items(french),
  ar: items(arabic),
});
