import { observable } from '../../ui/observable';

/** True once somebody has answered the offer of a new release with "Later", until the app's next start. */
export const isUpdatePutOff = observable(false);
