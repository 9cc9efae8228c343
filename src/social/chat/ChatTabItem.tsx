import type { Navigation } from '../../core/Navigation';
import { ChatsListView } from './ChatsListView';

/** The chat's tab on the home screen. */
export const ChatTabItem = (props: { navigation: Navigation }) => <ChatsListView {...props} />;
