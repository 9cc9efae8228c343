import { createTaskQueue } from '../core/lib/createTaskQueue';

/** Sign-ins ask the servers one after another: two at once would mix up their addresses and tokens. */
export const inTurn = createTaskQueue();
