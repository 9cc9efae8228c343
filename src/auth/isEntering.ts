import { observable } from '../ui/observable';

/** A session is being set up: there is no way back until the person is in. */
export const isEntering = observable(false);
