// Import nothing but `mediaServer.ts`: pages outside the app that take part in a session run both as they are.
import { completeDescription, countBytes, type MediaServer, ServerLink } from './mediaServer.ts';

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

/** Where the media server has a stream, and whether it has sound and a picture. */
interface Place extends Wanted {
  /** The end of the stream's name there. Somebody who knows only this can't get the stream. */
  nameEnd: string;
}

interface PeerMessage {
  kind: 'hello' | 'stream' | 'gone' | 'want' | 'offer' | 'answer';
  /** The receiver's id. Without it, the message is for everybody. */
  to?: string;
  streamId?: string;
  stream?: SessionStream;
  /** With "stream": where everybody who knows the media server gets the stream. */
  place?: Place;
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
  /**
   * Each stream is sent to this server once, and everybody gets it from there. Without a server, it is sent
   * to each participant directly.
   */
  server?: MediaServer;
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
  link?: ServerLink;
  /** Missing until the stream has reached the server. */
  place?: Place;
}

interface Other {
  stream: SessionStream;
  owner: string;
  wanted?: Wanted;
  connection?: RTCPeerConnection;
  /** Runs while a sign of the owner is awaited. When it ends, the stream counts as gone. */
  patience?: ReturnType<typeof setTimeout>;
  place?: Place;
  arrival?: Arrival;
}

/** A stream that comes from the media server */
interface Arrival {
  link: ServerLink;
  timer: ReturnType<typeof setInterval>;
  bytes: number;
  /** How many looks in a row have found nothing new. */
  silence: number;
  /** The owner has said that the stream continues, though nothing arrives. */
  isConfirmed: boolean;
  /** The question to the owner that has no answer yet */
  question?: object;
}

const PATIENCE = 10_000;
/** How long the owner waits for an answer to an offer. */
const ANSWER_TIME = 20_000;
/** Between two looks at what arrives from the media server. */
const LOOK = 5000;
/** Before a message is sent again that couldn't be sent. */
const PAUSE = 2000;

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

/** Only `nameEnd` comes from others: it must not lead to another address. */
function readPlace(value: Partial<Record<keyof Place, unknown>> | undefined): Place | undefined {
  const { nameEnd, audio, video } = value ?? {};
  if (typeof nameEnd !== 'string' || !/^[\w-]+$/.test(nameEnd)) return undefined;
  return { nameEnd, audio: Boolean(audio), video: Boolean(video) };
}

