import { observable } from './observable';

/** How much of the screen's foot a bar takes up that has to stay within reach: notices stand above it. */
export const footBarHeight = observable(0);
