// Keep this file free of imports: pages outside the app that take part in a session run it as it is.

export interface SessionStream {
  streamId: string;
  name: string;
  hasAudio: boolean;
  hasVideo: boolean;
  width: number;
  height: number;
}

type Details = Omit<SessionStream, 'streamId'>;

export interface Wanted {
  audio: boolean;
  video: boolean;
}

interface PeerMessage {
  kind: 'hello' | 'stream' | 'gone' | 'want' | 'offer' | 'answer';
  /** The receiver's id. Without it, the message is for everybody. */
  to?: string;
  streamId?: string;
  stream?: SessionStream;
  wanted?: Wanted;
  /** The last connection broke: "want" asks for a new one, "stream" says that there can be one. */
  isAgain?: boolean;
  token?: string;
  sdp?: string;
  /** In an answer: which offer it is for. */
  offer?: string;
}

interface PeerOptions {
  ownId: string;
  /** Sends a message to everybody in the session. Rejects if it couldn't be sent. */
  send: (message: PeerMessage) => unknown;
  createConnection: () => RTCPeerConnection;
  /** Proves to the other participants that this client belongs to the session. */
  token: string;
  /** Whether the token proves that the client with this id belongs to the session. */
  admits: (token: string, clientId: string) => boolean | Promise<boolean>;
  onStreamCreated: (stream: SessionStream) => void;
  onStreamDestroyed: (stream: SessionStream) => void;
  onStreamChanged: (stream: SessionStream, property: 'hasAudio' | 'hasVideo') => void;
  onMedia: (streamId: string, media: MediaStream) => void;
}

interface Own {
  stream: SessionStream;
  media: MediaStream;
  viewers: Map<string, RTCPeerConnection>;
  /** Everybody who was ever connected. */
  reached: Set<string>;
}

interface Other {
  stream: SessionStream;
  owner: string;
  wanted?: Wanted;
  connection?: RTCPeerConnection;
  /** Runs while a new connection to the owner is awaited. When it ends, the stream counts as gone. */
  patience?: ReturnType<typeof setTimeout>;
}

const PATIENCE = 10_000;
const GATHERING = 2000;
/** Before a message is sent again that couldn't be sent. */
const PAUSE = 2000;

/** Waits until the description includes all network addresses: no further messages are needed then. */
async function completeDescription(connection: RTCPeerConnection): Promise<string> {
  if (connection.iceGatheringState !== 'complete') {
    await new Promise<void>((resolve) => {
      setTimeout(resolve, GATHERING);
      connection.addEventListener('icegatheringstatechange', () => {
        if (connection.iceGatheringState === 'complete') resolve();
      });
    });
  }
  return connection.localDescription?.sdp ?? '';
}

/** The number that a browser gives to each connection, in its description. */
const numberOf = (sdp = '') => /^o=\S+ (\S+)/m.exec(sdp)?.[1];

const trackOf = (media: MediaStream, kind: string) => media.getTracks().find((track) => track.kind === kind);

/**
 * Reads a stream that another participant has announced. Their program may send anything, so the result is
 * null for what can't be played.
 */
function readStream(value: Partial<Record<keyof SessionStream, unknown>> | undefined): SessionStream | null {
  const { streamId, name, hasAudio, hasVideo, width, height } = value ?? {};
  if (typeof streamId !== 'string' || typeof name !== 'string') return null;
  return {
    streamId,
    name,
    hasAudio: Boolean(hasAudio),
    hasVideo: Boolean(hasVideo),
    width: Number.isFinite(width) ? (width as number) : 0,
    height: Number.isFinite(height) ? (height as number) : 0,
  };
}

/** One participant of a session: each stream goes straight from its owner to everybody who wants it. */
export class VideoPeers {
  private readonly options: PeerOptions;
  private readonly own = new Map<string, Own>();
  private readonly others = new Map<string, Other>();
  /** Streams that counted as gone once. Their owner may still have a connection that leads nowhere. */
  private readonly lost = new Set<string>();
  /** Settles when all messages so far are handled: checking a token must not change their order. */
  private turn = Promise.resolve();

  constructor(options: PeerOptions) {
    this.options = options;
  }

  /** Call this once messages arrive: the other participants answer with their streams. */
  greet() {
    void this.send({ kind: 'hello' });
  }

