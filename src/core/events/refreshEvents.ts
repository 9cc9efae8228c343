import { AppEvents } from './AppEvents';
import type { EventName, Events, PlainEventName } from './events';

type EventWithData<Name extends EventName = EventName> = {
  [One in Name]: readonly [One, ...data: Events[One]];
}[Name];
/** A name, or a name with what the listeners get. */
type RefreshEvent = PlainEventName | EventWithData;

// The list comes first: it empties the cache from which others read the skills.
const skills = ['refreshSkillList', 'refreshSkillInfo', 'refreshSkillData'] as const;
const journeys = ['refreshStandardJourney', 'refreshAdaptiveJourney'] as const;

/** All that shows which skills and modules the learner has. */
const learning = [
  ...skills,
  ...journeys,
  'refreshTodo',
  'refreshCustomModules',
  'refreshContentCollection',
  'refreshLearningProgressWidget',
] as const;

/** All that shows how far the learner is with them, certificates included. */
const progress = [
  ...learning,
  'updateSkillProgress',
  'refreshCompletedModules',
  'refreshClassroomActivities',
] as const;

/** What happens, and all that shows it. A new list joins every row that changes it. */
export const refreshEvents = {
  enrolled: learning,
  enrolledInClassroom: [...learning, 'refreshSearchResults'],
  changedBatch: [
    ...learning,
    'refreshSearchResults',
    'refreshClassroomBatches',
    ['refreshModuleDetailsView', true],
  ],
  /** Of a class, by others than the learner. */
  changedSeats: ['refreshClassroomBatches'],
  leftModule: [...progress, 'refreshSearchResult', ['refreshModuleDetailsView', true, true]],
  /** Somebody else took it away. */
  lostModule: learning,
  markedAttendance: [...progress, ['refreshModuleDetailsView', true, true]],

  savedProgress: [
    'refreshSkillInfo',
    'refreshContentCollection',
    'refreshCoaching',
    'refreshModuleActivitiesTabView',
  ],
  queuedProgress: ['refreshModuleActivitiesTabView'],
  movedOnInJourney: journeys,
  /** To an app that was left open: nothing that is being written hears of it. */
  cameBackAfterLong: [...progress, 'refreshFeed', 'refreshOutdated'],
  completedActivity: ['onActivityConsumed', ...progress, 'refreshCoaching', 'refreshModuleActivitiesTabView'],
  closedModule: progress,
  sentOfflineWork: [...progress, 'refreshCoaching', 'refreshModuleActivitiesTabView'],

  openedContentItem: [...journeys, 'refreshContentCollection'],
  leftContentItem: [...journeys, 'refreshSkillData', 'refreshContentCollection'],
  completedContentItem: progress,

  changedSkills: learning,
  ratedSkills: [
    ...skills,
    'refreshAssessmentMetric',
    'refreshPendingAssessment',
    'refreshLearningProgressWidget',
  ],
  leftRecommendations: ['refreshSkillData'],
  /** These change what the whole dashboard is about: it starts anew. */
  addedSkills: ['refreshDashboardView', ...learning],
  acceptedCoaching: ['refreshDashboardView', ...learning],
  changedRole: ['refreshDashboardView', ...learning],

  /** From the list of those to join, which marks it itself. */
  joinedJourney: learning,
  changedJourneys: [...learning, 'refreshSelfEnrollableJourneys'],
  answeredEvaluation: [
    ...journeys,
    'peopleEvaluation:refresh',
    'standaloneSurvey:refresh',
    'completedStandaloneSurvey:refresh',
  ],
  /** A list that was opened for them has found none. */
  tookAllSurveys: ['standaloneSurvey:refresh'],
  leftEvaluation: ['peopleEvaluation:refresh'],
  gradedAssessment: [
    ['evaluations:refreshAssessmentsTabView', { value: true }],
    ['evaluations:refreshAssessments', { value: true }],
    ['evaluations:refreshAssessmentScoresheet', { value: true }],
  ],
  /** For an enrolment: one has been raised or answered. */
  changedRequests: ['peopleEvaluation:refresh'],
  ratedModule: ['creatorsEconomy:refresh'],
  addedCertificate: ['refreshCompletedModules', 'refreshLearningProgressWidget'],

  savedPost: ['refreshFeed'],
  publishedPost: ['feed:published', 'refreshFeed', 'refreshLearningProgressWidget'],
  deletedPost: ['refreshFeed', 'refreshLearningProgressWidget'],
  changedTeams: ['teams:changed', 'refreshLearningProgressWidget'],
  coached: ['userCoached', 'myReportees:refresh'],
  leftTraining: ['refreshOjtList'],
  endedTraining: ['peopleEvaluation:refresh', 'refreshOjtList'],
} as const satisfies Record<string, readonly RefreshEvent[]>;

function tell<Name extends EventName>([name, ...data]: EventWithData<Name>) {
  AppEvents.fire(name, ...data);
}

/** Tells what happened; the table knows whom it concerns. */
export function fireRefreshEvents(change: keyof typeof refreshEvents) {
  for (const event of refreshEvents[change] as readonly RefreshEvent[]) {
    if (typeof event === 'string') AppEvents.fire(event);
    else tell(event);
  }
}
