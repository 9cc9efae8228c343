import type { Navigation } from '../../../core/Navigation';
import { navigateToScreen } from '../../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../../shell/RouteNames';
import { MaxedSingleWidgetViewKeys } from '../../../shell/widgets/MaxedSingleWidgetViewKeys';
import type { Program } from './Program';

/** Shows those of the learner's skills that belong to the program. */
export const openProgram = (navigation: Navigation, { programId, name }: Program) =>
  navigateToScreen(navigation, RouteNames.MAXED_SINGLE_WIDGET_VIEW, {
    key: MaxedSingleWidgetViewKeys.SKILLS,
    title: name,
    programId,
    fromProgramWidget: 'fromProgramWidget',
  });