  publish(streamId: string, media: MediaStream, details: Details): SessionStream {
    const stream = { streamId, ...details };
    this.own.set(streamId, { stream, media, viewers: new Map(), reached: new Set() });
    void this.announceStream(stream);
    return stream;
  }

  /** Switches sound or picture off and on for everybody. */
  change(streamId: string, changes: Partial<Details>) {
    const own = this.own.get(streamId);
    if (!own) return;
    own.stream = { ...own.stream, ...changes };
    for (const track of own.media.getTracks()) {
      track.enabled = track.kind === 'audio' ? own.stream.hasAudio : own.stream.hasVideo;
    }
    void this.announceStream(own.stream);
  }

  unpublish(streamId: string) {
    const own = this.own.get(streamId);
    if (!own) return;
    this.own.delete(streamId);
    for (const connection of own.viewers.values()) connection.close();
    return this.send({ kind: 'gone', streamId });
  }

  /** Asks the owner of a stream for its sound and picture, or for only one of them. */
  want(streamId: string, wanted: Wanted) {
    const other = this.others.get(streamId);
    if (!other) return;
    const { wanted: before = { audio: false, video: false } } = other;
    if (before.audio === wanted.audio && before.video === wanted.video) return;
    other.wanted = wanted;
    this.ask(other, !other.connection && this.lost.has(streamId));
  }

  receive(from: string, message: PeerMessage) {
    const { ownId, admits } = this.options;
    if (!message || from === ownId || (message.to !== undefined && message.to !== ownId)) return;
    const { kind, token = '' } = message;
    this.turn = this.turn
      .then(async () => {
        // Only members may announce a stream or ask for one. Other messages refer to such a stream.
        if ((kind === 'stream' || kind === 'want') && !(await admits(token, from))) return;
        this.follow(from, message);
      })
      .catch(() => undefined);
  }

  /** Resolves with whether the message could be sent. */
  private async send(message: PeerMessage): Promise<boolean> {
    try {
      await this.options.send(message);
      return true;
    } catch {
      return false;
    }
  }

  private async announceStream(stream: SessionStream, to?: string, isAgain?: boolean): Promise<void> {
    if (await this.send({ kind: 'stream', to, stream, isAgain, token: this.options.token })) return;
    setTimeout(() => {
      const own = this.own.get(stream.streamId);
      if (own) void this.announceStream(own.stream, to, isAgain);
    }, PAUSE);
  }

  private follow(from: string, message: PeerMessage) {
    const { kind, streamId = '' } = message;
    // Anything but a text would end the app on phones.
    // Seen with react-native-webrtc 155.0.
    const sdp = typeof message.sdp === 'string' ? message.sdp : '';
    const stream = readStream(message.stream);
    if (kind === 'hello') {
      for (const own of this.own.values()) void this.announceStream(own.stream, from);
    } else if (kind === 'stream' && stream) this.note(from, stream, message.isAgain);
    else if (kind === 'gone' && this.others.get(streamId)?.owner === from) this.drop(streamId);
    else if (kind === 'want') void this.serve(from, message).catch(() => undefined);
    else if (kind === 'offer') void this.accept(from, streamId, sdp).catch(() => undefined);
    else if (kind === 'answer') {
      const connection = this.own.get(streamId)?.viewers.get(from);
      // Who has asked twice also answers twice.
      if (message.offer && message.offer !== numberOf(connection?.localDescription?.sdp)) return;
      connection?.setRemoteDescription({ type: 'answer', sdp }).catch(() => undefined);
    }
  }

  async close(): Promise<void> {
    const farewells = [...this.own.keys()].map((streamId) => this.unpublish(streamId));
    for (const { connection, patience } of this.others.values()) {
      clearTimeout(patience);
      connection?.close();
    }
    this.others.clear();
    await Promise.allSettled(farewells);
  }

  private note(owner: string, stream: SessionStream, isAgain = false) {
    const known = this.others.get(stream.streamId);
    if (!known) {
      this.others.set(stream.streamId, { stream, owner });
      this.options.onStreamCreated(stream);
      return;
    }
    if (known.owner !== owner) return;
    const before = known.stream;
    known.stream = stream;
    for (const property of ['hasAudio', 'hasVideo'] as const) {
      if (before[property] !== stream[property]) this.options.onStreamChanged(stream, property);
    }
    // The owner may have missed the question for a new connection.
    if (isAgain && known.connection?.connectionState === 'failed') this.ask(known, true);
  }

