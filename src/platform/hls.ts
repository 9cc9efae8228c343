interface StreamVariant {
  url: string;
  /** Bits a second. */
  bandwidth: number;
  resolution: { width: number; height: number } | null;
}

// NAME=value pairs, where a quoted value may hold commas. If the search could also begin within a name, a
// long name would take minutes.
const attribute = /(?<![A-Z0-9-])([A-Z0-9-]+)=("[^"]*"|[^",]*)/g;

function readAttributes(text: string): Record<string, string> {
  const attributes: Record<string, string> = {};
  for (const [, name, value] of text.matchAll(attribute)) attributes[name] = value.replace(/^"|"$/g, '');
  return attributes;
}

/** The variant streams of an HLS master playlist, in its order; throws when the text isn't a playlist. */
export function parseMasterPlaylist(text: string, playlistUrl: string): StreamVariant[] {
  const lines = text
    .replace(/^\uFEFF/, '')
    .split(/\r?\n/)
    .map((line) => line.trim());
  if (!lines[0]?.startsWith('#EXTM3U')) throw new Error('This is not an HLS playlist');
  const variants: StreamVariant[] = [];
  /** The streams whose address is still to come. */
  let waiting: string[] = [];
  for (const line of lines) {
    if (line.startsWith('#EXT-X-STREAM-INF:')) waiting.push(line);
    if (waiting.length === 0 || !line || line.startsWith('#')) continue;
    const { href: url } = new URL(line, playlistUrl);
    for (const stream of waiting) {
      const attributes = readAttributes(stream.slice(stream.indexOf(':') + 1));
      const size = attributes.RESOLUTION?.match(/^(\d+)x(\d+)$/i);
      variants.push({
        url,
        bandwidth: Number(attributes.BANDWIDTH) || 0,
        resolution: size ? { width: Number(size[1]), height: Number(size[2]) } : null,
      });
    }
    waiting = [];
  }
  return variants;
}
