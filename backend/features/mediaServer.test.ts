// @vitest-environment node
import { afterAll, beforeAll, expect, it } from 'vitest';
import { RTCPeerConnection, RtpHeader, RtpPacket } from 'werift';
import { type RunningServer, startServer } from '../server.ts';
import { videoSignature } from './liveClass.ts';

let server: RunningServer;
beforeAll(async () => {
  server = await startServer({ port: 0 });
});
afterAll(() => server.close());

function tokenFor(session: string, expiresIn = 60, signature?: string) {
  const data = `session_id=${session}&expire_time=${Date.now() / 1000 + expiresIn}`;
  return `V1==${btoa(`partner_id=local&sig=${signature ?? videoSignature(data)}:${data}`)}`;
}
/** How long a connection may take, in milliseconds. */
const PATIENCE = 10_000;
const camera = `${videoSignature('room=physics')}camera`;

const ask = (path: string, body?: string, token = tokenFor('physics')) =>
  fetch(new URL(path, server.origin), {
    method: body === undefined ? 'DELETE' : 'POST',
    headers: { Authorization: `Bearer ${token}` },
    body,
  });

async function connect(way: 'whip' | 'whep') {
  const connection = new RTCPeerConnection({
    iceServers: [{ urls: 'stun:127.0.0.1:9' }],
    iceUseIpv4: false,
    iceUseIpv6: false,
    iceAdditionalHostAddresses: ['127.0.0.1'],
    iceInterfaceAddresses: { udp4: '127.0.0.1' },
  });
  const { sender, receiver } = connection.addTransceiver('video', {
    direction: way === 'whip' ? 'sendonly' : 'recvonly',
  });
  const offer = await connection.createOffer();
  void connection.setLocalDescription(offer);
  const reply = await ask(`/svc/media/${camera}/${way}`, offer.sdp);
  expect(reply.status).toBe(201);
  const connected = connection.connectionStateChange
    .watch((state) => state === 'connected', PATIENCE)
    .then(
      () => true,
      () => false,
    );
  await connection.setRemoteDescription({ type: 'answer', sdp: await reply.text() });
  const arrived = receiver.track.onReceiveRtp.asPromise();
  const location = reply.headers.get('location')!;
  return { connection, sender, arrived, location, isConnected: await connected };
}

/** A device that sends or gets a picture. */
async function join(way: 'whip' | 'whep') {
  for (;;) {
    const device = await connect(way);
    if (device.isConnected) return device;
    // On a busy machine, a connection may never come up. The server would still refuse a second sender.
    await device.connection.close();
    await ask(device.location);
  }
}

it('passes a stream on, for as long as it is sent', async () => {
  const teacher = await join('whip');
  // The server asks for a key frame once it can pass one on.
  teacher.sender.onPictureLossIndication.subscribe(() => {
    void teacher.sender.sendRtp(new RtpPacket(new RtpHeader({ timestamp: 90 }), Buffer.from('a picture')));
  });
  const learner = await join('whep');
  const [{ header, payload }] = await learner.arrived;
  expect([header.timestamp, payload.toString()]).toEqual([90, 'a picture']);

  expect((await ask(`/svc/media/${camera}/whip`, 'offer')).status).toBe(409);
  await ask(teacher.location);
  expect((await ask(`/svc/media/${camera}/whep`, 'offer')).status).toBe(404);
  await Promise.all([teacher, learner].map(({ connection }) => connection.close()));
});

it.each<[string, number, Parameters<typeof tokenFor>]>([
  ['an old token', 401, ['physics', -1]],
  ['a forged token', 401, ['physics', 60, 'guess']],
  ['the token of another class', 403, ['music']],
  ['something else than an offer', 400, ['physics']],
])('refuses %s', async (_, status, token) => {
  expect((await ask(`/svc/media/${camera}/whip`, 'offer', tokenFor(...token))).status).toBe(status);
});
