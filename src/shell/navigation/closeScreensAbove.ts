interface StackNavigation {
  getState(): { routes: { key: string }[] };
  pop(count: number): void;
}

/** Whether the screen with this key is still open. A closed one stays mounted while it slides out. */
export const isStillOpen = (navigation: Pick<StackNavigation, 'getState'>, key: string): boolean =>
  navigation.getState().routes.some((route) => route.key === key);

export function closeScreensAbove(navigation: StackNavigation, key: string) {
  const { routes } = navigation.getState();
  const position = routes.findIndex((route) => route.key === key);
  const count = position < 0 ? 0 : routes.length - 1 - position;
  if (count > 0) navigation.pop(count);
}
