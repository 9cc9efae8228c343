/** What any code can do with the navigation, even outside screens. */
export interface AppNavigation {
  navigate: (name: string, params?: any, options?: { pop?: boolean }) => void;
  goBack: () => void;
  canGoBack: () => boolean;
  isFocused: () => boolean;
  reset: (state: any) => void;
  dispatch: (action: any) => void;
  getState: () => any;
  addListener: (event: any, listener: any) => () => void;
}

/** The navigation of a screen, with the stack that contains the screen. */
export interface Navigation extends AppNavigation {
  push: (name: string, params?: object) => void;
  replace: (name: string, params?: object) => void;
  popTo: (name: string, params?: object) => void;
  pop: (count?: number) => void;
  popToTop: () => void;
  setParams: (params: any) => void;
  setOptions: (options: object) => void;
  getParent: () => Navigation | undefined;
}

/** What a tab bar needs of its tabs' navigation. */
export interface TabNavigation {
  navigate: (name: string, params?: object) => void;
  dispatch: (action: any) => void;
  emit: (event: { type: 'tabPress'; target: string; canPreventDefault: true }) => any;
}

/** The navigation of the drawer, the menu beside the home. */
export interface DrawerNavigation extends Omit<AppNavigation, 'addListener'> {
  closeDrawer: () => void;
  /** The stack that contains the drawer. */
  getParent: () => Navigation;
}
