/** All drawings of `AppImage`. The home fetches them before it opens. */
export async function loadIcons() {
  const [{ glyphs }, { findVectorIcon }] = await Promise.all([import('./glyphs'), import('./vectorIcons')]);
  return { glyphs, findVectorIcon };
}
