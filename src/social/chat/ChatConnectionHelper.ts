import { joinMembers } from '../../core/lib/joinMembers';
import { chatConnection } from './chatConnection';
import { chatTimes } from './chatTimes';
import { chatTree, getConversationId } from './chatTree';
import { UploadStatus } from './chatTypes';
import { conversationLists } from './conversationLists';
import { forwarding } from './forwarding';
import { messageSending } from './sendMessages';

/** The chat's functions for other features. Load them with `import()`: the database's client is large. */
export const ChatConnectionHelper = joinMembers(
  chatConnection,
  conversationLists,
  messageSending,
  chatTimes,
  forwarding,
  { UploadStatus, getConversationId, getConversationDbRef: chatTree.messagesOf },
);
