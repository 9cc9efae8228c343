import { ChatsListView } from './ChatsListView';

/** The tab of the home. */
export const ChatTabItem = (props: { navigation: any }) => <ChatsListView {...props} />;
