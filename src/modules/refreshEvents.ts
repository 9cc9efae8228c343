import { AppEvents } from '../core/events/AppEvents';
import type { Events, PlainEventName } from '../core/events/events';

/** A name, or a name with what the listeners get. */
type RefreshEvent =
  PlainEventName | readonly ['refreshModuleDetailsView', ...data: Events['refreshModuleDetailsView']];

/** Who has to hear of what a learner did with a module, in this order. */
export const refreshEvents = {
  enrolledInClassroom: [
    'refreshSkillInfo',
    'refreshSearchResults',
    'refreshJourneyModules',
    'fullscreenRefreshJourneyModules',
    'refreshTodo',
    'refreshStandardJourney',
    'refreshCustomModules',
    'refreshLearningProgressWidget',
    'refreshSkillList',
    'refreshAdaptiveJourney',
    'refreshContentCollection',
    'refreshSkillData',
  ],
  /** In a module of any other kind. */
  enrolled: [
    'refreshAdaptiveJourney',
    'refreshStandardJourney',
    'refreshCustomModules',
    'refreshSkillData',
    'refreshTodo',
    'refreshLearningProgressWidget',
  ],
  changedBatch: [
    'refreshSkillInfo',
    'refreshJourneyModules',
    'fullscreenRefreshJourneyModules',
    'refreshTodo',
    'refreshStandardJourney',
    'refreshClassroomBatches',
    ['refreshModuleDetailsView', true],
  ],
  leftClassroom: [
    'refreshClassroomActivities',
    ['refreshModuleDetailsView', true, true],
    'refreshSkillInfo',
    'refreshTodo',
    'refreshStandardJourney',
    'refreshCustomModules',
    'refreshLearningProgressWidget',
    'refreshJourneyModules',
    'fullscreenRefreshJourneyModules',
    'refreshContentCollection',
    'refreshSkillList',
  ],
  closedModule: [
    'updateSkillProgress',
    'refreshSkillInfo',
    'refreshJourneyModules',
    'fullscreenRefreshJourneyModules',
    'refreshTodo',
    'refreshCustomModules',
    'refreshClassroomActivities',
    'refreshTopicsForLesson',
    'refreshLearningProgressWidget',
    'refreshSkillList',
    'refreshAdaptiveJourney',
    'refreshContentCollection',
    'refreshSkillData',
  ],
  /** "refreshStandardJourney" follows half a second later. */
  savedProgress: [
    'refreshSkillInfo',
    'refreshContentCollection',
    'refreshCoaching',
    'refreshModuleActivitiesTabView',
  ],
  completedCorporateActivity: [
    'onActivityConsumed',
    'refreshStandardJourney',
    'refreshCoaching',
    'refreshModuleActivitiesTabView',
  ],
  completedActivity: [
    'refreshSkillInfo',
    'refreshTodo',
    'refreshStandardJourney',
    'refreshClassroomActivities',
    'refreshTopicsForLesson',
    'refreshLearningProgressWidget',
    'refreshJourneyModules',
    'fullscreenRefreshJourneyModules',
    'refreshCoaching',
    'refreshModuleActivitiesTabView',
    'refreshContentCollection',
  ],
} as const satisfies Record<string, readonly RefreshEvent[]>;

export function fireRefreshEvents(change: keyof typeof refreshEvents) {
  for (const event of refreshEvents[change] as readonly RefreshEvent[]) {
    if (typeof event === 'string') AppEvents.fire(event);
    else AppEvents.fire(...event);
  }
}
