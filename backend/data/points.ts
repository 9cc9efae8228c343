interface PointEvent {
  eventName: string;
  category: string;
  /** What earns the points, as the app numbers it: module, activity, post, user, item or journey. */
  entityType: number;
  points: number;
  description: string;
}

const event = (
  category: string,
  entityType: number,
  eventName: string,
  points: number,
  description: string,
): PointEvent => ({ category, entityType, eventName, points, description });

export const pointEvents: PointEvent[] = [
  event('modules', 1, 'onSelfPacedModuleCompleted', 60, 'Complete a {term_selfpaced_module_1}'),
  event('modules', 1, 'onearlySelfPacedModuleCompletion', 20, 'Complete it before its due date'),
  event('modules', 1, 'onClassroomModuleCompletion', 80, 'Attend a {term_classroom_module_1}'),
  event('live', 1, 'onAttendLiveClass', 40, 'Attend a {term_live_module_1}'),
  event('live', 1, 'liveClassParticipationPercentage', 75, 'The part of it that you have to be there for'),
  event('activities', 2, 'onQuizActivityPassCompleted', 25, 'Pass a quiz'),
  event('activities', 2, 'onQuizActivityFailCompleted', 0, 'Take a quiz without passing'),
  event('activities', 2, 'onVideoActivityCompleted', 10, 'Watch a video to its end'),
  event('activities', 2, 'onDocumentActivityCompleted', 10, 'Read a document to its end'),
  event('together', 3, 'onBuzzPostCreated', 5, 'Post something that others can learn from'),
  event('together', 3, 'onBuzzPostCommentCreated', 2, 'Answer somebody’s post'),
  event('together', 5, 'onArtifactArticleCompleted', 8, 'Read an article'),
  event('together', 6, 'onJourneyCompleted', 300, 'Finish a {term_journey_1}'),
  event('together', 4, 'onUserLogin', 1, 'Come back on another day'),
];

const translations: Record<string, Record<string, string>> = {
  fr: {
    onSelfPacedModuleCompleted: '{term_selfpaced_module_1} terminé',
    onearlySelfPacedModuleCompletion: 'Terminé avant l’échéance',
    onClassroomModuleCompletion: 'Participation à une {term_classroom_module_1}',
    onAttendLiveClass: 'Participation à une {term_live_module_1}',
    liveClassParticipationPercentage: 'Part de la session à suivre pour cela',
    onQuizActivityPassCompleted: 'Quiz réussi',
    onQuizActivityFailCompleted: 'Quiz passé sans le réussir',
    onVideoActivityCompleted: 'Vidéo regardée jusqu’au bout',
    onDocumentActivityCompleted: 'Document lu jusqu’au bout',
    onBuzzPostCreated: 'Publication dont les autres peuvent apprendre',
    onBuzzPostCommentCreated: 'Réponse à une publication',
    onArtifactArticleCompleted: 'Article lu',
    onJourneyCompleted: '{term_journey_1} terminé',
    onUserLogin: 'Retour un autre jour',
  },
  ar: {
    onSelfPacedModuleCompleted: 'إكمال {term_selfpaced_module_1}',
    onearlySelfPacedModuleCompletion: 'إكمالها قبل موعد الاستحقاق',
    onClassroomModuleCompletion: 'حضور {term_classroom_module_1}',
    onAttendLiveClass: 'حضور {term_live_module_1}',
    liveClassParticipationPercentage: 'الجزء الذي يجب حضوره منها',
    onQuizActivityPassCompleted: 'اجتياز اختبار',
    onQuizActivityFailCompleted: 'إجراء اختبار دون اجتيازه',
    onVideoActivityCompleted: 'مشاهدة فيديو حتى نهايته',
    onDocumentActivityCompleted: 'قراءة مستند حتى نهايته',
    onBuzzPostCreated: 'مشاركة ما يتعلّم منه الآخرون',
    onBuzzPostCommentCreated: 'الرد على منشور',
    onArtifactArticleCompleted: 'قراءة مقال',
    onJourneyCompleted: 'إكمال {term_journey_1}',
    onUserLogin: 'العودة في يوم آخر',
  },
};

/** The event's description in a person's language. */
export const descriptionOf = ({ eventName, description }: PointEvent, language: string) =>
  translations[language]?.[eventName] ?? description;
