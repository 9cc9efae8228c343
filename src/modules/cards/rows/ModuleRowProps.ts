import type { LearnerModule } from '../../../models/module/LearnerModule';

export type ShowOptions = (module: { moduleId: number; name: string }) => void;

/** The props that the rows of all module types share. */
export interface ModuleRowProps {
  moduleData: LearnerModule;
  onPress: () => void;
  /** Opens the menu with further actions. */
  onClickContextMenu?: ShowOptions;
  showUnEnrollButton?: boolean;
  /** The list that contains the row. If several of these are set, the first one counts. */
  fromToDoList?: boolean;
  fromExplore?: boolean;
  fromCompletedModule?: boolean;
  fromDashboard?: boolean;
  /** Shows the status line in the to-do list and on the dashboard. */
  showDueInfo?: boolean;
  /** Hides the counts of activities and people. */
  hideModuleInfo?: boolean;
  /** Has no effect: the list alone decides whether its rows name the skill. */
  toIncludeSkillName?: boolean;
}

export type Presentation = 'todo' | 'explore' | 'completed' | 'dashboard' | 'default';

export function presentationOf(props: ModuleRowProps): Presentation {
  if (props.fromToDoList) return 'todo';
  if (props.fromExplore) return 'explore';
  if (props.fromCompletedModule) return 'completed';
  return props.fromDashboard ? 'dashboard' : 'default';
}
