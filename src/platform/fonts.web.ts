const systemFonts = ['Segoe UI', 'Roboto', 'Helvetica Neue', 'Arial', 'Liberation Sans', 'DejaVu Sans'];

/**
 * Each file has a single weight, and texts ask for that weight, too. Unless the font claims to have all
 * weights, browsers thicken its letters again.
 */
const allWeights = { weight: '100 900' };

const standIn = (family: string) => {
  const weight = /bold/i.test(family) ? ' Bold' : '';
  return new FontFace(family, systemFonts.map((name) => `local("${name}${weight}")`).join(', '), allWeights);
};

/**
 * Loads font files under the given family names. Until a file has loaded, a system font stands in for it:
 * otherwise the browser would show no text at first, or a serif font.
 */
export async function loadFontFaces(faces: Record<string, number | string>): Promise<void> {
  const load = async ([family, file]: [string, number | string]) => {
    const meanwhile = standIn(family);
    document.fonts.add(meanwhile);
    meanwhile.load().catch(() => document.fonts.delete(meanwhile));
    const face = new FontFace(family, `url("${file}")`, allWeights);
    await face.load().then(
      () => document.fonts.add(face),
      () => undefined,
    );
  };
  await Promise.all(Object.entries(faces).map(load));
}
