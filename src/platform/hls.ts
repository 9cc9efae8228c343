export interface StreamVariant {
  url: string;
  /** Bits a second. */
  bandwidth: number;
  resolution: { width: number; height: number } | null;
}

// NAME=value pairs, where a quoted value may hold commas.
const attribute = /([A-Z0-9-]+)=("[^"]*"|[^",]*)/g;

function readAttributes(text: string): Record<string, string> {
  const attributes: Record<string, string> = {};
  for (const [, name, value] of text.matchAll(attribute)) attributes[name] = value.replace(/^"|"$/g, '');
  return attributes;
}

/** The variant streams of an HLS master playlist, in its order; throws when the text is no playlist. */
export function parseMasterPlaylist(text: string, playlistUrl: string): StreamVariant[] {
  const lines = text
    .replace(/^\uFEFF/, '')
    .split(/\r?\n/)
    .map((line) => line.trim());
  if (!lines[0]?.startsWith('#EXTM3U')) throw new Error('This is not an HLS playlist');
  const variants: StreamVariant[] = [];
  lines.forEach((line, index) => {
    if (!line.startsWith('#EXT-X-STREAM-INF:')) return;
    const address = lines.slice(index + 1).find((next) => next && !next.startsWith('#'));
    if (!address) return;
    const attributes = readAttributes(line.slice(line.indexOf(':') + 1));
    const size = attributes.RESOLUTION?.match(/^(\d+)x(\d+)$/i);
    variants.push({
      url: new URL(address, playlistUrl).href,
      bandwidth: Number(attributes.BANDWIDTH) || 0,
      resolution: size ? { width: Number(size[1]), height: Number(size[2]) } : null,
    });
  });
  return variants;
}
