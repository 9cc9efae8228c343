import { randomUUID } from 'node:crypto';
import type { RTCPeerConnection } from 'werift';
import { badRequest, type Call, notAllowed, notFound, Refusal, Reply, route } from '../router.ts';
import { readVideoToken, videoSignature } from './liveClass.ts';

/** A device that has been silent for this long has left. */
const PATIENCE = 10_000;

interface Member {
  stream: string;
  isSender: boolean;
  connection: RTCPeerConnection;
}

/** Everybody who sends or gets a stream, by the path that they delete when they leave. */
const members = new Map<string, Member>();

function end(path: string): void {
  const member = members.get(path);
  if (!member) return;
  members.delete(path);
  void member.connection.close();
  if (!member.isSender) return;
  for (const [other, { stream }] of members) if (stream === member.stream) end(other);
}

/** Otherwise, open connections would keep the process running. */
export function endMedia(): void {
  for (const path of members.keys()) end(path);
}

/** The names of a class's streams begin with its signature. Only its members may use them. */
function checkToken({ headers, params }: Call<'stream'>): void {
  const fields = readVideoToken(headers.authorization);
  if (!fields) throw new Refusal(401, 'NOT_SIGNED_IN', 'This needs the token of a live class.');
  if (!params.stream.startsWith(videoSignature(`room=${fields.get('session_id')}`))) throw notAllowed();
}

const readOffer = ({ bytes }: Call) =>
  bytes
    .toString()
    // Devices connect by themselves. With their addresses, this server would search the network for them.
    .replace(/^a=candidate:.*\r\n/gm, '')
    // This server doesn't measure how packets travel, and asks for key frames in one form only.
    .replace(/^a=rtcp-fb:\S+ (transport-cc|ccm fir)\r\n/gm, '')
    // Otherwise a shared screen stays blurred for half a minute.
    .replace(/^a=rtpmap:(\d+) VP8.*/gm, '$&\r\na=fmtp:$1 x-google-start-bitrate=2000');

async function connect(call: Call<'stream'>, isSender: boolean): Promise<Reply> {
  checkToken(call);
  const { RTCPeerConnection } = await import('werift');
  const { address = '127.0.0.1', path, params } = call;
  const { stream } = params;
  const sender = [...members.values()].find((one) => one.isSender && one.stream === stream)?.connection;
  if (isSender && sender) throw new Refusal(409, 'TAKEN', 'Somebody sends this stream already.');
  if (!isSender && !sender?.localDescription) throw notFound('This stream');

  const ownPath = `${path}/${randomUUID()}`;
  const patience = setTimeout(() => end(ownPath), PATIENCE).unref();
  const connection = new RTCPeerConnection({
    // This server opens a port only at the address to which the request came.
    iceLite: true,
    iceServers: [],
    iceUseIpv4: false,
    iceUseIpv6: false,
    iceAdditionalHostAddresses: [address],
    iceInterfaceAddresses: { udp4: address, udp6: address },
    // Devices check the connection every few seconds, which shows that they are still there.
    iceFilterStunResponse: () => Boolean(patience.refresh()),
  });
  members.set(ownPath, { stream, isSender, connection });
  try {
    await connection.setRemoteDescription({ type: 'offer', sdp: readOffer(call) });
    if (connection.getTransceivers().length === 0) throw new Error('Neither sound nor picture');
    if (sender) forward(sender, connection);
    await connection.setLocalDescription(await connection.createAnswer());
  } catch {
    end(ownPath);
    throw badRequest('This is no offer for sound or picture.');
  }
  return new Reply(201, 'application/sdp', connection.localDescription!.sdp, { Location: ownPath });
}

function forward(from: RTCPeerConnection, to: RTCPeerConnection): void {
  for (const transceiver of to.getTransceivers()) {
    const { kind, sender } = transceiver;
    transceiver.setDirection('sendonly');
    const receiver = from.getTransceivers().find((one) => one.kind === kind)?.receiver;
    if (!receiver) continue;
    const { track } = receiver;
    const askForKeyFrame = () => void receiver.sendRtcpPLI(track.ssrc!);
    // Sound and picture stay together if they come with their sender's own times. The package's times, which this
    // switches off, are wrong by up to a second.
    // Seen with werift 0.24.
    sender.rtcpRunning = true;
    // Like some real servers, name no stream: devices have to put sound and picture together themselves.
    sender.streamId = '-';
    sender.onReady.subscribe(() => {
      const subscriptions = [
        track.onReceiveRtp.subscribe((packet) => void sender.sendRtp(packet.clone())),
        track.onReceiveRtcp.subscribe((report) => {
          void sender.dtlsTransport.sendRtcp([Object.assign(report, { ssrc: sender.ssrc })]);
        }),
      ];
      to.connectionStateChange.subscribe((state) => {
        if (state === 'closed') for (const { unSubscribe } of subscriptions) unSubscribe();
      });
      if (kind === 'video') askForKeyFrame();
    });
    sender.onPictureLossIndication.subscribe(askForKeyFrame);
  }
}

/** Takes and gives the streams of live classes, by WHIP and WHEP. */
export const mediaRoutes = [
  route('POST', '/svc/media/:stream/whip', (call) => connect(call, true)),
  route('POST', '/svc/media/:stream/whep', (call) => connect(call, false)),
  route('DELETE', '/svc/media/:stream/:way/:id', (call) => {
    checkToken(call);
    end(call.path);
  }),
];
