import { observable } from './observable';

/** Whether a live event covers the screens. One that was made small doesn't. */
export const isEventOverScreens = observable(false);
