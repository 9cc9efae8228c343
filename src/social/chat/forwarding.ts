import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { showSnackbar } from '../../core/notices';
import { showFailure } from '../../core/showFailure';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { logFailure } from '../../models/logFailure';
import { openOverOwnScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { chatConnection } from './chatConnection';
import { belongsToTeam } from './chatListRules';
import { getConversationId } from './chatTree';
import type { ChatTeam, MessageMetaData, OutgoingMessage } from './chatTypes';
import { conversationLists } from './conversationLists';
import { fetchChatCollection } from './requests';
import { messageSending, newMessage } from './sendMessages';

type Content = Pick<OutgoingMessage, 'text'> & Partial<OutgoingMessage>;

/** Sends the same content to people and then to teams; false unless the server took every message. */
export async function sendToAll(
  content: Content,
  userIds: (number | string)[],
  teamIds: (number | string)[],
  teams: ChatTeam[],
): Promise<boolean> {
  await chatConnection.connected();
  const send = (id: number | string, isTeam: boolean) => {
    const itemId = Number.parseInt(String(id), 10);
    const conversationId = getConversationId(itemId, isTeam);
    conversationLists
      .createConversation(conversationId, itemId)
      .catch((error) => logFailure('ChatConnectionHelper', error));
    const message = newMessage({ ...content, conversationId });
    const members = isTeam ? teams.find((team) => Number(team.itemId) === itemId)?.members : [{ itemId }];
    return messageSending.sendChatMessage(message, message.messageId, { members, isTeam, itemId }).stored;
  };
  const sent = [...userIds.map((id) => send(id, false)), ...teamIds.map((id) => send(id, true))];
  return (await Promise.all(sent)).every(Boolean);
}

const canWriteTo = ({ isDisabled, memberDetails }: ChatTeam) =>
  !isDisabled && belongsToTeam(memberDetails?.[0] ?? {});

/** Opens the screen where the user chooses people and teams to send a message to. */
export function openRecipientPicker(
  navigation: Navigation,
  params: {
    teams: ChatTeam[];
    title: string;
    onSuccess: (userIds: number[], teamIds: number[]) => void;
  },
) {
  openOverOwnScreen(navigation, RouteNames.ADD_TEAM_MEMBERS_SCREEN, {
    ...params,
    teams: params.teams.filter(canWriteTo),
  });
}

interface ForwardOptions {
  navigation: Navigation;
  currentMessageParams: { text: string; metaData?: MessageMetaData };
  /** Checked before the picker opens, as the user may have left the screen while people were loaded. */
  isWanted?: () => boolean;
  /** Called once the server has taken every message. */
  onSent?: () => void;
}

export const forwarding = {
  /**
   * Lets the user pick people and teams, and sends them the message. Resolves once the picker is open.
   * Rejects if people and teams can't be loaded: the caller has to show that.
   */
  async forwardMessage({
    navigation,
    currentMessageParams,
    isWanted = () => true,
    onSent,
  }: ForwardOptions): Promise<void> {
    const { teams } = await fetchChatCollection();
    if (!isWanted()) return;
    openRecipientPicker(navigation, {
      teams,
      title: CurrentLanguage.Language.common.send,
      onSuccess: async (userIds, teamIds) => {
        const { share, common } = CurrentLanguage.Language;
        const isSent = await sendToAll(currentMessageParams, userIds, teamIds, teams).catch(() => false);
        if (isSent) {
          onSent?.();
          showSnackbar({ text: share.chatSent, backgroundColor: CurrentTheme.Theme.SUCCESS });
        } else showFailure(common.alert.somethingWentWrong);
      },
    });
  },
};
