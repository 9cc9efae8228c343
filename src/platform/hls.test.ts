import { expect, it } from 'vitest';
import { processorTime } from '../../test/processorTime';
import { parseMasterPlaylist } from './hls';

it('reads the variants of a master playlist', () => {
  const playlist = [
    '#EXTM3U',
    '#EXT-X-MEDIA:TYPE=AUDIO,GROUP-ID="a",NAME="English",URI="audio.m3u8"',
    '#EXT-X-STREAM-INF:CODECS="avc1.4d401f,mp4a.40.2",BANDWIDTH=1280000,RESOLUTION=1280x720',
    '# a remark',
    '',
    '720/index.m3u8?key=1',
    '#EXT-X-STREAM-INF:BANDWIDTH=64000',
    'https://cdn.example.com/audio.m3u8',
  ].join('\r\n');

  expect(parseMasterPlaylist(playlist, 'https://media.example.com/course/master.m3u8')).toEqual([
    {
      url: 'https://media.example.com/course/720/index.m3u8?key=1',
      bandwidth: 1280000,
      resolution: { width: 1280, height: 720 },
    },
    { url: 'https://cdn.example.com/audio.m3u8', bandwidth: 64000, resolution: null },
  ]);
  expect(() => parseMasterPlaylist('<html>Not found</html>', 'https://media.example.com/')).toThrow();
});

it.each([
  ['a long name', `\n#EXT-X-STREAM-INF:${'A'.repeat(500_000)}\na.m3u8`, 1],
  ['many streams without an address', '\n#EXT-X-STREAM-INF:'.repeat(40_000), 0],
])('is done at once with %s', (_, playlist, count) => {
  const since = processorTime();
  expect(parseMasterPlaylist(`#EXTM3U${playlist}`, 'https://media.example.com/')).toHaveLength(count);
  expect(processorTime() - since).toBeLessThan(1000);
});
