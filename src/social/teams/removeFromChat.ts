import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { logFailure } from '../../models/logFailure';

/**
 * The server tells no device of it: who is out of a team would go on in its open conversation. Without a person, the
 * team itself is gone.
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