  private drop(streamId: string) {
    const other = this.others.get(streamId);
    if (!other) return;
    this.others.delete(streamId);
    this.lost.add(streamId);
    clearTimeout(other.patience);
    other.connection?.close();
    this.options.onStreamDestroyed(other.stream);
  }

  private ask(other: Other, isAgain = false) {
    const { stream, owner: to, wanted, connection } = other;
    const { streamId } = stream;
    const message: PeerMessage = { kind: 'want', to, streamId, wanted, isAgain, token: this.options.token };
    void this.send(message).then((isSent) => {
      if (this.others.get(streamId) !== other || other.wanted !== wanted) return;
      const isConnected = other.connection?.connectionState === 'connected';
      if (isAgain ? isConnected : isSent && (connection || isConnected)) return;
      clearTimeout(other.patience);
      // A phone has no network while its owner looks at another app.
      other.patience = isSent
        ? setTimeout(() => this.drop(streamId), PATIENCE)
        : setTimeout(() => this.ask(other, isAgain), PAUSE);
    });
  }

  /** Sends one of this participant's own streams to another participant, or changes what they get of it. */
  private async serve(to: string, { streamId = '', wanted, isAgain }: PeerMessage) {
    const own = this.own.get(streamId);
    if (!own || !wanted) return;
    const { media, viewers, reached } = own;
    const chosen = (['audio', 'video'] as const).map((kind) => ({
      kind,
      track: (wanted[kind] && trackOf(media, kind)) || null,
    }));
    const known = viewers.get(to);
    if (known && !isAgain) {
      const transceivers = known.getTransceivers();
      await Promise.all(chosen.map(({ track }, index) => transceivers[index].sender.replaceTrack(track)));
      return;
    }
    known?.close();
    const connection = this.options.createConnection();
    viewers.set(to, connection);
    connection.addEventListener('connectionstatechange', () => {
      if (connection.connectionState === 'connected') reached.add(to);
      if (connection.connectionState !== 'failed') return;
      connection.close();
      if (viewers.get(to) !== connection) return;
      viewers.delete(to);
      // Who was away for long counts the stream as gone. Where no way ever led, it would come and go for ever.
      if (reached.has(to) && this.own.get(streamId) === own) void this.announceStream(own.stream, to, true);
    });
    for (const { kind, track } of chosen) {
      connection.addTransceiver(track ?? kind, { direction: 'sendonly', streams: [media] });
    }
    await connection.setLocalDescription(await connection.createOffer());
    const sdp = await completeDescription(connection);
    if (viewers.get(to) === connection) void this.send({ kind: 'offer', to, streamId, sdp });
  }

  private async accept(from: string, streamId: string, sdp: string) {
    const other = this.others.get(streamId);
    if (other?.owner !== from) return;
    other.connection?.close();
    const connection = this.options.createConnection();
    other.connection = connection;
    connection.addEventListener('connectionstatechange', () => {
      if (other.connection !== connection) return;
      if (connection.connectionState === 'connected') clearTimeout(other.patience);
      if (connection.connectionState === 'failed') this.ask(other, true);
    });
    connection.addEventListener('track', ({ streams: [media] }) => {
      if (media) this.options.onMedia(streamId, media);
    });
    await connection.setRemoteDescription({ type: 'offer', sdp });
    await connection.setLocalDescription(await connection.createAnswer());
    const answer = await completeDescription(connection);
    void this.send({ kind: 'answer', to: from, streamId, sdp: answer, offer: numberOf(sdp) });
  }

  /** Counts what has arrived so far of all sounds and pictures. */
  async countReceived(): Promise<Record<'audio' | 'video', { bytes: number; lost: number }>> {
    const counts = { audio: { bytes: 0, lost: 0 }, video: { bytes: 0, lost: 0 } };
    for (const { connection } of this.others.values()) {
      const report = await connection?.getStats();
      report?.forEach(({ type, kind, bytesReceived = 0, packetsLost = 0 }) => {
        if (type !== 'inbound-rtp') return;
        const count = counts[kind as 'audio' | 'video'];
        count.bytes += bytesReceived;
        count.lost += packetsLost;
      });
    }
    return counts;
  }
}
