import { AppEvents } from './AppEvents';
import type { EventName, Events, PlainEventName } from './events';

type EventWithData<Name extends EventName = EventName> = {
  [One in Name]: readonly [One, ...data: Events[One]];
}[Name];
/** An event's name, or the name with the data for its listeners. */
type RefreshEvent = PlainEventName | EventWithData;

// "refreshSkillList" comes first: its listener empties the cache from which the others read the skills.
const skills = ['refreshSkillList', 'refreshSkillInfo', 'refreshSkillData'] as const;
const journeys = ['refreshStandardJourney', 'refreshAdaptiveJourney'] as const;

/** The events of everything that shows which skills and modules the learner has. */
const learning = [
  ...skills,
  ...journeys,
  'refreshTodo',
  'refreshCustomModules',
  'refreshContentCollection',
  'refreshLearningProgressWidget',
] as const;

/** The events of `learning`, and of everything that shows the learner's progress and certificates. */
const progress = [
  ...learning,
  'updateSkillProgress',
  'refreshCompletedModules',
  'refreshClassroomActivities',
] as const;

/** What can happen, and the events of all that shows it. A new list adds its event to the rows it needs. */
export const refreshEvents = {
  /** The module may have brought along a new skill, which is to be assessed. */
  enrolled: [...learning, 'updateSkillProgress', 'refreshAssessmentMetric'],
  enrolledInClassroom: [
    ...learning,
    'updateSkillProgress',
    'refreshAssessmentMetric',
    'refreshSearchResults',
  ],
  changedBatch: [
    ...learning,
    'updateSkillProgress',
    'refreshSearchResults',
    'refreshClassroomBatches',
    'refreshClassroomActivities',
    ['refreshModuleDetailsView', true],
  ],
  /**
   * A notification came about a class. Leaves out the search results: some lists would go back to their top
   * while people look at one of the results.
   */
  announcedBatch: [
    ...learning,
    'updateSkillProgress',
    'refreshClassroomBatches',
    'refreshClassroomActivities',
    ['refreshModuleDetailsView', true],
  ],
  /** Others may have joined or left a module or class. The user's own enrolment stays as it was. */
  changedSeats: ['refreshClassroomBatches', 'refreshLearners'],
  leftModule: [...progress, 'refreshSearchResult', ['refreshModuleDetailsView', true, true]],
  /** The learner is no longer enrolled: somebody else ended it, or they left and only the reply got lost. */
  lostModule: [
    ...learning,
    'updateSkillProgress',
    'refreshClassroomActivities',
    ['refreshModuleDetailsView', true],
  ],
  /** A page has found that what it should show was deleted or withdrawn. The page itself must not reload. */
  foundGone: [...learning, 'updateSkillProgress', 'refreshSelfEnrollableJourneys', 'teams:changed'],
  markedAttendance: [...progress, ['refreshModuleDetailsView', true, true]],
  /** Leaves out the statistics: a whole class would load them in the same minute. */
  announcedLiveClass: ['refreshTodo', 'refreshCustomModules', ...journeys, 'refreshSkillInfo'],

  savedProgress: [
    'refreshSkillInfo',
    'refreshContentCollection',
    'refreshCoaching',
    'refreshModuleActivitiesTabView',
  ],
  queuedProgress: ['refreshModuleActivitiesTabView'],
  movedOnInJourney: journeys,
  /** The app comes back after a long absence. No form listens to these events, so half-written texts stay. */
  cameBackAfterLong: [
    ...progress,
    'refreshAssessmentMetric',
    'feed:announced',
    'refreshOutdated',
    'refreshModuleActivitiesTabView',
    'refreshClassroomBatches',
    'refreshLearners',
    'refreshPendingAssessment',
    ['refreshModuleDetailsView', true],
  ],
  completedActivity: ['onActivityConsumed', ...progress, 'refreshCoaching', 'refreshModuleActivitiesTabView'],
  closedModule: progress,
  /** An open module listens for "launchedActivity:left", and loads its list of activities again. */
  gradedAssignment: [...progress, 'refreshModuleActivitiesTabView', 'launchedActivity:left'],
  sentOfflineWork: [...progress, 'refreshCoaching', 'refreshModuleActivitiesTabView'],

  openedContentItem: [...journeys, 'refreshContentCollection'],
  leftContentItem: [...journeys, 'refreshSkillData', 'refreshContentCollection'],
  completedContentItem: progress,

  changedSkills: [...learning, 'refreshAssessmentMetric'],
  ratedSkills: [
    ...skills,
    'refreshAssessmentMetric',
    'refreshPendingAssessment',
    'refreshLearningProgressWidget',
  ],
  leftRecommendations: ['refreshSkillData'],
  /** Added skills, accepted coaching and a new role change the whole dashboard, so it reloads completely. */
  addedSkills: ['refreshDashboardView', ...learning],
  acceptedCoaching: ['refreshDashboardView', ...learning],
  changedRole: ['refreshDashboardView', ...learning],

  /** The list of self-enrollable journeys marks the journey by itself, and need not reload. */
  joinedJourney: learning,
  changedJourneys: [...learning, 'refreshSelfEnrollableJourneys'],
  answeredEvaluation: [
    ...journeys,
    'peopleEvaluation:refresh',
    'standaloneSurvey:refresh',
    'completedStandaloneSurvey:refresh',
  ],
  /** Lists name the survey of a class until it is answered, and the certificate waits for it. */
  answeredClassSurvey: ['refreshTodo', 'refreshCustomModules', 'refreshSkillInfo', 'refreshCompletedModules'],
  /** The learner opened the pending surveys, and none were left: other places may still show some. */
  tookAllSurveys: ['standaloneSurvey:refresh'],
  leftEvaluation: ['peopleEvaluation:refresh'],
  gradedAssessment: [
    ['evaluations:refreshAssessmentsTabView', { value: true }],
    ['evaluations:refreshAssessments', { value: true }],
    ['evaluations:refreshAssessmentScoresheet', { value: true }],
  ],
  /** A request for an enrolment was sent or answered. */
  changedRequests: ['peopleEvaluation:refresh'],
  ratedModule: ['creatorsEconomy:refresh'],
  addedCertificate: ['refreshCompletedModules', 'refreshLearningProgressWidget'],

  savedPost: ['refreshFeed'],
  /** A notification came about a post or comment. People who have scrolled down in the feed stay there. */
  announcedPost: ['feed:announced'],
  publishedPost: ['feed:published', 'refreshFeed', 'refreshLearningProgressWidget'],
  deletedPost: ['refreshFeed', 'refreshLearningProgressWidget'],
  changedTeams: ['teams:changed', 'refreshLearningProgressWidget'],
  /** The user has joined or left a team by pressing a button: the feed now has other posts. */
  joinedOrLeftTeam: ['refreshFeed'],
  /** The user was invited to a team, let in or refused. */
  answeredByTeam: ['teams:changed', 'refreshLearningProgressWidget', 'teams:answered'],
  coached: ['userCoached', 'myReportees:refresh'],
  changedReportees: ['myReportees:refresh'],
  leftTraining: ['refreshOjtList'],
  endedTraining: ['peopleEvaluation:refresh', 'refreshOjtList'],
} as const satisfies Record<string, readonly RefreshEvent[]>;

function notify<Name extends EventName>([name, ...data]: EventWithData<Name>) {
  AppEvents.fire(name, ...data);
}

export type Change = keyof typeof refreshEvents;

/** Fires all events that `refreshEvents` lists for the changes, each once. */
export function fireRefreshEvents(...changes: Change[]) {
  const events = changes.flatMap<RefreshEvent>((change) => refreshEvents[change]);
  for (const event of new Map(events.map((one) => [String(one), one])).values()) {
    if (typeof event === 'string') AppEvents.fire(event);
    else notify(event);
  }
}
