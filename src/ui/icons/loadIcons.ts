/** All drawings of `AppImage`. The home fetches them before it opens. */
export const loadIcons = async () => (await import('./drawings')).drawings;
