import type { Navigation } from '../../core/Navigation';
import { ChatsListView } from './ChatsListView';

/** The tab of the home. */
export const ChatTabItem = (props: { navigation: Navigation }) => <ChatsListView {...props} />;
