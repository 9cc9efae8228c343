import type { Navigation } from '../../core/Navigation';

interface ModuleScreens {
  navigateToModuleDetailsView(options: { moduleData: any; navigationProps: Navigation; key?: string }): void;
  routeNames: Record<
    'SELF_PACED_MODULE_TAB' | 'LIVE_MODULE_TAB' | 'CLASSROOM_MODULE_TAB' | 'MOOC_MODULE_TAB',
    string
  >;
}

let screens: ModuleScreens | null = null;

/** Called by the shell, which knows the screens. Models may not import it, but have to open modules. */
export function provideModuleScreens(provided: ModuleScreens) {
  screens = provided;
}

export function moduleScreens(): ModuleScreens {
  if (!screens) throw new Error('The module screens are not provided');
  return screens;
}
