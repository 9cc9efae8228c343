import { auth } from './auth/feature';
import { launch } from './shell/launch/feature';
import { registerFeatures as register } from './shell/registry';

/** Every feature is named once: here what shows before anybody is signed in, all others in `homeFeatures.ts`. */
const firstFeatures = [launch, auth];

export const registerFeatures = () =>
  register(firstFeatures, async () => (await import('./homeFeatures')).homeFeatures);
