let routeNames: () => readonly string[] = () => [];

/** The shell registers its route names here, because core cannot import them. */
export function provideRouteNames(names: () => readonly string[]) {
  routeNames = names;
}

export const knownRouteNames = () => routeNames();
