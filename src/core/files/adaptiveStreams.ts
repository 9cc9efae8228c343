import { parseMasterPlaylist } from '../../platform/hls';
import { httpClient } from '../requests/httpClient';

export interface StreamOption {
  label: string;
  value: number;
  type: 'resolution';
}

/** The picture sizes that an HLS video offers, in its playlist's order. */
export async function getAvailableAdaptiveStreams(playlistUrl: string): Promise<StreamOption[]> {
  const reply = await httpClient.request({ url: playlistUrl, isAnonymous: true });
  if (!reply.ok) throw new Error(`The playlist could not be fetched: ${reply.status}`);
  return parseMasterPlaylist(reply.text, reply.url).flatMap(({ resolution }) =>
    resolution ? [{ label: `${resolution.height}p`, value: resolution.height, type: 'resolution' }] : [],
  );
}
