let routeNames: () => readonly string[] = () => [];

/** The shell hands over its route table here. */
export function provideRouteNames(names: () => readonly string[]) {
  routeNames = names;
}

export const knownRouteNames = () => routeNames();
