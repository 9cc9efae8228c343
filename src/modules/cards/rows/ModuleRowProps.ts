import type { LearnerModule } from '../../../models/module/LearnerModule';

export type ShowOptions = (module: { moduleId: number; name: string }) => void;

/** What the rows of all kinds of modules take. */
export interface ModuleRowProps {
  moduleData: LearnerModule;
  onPress: () => void;
  /** Offers what else can be done with the module. */
  onClickContextMenu?: ShowOptions;
  showUnEnrollButton?: boolean;
  /** The list that the row stands in; the first one that is set decides. */
  fromToDoList?: boolean;
  fromExplore?: boolean;
  fromCompletedModule?: boolean;
  fromDashboard?: boolean;
  /** The status line, in the to-do list and on the dashboard. */
  showDueInfo?: boolean;
  /** Without the counts of activities and people. */
  hideModuleInfo?: boolean;
  /** Accepted without effect: rows decide by their list whether they name the skill. */
  toIncludeSkillName?: boolean;
}

export type Presentation = 'todo' | 'explore' | 'completed' | 'dashboard' | 'default';

export function presentationOf(props: ModuleRowProps): Presentation {
  if (props.fromToDoList) return 'todo';
  if (props.fromExplore) return 'explore';
  if (props.fromCompletedModule) return 'completed';
  return props.fromDashboard ? 'dashboard' : 'default';
}
