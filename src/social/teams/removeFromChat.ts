import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { logFailure } from '../../models/logFailure';

/**
 * Notifies people's devices that they have left a team: the server doesn't, and people could continue writing
 * in the open chat. Without `userId`, the whole team was deleted.
 */
export async function removeFromChat(teamId: number, userId?: number): Promise<void> {
  if (!ApplicationSettingsHelper.isChatAvailable) return;
  try {
    const { ChatConnectionHelper } = await import('../chat/ChatConnectionHelper');
    await ChatConnectionHelper.connected();
    await ChatConnectionHelper.removeTeamMember(teamId, userId);
  } catch (error) {
    logFailure('TeamMembersView', error);
  }
}
