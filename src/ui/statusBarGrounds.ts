import { observable } from './observable';

/** The backgrounds that mounted screens ask for, the last one counting. */
export const statusBarGrounds = observable<readonly { color: string }[]>([]);
