/** Loads all glyph drawings of `AppImage`. The home screen does so before it opens. */
export const loadIcons = async () => (await import('./drawings')).drawings;