const KINDS = ['audio', 'video'] as const;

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
    const own: Own = { stream, media, viewers: new Map(), reached: new Set() };
    this.own.set(streamId, own);
    if (this.options.server) own.link = this.sendToServer(own, this.options.server);
    else void this.announceStream(stream);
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
    own.link?.close();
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
    if (this.options.server && other.place) this.getFromServer(other);
    else this.ask(other, !other.connection && this.lost.has(streamId));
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
    const { link, place } = this.own.get(stream.streamId) ?? {};
    // Wait until the media server has the stream: otherwise, everybody would ask this device for it.
    if (link && !place) return;
    if (await this.send({ kind: 'stream', to, stream, place, isAgain, token: this.options.token })) return;
    setTimeout(() => {
      const own = this.own.get(stream.streamId);
      if (own) void this.announceStream(own.stream, to, isAgain);
    }, PAUSE);
  }

  private follow(from: string, message: PeerMessage) {
    const { kind, streamId = '' } = message;
    // Anything but a string would crash the app on phones.
    // Seen with react-native-webrtc 155.0.
    const sdp = typeof message.sdp === 'string' ? message.sdp : '';
    const stream = readStream(message.stream);
    if (kind === 'hello') {
      // Somebody who asks only this participant is missing a stream, and others may be, too: tell everybody.
      const to = message.to ? undefined : from;
      for (const own of this.own.values()) void this.announceStream(own.stream, to);
    } else if (kind === 'stream' && stream) {
      this.note(from, stream, readPlace(message.place), message.isAgain);
    } else if (kind === 'gone' && this.others.get(streamId)?.owner === from) this.drop(streamId);
    else if (kind === 'want') void this.serve(from, message).catch(() => undefined);
    else if (kind === 'offer') void this.accept(from, streamId, sdp).catch(() => undefined);
    else if (kind === 'answer') {
      const connection = this.own.get(streamId)?.viewers.get(from);
      // Somebody who has asked twice also answers twice: only the answer to the newest offer counts.
      if (message.offer && message.offer !== numberOf(connection?.localDescription?.sdp)) return;
      connection?.setRemoteDescription({ type: 'answer', sdp }).catch(() => undefined);
    }
  }

  async close(): Promise<void> {
    const farewells = [...this.own.keys()].map((streamId) => this.unpublish(streamId));
    for (const other of this.others.values()) this.stopGetting(other);
    this.others.clear();
    await Promise.allSettled(farewells);
  }

  private note(owner: string, stream: SessionStream, place: Place | undefined, isAgain = false) {
    const known = this.others.get(stream.streamId);
    if (!known) {
      this.others.set(stream.streamId, { stream, owner, place });
      this.options.onStreamCreated(stream);
      return;
    }
    if (known.owner !== owner) return;
    const before = known.stream;
    known.stream = stream;
    for (const property of ['hasAudio', 'hasVideo'] as const) {
      if (before[property] !== stream[property]) this.options.onStreamChanged(stream, property);
    }
    const last = known.place;
    known.place = place;
    if (known.arrival && place) {
      this.settle(known, known.arrival);
      known.arrival.isConfirmed = true;
      if (JSON.stringify(last) !== JSON.stringify(place)) this.getFromServer(known);
      return;
    }
    // The owner may have missed the question for a new connection, or has left and come back since.
    const state = known.connection?.connectionState;
    const isBroken = state === 'disconnected' || state === 'failed';
    if (isBroken || (isAgain && known.wanted && state !== 'connected')) this.ask(known, true);
  }

  private drop(streamId: string) {
    const other = this.others.get(streamId);
    if (!other) return;
    this.others.delete(streamId);
    this.lost.add(streamId);
    this.stopGetting(other);
    this.options.onStreamDestroyed(other.stream);
  }

  private stopGetting(other: Other) {
    clearTimeout(other.patience);
    other.connection?.close();
    clearInterval(other.arrival?.timer);
    other.arrival?.link.close();
    other.arrival = undefined;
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
      // If the message couldn't be sent, ask again: a phone has no network while people look at another app.
      other.patience = isSent
        ? setTimeout(() => this.drop(streamId), PATIENCE)
        : setTimeout(() => this.ask(other, isAgain), PAUSE);
    });
  }

  private sendToServer(own: Own, server: MediaServer): ServerLink {
    const { media } = own;
    return new ServerLink({
      ...this.options,
      server,
      way: 'whip',
      // A new name for each connection: servers keep the last one for a while after its connection broke.
      nameEnd: () => Math.random().toString(36).slice(2),
      prepare: (connection) => {
        for (const track of media.getTracks()) {
          connection.addTransceiver(track, { direction: 'sendonly', streams: [media] });
        }
      },
      isUp: ({ connectionState }) => connectionState === 'connected',
      onUp: (nameEnd) => {
        const [audio, video] = KINDS.map((kind) => trackOf(media, kind) !== undefined);
        own.place = { nameEnd, audio, video };
        void this.announceStream(own.stream);
      },
    });
  }

  /** Gets the wanted parts of a stream. A connection that works stays until the new one does. */
  private getFromServer(other: Other) {
    const { server, onMedia } = this.options;
    const kinds = () => KINDS.filter((kind) => other.wanted?.[kind] && other.place?.[kind]);
    if (!server || kinds().length === 0) {
      this.stopGetting(other);
      return;
    }
    if (other.arrival) {
      other.arrival.link.connect();
      return;
    }
    let media: MediaStream | undefined;
    const link = new ServerLink({
      ...this.options,
      server,
      way: 'whep',
      nameEnd: () => other.place?.nameEnd ?? '',
      prepare: (connection) => {
        for (const kind of kinds()) connection.addTransceiver(kind, { direction: 'recvonly' });
        connection.addEventListener('track', ({ streams }) => {
          media = streams[0];
        });
      },
      isUp: async (connection) => (await countBytes(connection)) > 0,
      onUp: () => {
        arrival.bytes = 0;
        if (media) onMedia(other.stream.streamId, media);
      },
    });
    // Participants look at different moments: when the first one asks the owner, the answer is for all.
    const timer = setInterval(() => void this.look(other, arrival), LOOK * (0.75 + Math.random() / 2));
    const arrival: Arrival = { link, timer, bytes: 0, silence: 0, isConfirmed: false };
    other.arrival = arrival;
  }

  /** Some servers keep up a connection after the owner has vanished: only what arrives counts. */
  private async look(other: Other, arrival: Arrival) {
    const bytes = await countBytes(arrival.link.connection).catch(() => 0);
    if (other.arrival !== arrival) return;
    if (bytes > arrival.bytes) {
      arrival.bytes = bytes;
      arrival.silence = 0;
      arrival.isConfirmed = false;
      this.settle(other, arrival);
      return;
    }
    arrival.silence += 1;
    // Ask less and less often: during a call, a phone sends nothing, and the whole class would keep asking.
    if (Math.log2(arrival.silence) % 1 !== 0) return;
    if (!arrival.isConfirmed && !arrival.question) this.askOwner(other, arrival);
    // Without a connection, an attempt is still waiting for the server: let it continue.
    if (arrival.isConfirmed && arrival.link.connection) arrival.link.connect();
    arrival.isConfirmed = false;
  }

  /** Asks the owner whether a stream continues, and where. */
  private askOwner(other: Other, arrival: Arrival) {
    const question = {};
    arrival.question = question;
    void this.send({ kind: 'hello', to: other.owner }).then((isSent) => {
      if (other.arrival !== arrival || arrival.question !== question) return;
      other.patience = isSent
        ? setTimeout(() => this.drop(other.stream.streamId), PATIENCE)
        : setTimeout(() => this.askOwner(other, arrival), PAUSE);
    });
  }

  private settle(other: Other, arrival: Arrival) {
    arrival.question = undefined;
    clearTimeout(other.patience);
  }

  /** Sends one of this participant's own streams to another participant, or changes what they get of it. */
  private async serve(to: string, { streamId = '', wanted, isAgain }: PeerMessage) {
    const own = this.own.get(streamId);
    if (!own || !wanted) return;
    const { media, viewers, reached } = own;
    const chosen = KINDS.map((kind) => ({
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
    const giveUp = (mayReturn = reached.has(to)) => {
      connection.close();
      if (viewers.get(to) !== connection) return;
      viewers.delete(to);
      // Somebody who was away for a long time treats the stream as gone: announce it again. But if no
      // connection to them has ever worked, the stream would come and go forever.
      if (mayReturn && this.own.get(streamId) === own) void this.announceStream(own.stream, to, true);
    };
    connection.addEventListener('connectionstatechange', () => {
      if (connection.connectionState === 'connected') reached.add(to);
      if (connection.connectionState === 'failed') giveUp();
    });
    // A connection whose offer gets no answer never fails by itself. The very first offer may have been lost, too.
    setTimeout(
      () => connection.connectionState === 'new' && giveUp(!isAgain || reached.has(to)),
      ANSWER_TIME,
    );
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
    const last = other.connection;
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
    try {
      await connection.setRemoteDescription({ type: 'offer', sdp });
      await connection.setLocalDescription(await connection.createAnswer());
    } finally {
      // Not earlier: an iPhone in the background refuses to begin a sound once the last one has ended.
      last?.close();
    }
    const answer = await completeDescription(connection);
    void this.send({ kind: 'answer', to: from, streamId, sdp: answer, offer: numberOf(sdp) });
  }

  /** Counts what has arrived so far of all sounds and pictures. */
  async countReceived(): Promise<Record<'audio' | 'video', { bytes: number; lost: number }>> {
    const counts = { audio: { bytes: 0, lost: 0 }, video: { bytes: 0, lost: 0 } };
    for (const { connection, arrival } of this.others.values()) {
      const report = await (arrival?.link.connection ?? connection)?.getStats();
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
