import { AppHelper } from '../../core/AppHelper';
import type { DrawerEntry } from '../registry';
import { FreshChatHelper } from '../session/FreshChatHelper';
import { openHelp, openSupportChat } from './openSupport';

/** The menu's last entries: help, and what single editions add. */
export const drawerEntries: DrawerEntry[] = [
  {
    key: 'Intercom',
    order: 200,
    title: ({ common }) => common.help,
    isVisible: () => AppHelper.isIntercomAvailable(),
    onPress: openHelp,
  },
  {
    key: 'FreshChat',
    order: 210,
    title: ({ drawer }) => drawer.chatSupport,
    isVisible: FreshChatHelper.isChatSupportEnabledForUserContext,
    onPress: openSupportChat,
  },
  {
    key: 'helmetAdherence',
    order: 220,
    title: ({ helmetAdherence }) => helmetAdherence.title,
    isVisible: () => AppHelper.isHelmetAdherenceEnabled(),
    popup: async () => (await import('./HeilaindHelmetAdherence')).HeilaindHelmetAdherence,
  },
  {
    key: 'learningQuotient',
    order: 230,
    title: ({ learningQuotient }) => learningQuotient.learningQuotientTitle,
    isVisible: () => AppHelper.isZaifixDremith(),
    path: ['LEARNING_QUOTIENT_VIEW'],
  },
];
