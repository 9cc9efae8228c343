export interface ScreenName {
  /** Tells browsers and their screen readers which screen is in front. */
  show(screen: { title?: string; appName: string; isNew: boolean }): void;
}

export const screenName: ScreenName = { show: () => undefined };
