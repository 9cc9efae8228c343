import { observable } from '../ui/observable';

/** True while a session is being set up. An organisation's sign-in page then hides its back button. */
export const isEntering = observable(false);
