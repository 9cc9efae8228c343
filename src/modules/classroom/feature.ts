import { AppHelper } from '../../core/AppHelper';
import { User } from '../../models/user/User';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';
import { classroomHeader } from './headers';
import { notificationHandlers } from './notificationHandlers';

declare module '../../shell/routes' {
  interface Routes {
    CLASSROOM_MODULE_VIEW: {
      selectedModule: { moduleId?: number; skillId?: number; moduleName?: string; [field: string]: any };
      onGoBack?: () => void;
      [field: string]: any;
    };
  }
}

export const classroom: Feature = {
  screens: {
    CLASSROOM_MODULE_VIEW: { secureAs: 'CLASSROOM_MODULE_VIEW', header: classroomHeader },
    CHANGE_BATCH_VIEW: {
      secureAs: 'CHANGE_BATCH_VIEW',
      header: stackHeader({ text: ({ module }) => module.changeBatchText }),
    },
    CLASSROOM_COMPLETION_TODO_LIST_VIEW: {
      header: stackHeader({ text: ({ drawer }) => drawer.classroomCompletion }),
    },
    CLASSROOM_COMPLETION_VIEW: { header: stackHeader({ titleParam: 'title' }) },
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
