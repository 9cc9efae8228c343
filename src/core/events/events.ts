import type { ErrorReport } from './errorTypes';

/**
 * What each event carries. Core lists its own events here, and those that any screen may need; a feature adds
 * its rows: `declare module '../core/events/events' { interface Events { 'chat:opened': [id: string] } }`
 */
export interface Events {
  'ajax:failure': [status: number, statusText?: string, responseText?: string];
  'ajax:locationError': [refusal: { errorCode: number }];
  'crashlytics:report': [report: ErrorReport];

  /** The learner has finished an article, a video or a podcast. */
  artifactCompleted: [id: number | string];
  /** The name, address or picture of the signed-in user has changed. */
  ownUserChanged: [];
  onActivityConsumed: [];
  onActivityConsumedOrCompleted: [module?: object];
  refreshAdaptiveJourney: [];
  /** The learner's new batch, or 0 after leaving one. */
  refreshBatchStatus: [batchId: number];
  refreshClassroomActivities: [];
  refreshClassroomBatches: [];
  refreshCoaching: [];
  refreshCompletedModules: [];
  refreshContentCollection: [];
  refreshCustomModules: [];
  refreshDashboardView: [];
  refreshFeed: [];
  'feed:announced': [];
  'feed:published': [];
  /** Somebody else was enrolled in a module, or taken out of it. */
  refreshLearners: [];
  refreshLearningProgressWidget: [];
  refreshModuleActivitiesTabView: [];
  refreshModuleDetailsView: [isForced?: boolean, handleAccessError?: boolean];
  /** The app comes back after a long time. For lists whose usual event would reload other screens, too. */
  refreshOutdated: [];
  /** The learner has left a module. All other changes to search results fire "refreshSearchResults". */
  refreshSearchResult: [];
  refreshSearchResults: [];
  refreshSkillData: [];
  refreshSkillInfo: [];
  refreshSkillList: [];
  refreshStandardJourney: [];
  refreshTodo: [];
  removeUnEnrolledModule: [module: { moduleId: number }];
  updateSkillProgress: [];

  /** A tapped notification or link is about to open a screen: dialogs and menus on the current one close. */
  'screen:makeRoom': [];
}

export type EventName = keyof Events;

/** The events that can be fired by their name alone. */
export type PlainEventName = { [Name in EventName]: [] extends Events[Name] ? Name : never }[EventName];
