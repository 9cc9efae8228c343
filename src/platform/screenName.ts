export interface ScreenName {
  /** Shows browsers and their screen readers which screen is in front. */
  show(screen: { title?: string; appName: string; isNew: boolean }): void;
}

export const screenName: ScreenName = { show: () => undefined };
