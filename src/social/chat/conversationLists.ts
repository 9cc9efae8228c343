import { AppHelper } from '../../core/AppHelper';
import { readText } from '../../core/lib/readValues';
import type { DatabaseReference } from '../../platform/realtimeDatabase';
import { chatTree, isPrivate, readOnce } from './chatTree';
import type { ChatMember } from './chatTypes';

type Ids = Record<string, string>;

const me = () => AppHelper.getAppUser().userId;

async function keysOf(list: DatabaseReference, conversationId: string): Promise<string[]> {
  const held = (await readOnce<Ids>(list)) ?? {};
  return Object.keys(held).filter((key) => held[key] === conversationId);
}

/** The database's lists: each person's conversations and pinned ones, and each team's members. */
export const conversationLists = {
  async createConversationForUserIfNotExist(conversationId: string, userId: number): Promise<void> {
    const list = chatTree.conversationsOf(userId);
    if ((await keysOf(list, conversationId)).length === 0) await list.push().set(conversationId);
  },

  /** Adds a private conversation to both people's lists, a team's only to the user's own. */
  async createConversation(conversationId: string, otherId: number): Promise<void> {
    const people = isPrivate(conversationId) ? [me(), otherId] : [me()];
    await Promise.all(
      people.map((userId) => conversationLists.createConversationForUserIfNotExist(conversationId, userId)),
    );
  },

  async removeConversationForUserIfNotExist(conversationId: string, userId: number): Promise<void> {
    const list = chatTree.conversationsOf(userId);
    const [key] = await keysOf(list, conversationId);
    if (key) await list.child(key).remove();
  },

  async removeConversation(conversationId: string, otherId: number): Promise<void> {
    await Promise.all(
      [me(), otherId].map((userId) =>
        conversationLists.removeConversationForUserIfNotExist(conversationId, userId),
      ),
    );
  },

  addPinnedConversationForUser: (conversationId: string): Promise<void> =>
    chatTree.pinnedConversationsOf(me()).push().set(conversationId),

  async removePinnedConversationForUser(conversationId: string): Promise<void> {
    const list = chatTree.pinnedConversationsOf(me());
    const keys = await keysOf(list, conversationId);
    await Promise.all(keys.map((key) => list.child(key).remove()));
  },

  /** Updates the team's list of members: new members' devices then listen to its conversation. */
  async updateTeamConverstation(team: { itemId: number; members?: ChatMember[] }): Promise<void> {
    const memberIds = (team.members ?? []).map(({ memberId }) => Number(memberId)).filter(Boolean);
    if (memberIds.length === 0) return;
    const members = memberIds.sort((left, right) => left - right).join(',');
    const record = chatTree.teams().child(String(team.itemId));
    const held = await readOnce<{ members?: string }>(record);
    if (!held || (held.members && held.members !== members)) {
      await record.set({ members, teamId: team.itemId });
    }
  },

  /**
   * Takes a person off the team's list of members, so that their device leaves the conversation; without
   * `userId`, takes off everybody.
   */
  async removeTeamMember(teamId: number, userId?: number): Promise<void> {
    const record = chatTree.teams().child(String(teamId));
    const members = readText(await readOnce(record.child('members'))).split(',');
    if (userId && !members.includes(String(userId))) return;
    const others = userId ? members.filter((id) => id !== String(userId)).join(',') : '';
    // Devices ignore an empty list, and `updateTeamConverstation` never replaces one: "0" stands for nobody.
    await record.update({ members: others || '0', teamId });
  },
};
