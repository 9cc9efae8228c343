import type { ErrorReport } from './errorTypes';

/**
 * What each event carries. Here is what core itself tells, and what changed for any screen that shows it; a
 * feature adds its own rows: `declare module '../core/events/events' { interface Events { 'chat:opened': [id: string] } }`
 */
export interface Events {
  'ajax:failure': [status: number, statusText?: string, responseText?: string];
  'ajax:locationError': [refusal: { errorCode: number }];
  'crashlytics:report': [report: ErrorReport];

  /** The learner has finished an article, a film or a podcast. */
  artifactCompleted: [id: number | string];
  /** The signed-in person's name, address or picture. */
  ownUserChanged: [];
  onActivityConsumed: [];
  onActivityConsumedOrCompleted: [module?: object];
  refreshAdaptiveJourney: [];
  /** 0 when the learner is in no batch any more. */
  refreshBatchStatus: [batchId: number];
  refreshClassroomActivities: [];
  refreshClassroomBatches: [];
  refreshCoaching: [];
  refreshCompletedModules: [];
  refreshContentCollection: [];
  refreshCustomModules: [];
  refreshDashboardView: [];
  refreshFeed: [];
  'feed:published': [];
  refreshLearningProgressWidget: [];
  refreshModuleActivitiesTabView: [];
  refreshModuleDetailsView: [isForced?: boolean, handleAccessError?: boolean];
  /** The app was away for long: for lists whose own events would have more than them load anew. */
  refreshOutdated: [];
  /** After leaving a module; otherwise it is "refreshSearchResults". */
  refreshSearchResult: [];
  refreshSearchResults: [];
  refreshSkillData: [];
  refreshSkillInfo: [];
  refreshSkillList: [];
  refreshStandardJourney: [];
  refreshTodo: [];
  removeUnEnrolledModule: [module: { moduleId: number }];
  updateSkillProgress: [];

  /** A tapped notice or a link is about to open another screen: what lies over this one goes. */
  'screen:makeRoom': [];
}

export type EventName = keyof Events;

/** The events that can be fired by their name alone. */
export type PlainEventName = { [Name in EventName]: [] extends Events[Name] ? Name : never }[EventName];
