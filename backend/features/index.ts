import { accountPages } from './accountPages.ts';
import { activityRoutes } from './activities.ts';
import { assets } from './assets.ts';
import { attachments } from './attachments.ts';
import { channels } from './channels.ts';
import { chatDatabase } from './chatDatabase.ts';
import { clientServices } from './clientServices.ts';
import { clientSignOn } from './clientSignOn.ts';
import { collectors } from './collectors.ts';
import { dashboardRoutes } from './dashboard.ts';
import { discovery } from './discovery.ts';
import { enrolmentRoutes } from './enrolment.ts';
import { exploreRoutes } from './explore.ts';
import { guests } from './guests.ts';
import { homeRoutes } from './home.ts';
import { homePopupRoutes } from './homePopups.ts';
import { mailbox } from './mailbox.ts';
import { moduleRoutes } from './modules.ts';
import { notificationRoutes } from './notifications.ts';
import { passwords } from './passwords.ts';
import { profile } from './profile.ts';
import { signInRoutes } from './signIn.ts';
import { directory, signOnPages } from './signOnPages.ts';
import { skillRoutes } from './skills.ts';
import { todoRoutes } from './todo.ts';
import { uploads } from './uploads.ts';
import { webPages } from './webPages.ts';
import { youtube } from './youtube.ts';

/** Everything that the local back end answers, one file a feature. */
export const features = [
  discovery,
  signInRoutes,
  signOnPages,
  accountPages,
  directory,
  clientSignOn,
  clientServices,
  passwords,
  guests,
  profile,
  mailbox,
  notificationRoutes,
  skillRoutes,
  moduleRoutes,
  enrolmentRoutes,
  exploreRoutes,
  todoRoutes,
  activityRoutes,
  homeRoutes,
  dashboardRoutes,
  homePopupRoutes,
  collectors,
  uploads,
  attachments,
  chatDatabase,
  channels,
  webPages,
  youtube,
  assets,
];
