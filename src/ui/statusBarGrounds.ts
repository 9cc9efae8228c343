import { observable } from './observable';

/** The status bar colours that the mounted screens ask for. The last one applies. */
export const statusBarGrounds = observable<readonly { color: string }[]>([]);
