import { AppHelper } from '../../core/AppHelper';
import type { LearnerModule } from '../../models/module/LearnerModule';
import { User } from '../../models/user/User';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { ModuleToOpen } from '../../shell/navigation/moduleToOpen';
import type { Feature } from '../../shell/registry';
import type { BatchToComplete } from './ClassroomBatchApi';
import { classroomHeader } from './headers';
import { notificationHandlers } from './notificationHandlers';

declare module '../../shell/routes' {
  interface Routes {
    CHANGE_BATCH_VIEW: { moduleData: LearnerModule };
    CLASSROOM_COMPLETION_VIEW: { title: string; batch: BatchToComplete; onGoBack?: () => void };
    CLASSROOM_MODULE_VIEW: {
      selectedModule: Partial<ModuleToOpen> & { skillId?: number };
      onGoBack?: (hasLeftBatch?: boolean) => void;
    };
  }
}

declare module '../../core/events/events' {
  interface Events {
    refreshBatchStatusAfterUnenroll: [batchId: number];
  }
}

/**
 * Classroom modules: batches with a place and dates, attendance by code, and completion with photos as proof.
 */
export const classroom: Feature = {
  screens: {
    CLASSROOM_MODULE_VIEW: {
      isColumn: true,
      load: async () => (await import('./learner/ClassroomModuleView')).ClassroomModuleView,
      secureAs: 'CLASSROOM_MODULE_VIEW',
      getId: ({ params }) => String(params?.selectedModule?.moduleId),
      header: classroomHeader,
    },
    CHANGE_BATCH_VIEW: {
      isColumn: true,
      load: async () => (await import('./batches/ChangeBatchView')).ChangeBatchView,
      secureAs: 'CHANGE_BATCH_VIEW',
      header: stackHeader({ text: ({ module }) => module.changeBatchText }),
    },
    CLASSROOM_COMPLETION_TODO_LIST_VIEW: {
      isColumn: true,
      load: async () =>
        (await import('./completion/ClassroomCompletionToDoListView')).ClassroomCompletionToDoListView,
      header: stackHeader({ text: ({ drawer }) => drawer.classroomCompletion }),
    },
    CLASSROOM_COMPLETION_VIEW: {
      isColumn: true,
      load: async () => (await import('./completion/ClassroomCompletionView')).ClassroomCompletionView,
      header: stackHeader({ titleParam: 'title' }),
    },
  },
  drawerEntries: [
    {
      key: 'classroomCompletion',
      order: 70,
      menu: 'dashboard',
      title: ({ drawer }) => drawer.classroomCompletion,
      isVisible: () => User.isSkillMaster(AppHelper.getAppUser().allowedContexts),
      path: ['CLASSROOM_COMPLETION_TODO_LIST_VIEW'],
    },
  ],
  notificationHandlers,
};
