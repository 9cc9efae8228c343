import { noteOwnWrite, withOwnWrites } from '../core/requests/ownWrites';

const placeOf = (moduleId: number | string) => `reset of module ${moduleId}`;

/** Call this after a reset: for some seconds, the server may still send the module's old progress. */
export const noteModuleReset = (moduleId: number) => noteOwnWrite<boolean>(placeOf(moduleId), () => true);

export const wasJustReset = (moduleId: number | string) => withOwnWrites(placeOf(moduleId), false);
