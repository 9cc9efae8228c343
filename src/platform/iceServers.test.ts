import { expect, it } from 'vitest';
import { readIceServers } from './iceServers';

it.each([
  ['', []],
  [
    'stun:a.test:3478,turns:mila:p@ss:word@b.test:443?transport=tcp',
    [
      { urls: ['stun:a.test:3478'] },
      { urls: ['turns:b.test:443?transport=tcp'], username: 'mila', credential: 'p@ss:word' },
    ],
  ],
])('reads the servers that help people to connect: %j', (list, servers) => {
  expect(readIceServers(list)).toEqual(servers);
});
