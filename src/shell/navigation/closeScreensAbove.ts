interface StackNavigation {
  getState(): { routes: { key: string }[] };
  pop(count: number): void;
}

/** False as soon as the screen with this key has been left; while it slides away, it can still be heard. */
export const isStillOpen = (navigation: Pick<StackNavigation, 'getState'>, key: string): boolean =>
  navigation.getState().routes.some((route) => route.key === key);

/** Goes back to the screen with this key. */
export function closeScreensAbove(navigation: StackNavigation, key: string) {
  const { routes } = navigation.getState();
  const position = routes.findIndex((route) => route.key === key);
  const count = position < 0 ? 0 : routes.length - 1 - position;
  if (count > 0) navigation.pop(count);
}
