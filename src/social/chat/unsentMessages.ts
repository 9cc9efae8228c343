import { AppHelper } from '../../core/AppHelper';
import { readRecords } from '../../core/lib/readValues';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { logFailure } from '../../models/logFailure';
import type { OutgoingMessage, SendTarget } from './chatTypes';

/** A message that no server has taken yet. */
export interface UnsentMessage {
  /** The message's key in the database: when it is sent again, it doesn't arrive twice. */
  key: string;
  message: OutgoingMessage;
  target: SendTarget;
}

/** A message that was deleted here, but that the server may still have. */
export interface UnsentDeletion {
  key: string;
  deletedFrom: string;
}

type Unsent = UnsentMessage | UnsentDeletion;

type Kept = Unsent & {
  writer: string;
  server?: string | null;
};

const { keyUnsentMessages } = StorageHelper.keys;

const me = () => {
  const { dbPointer, userId } = AppHelper.getAppUser();
  return `${dbPointer} ${userId}`;
};

const readAll = async () => readRecords<Kept>(await StorageHelper.getItemOrNull(keyUnsentMessages));

/** Changes run one after the other, as each rewrites the whole list. */
let changes: Promise<unknown> = Promise.resolve();

function change(edit: (held: Kept[]) => Kept[]): Promise<unknown> {
  const end = AppHelper.getSessionEnd();
  changes = changes
    .then(async () => {
      // The logout has deleted the list: don't write it again.
      if (end.aborted) return;
      const held = await readAll();
      const next = edit(held);
      if (next.length > 0) await StorageHelper.setItemPromise(keyUnsentMessages, next);
      else if (held.length > 0) await StorageHelper.deleteItem(keyUnsentMessages);
    })
    .catch((error) => logFailure('ChatConnectionHelper', error));
  return changes;
}

function keep(unsent: Unsent) {
  const kept = { ...unsent, writer: me(), server: AppHelper.getServerOrigin() };
  return change((held) => [...held.filter(({ key }) => key !== unsent.key), kept]);
}

/**
 * Messages and deletions that the server doesn't have yet. They outlast the app, until they are sent or their
 * writer logs out.
 */
export const unsentMessages = {
  keep({ key, message, target }: UnsentMessage) {
    const { itemId, isTeam, members = [] } = target;
    const whom = { itemId, isTeam, members: members.map(({ memberId }) => ({ memberId })) };
    return keep({ key, message, target: whom });
  },
  /** Replaces the message itself if that is still unsent. */
  keepDeletion: ({ key, deletedFrom }: UnsentDeletion) => keep({ key, deletedFrom }),
  drop: (key: string) => change((held) => held.filter((one) => one.key !== key)),
  async read(): Promise<Unsent[]> {
    await changes;
    const writer = me();
    return (await readAll()).filter((one) => one.writer === writer && AppHelper.isPresentServer(one.server));
  },
};
