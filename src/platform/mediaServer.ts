// Keep this file free of imports: pages outside the app that take part in a session run it as it is.

/** A server that takes streams by WHIP and gives them by WHEP. */
export interface MediaServer {
  /** Has the placeholders "{stream}" and "{way}", and "{token}" if the server takes none in a header. */
  address: string;
  /** How the names of all streams of the session begin. Only its members can work it out. */
  room: string;
}

interface LinkOptions {
  server: MediaServer;
  token: string;
  way: 'whip' | 'whep';
  createConnection: () => RTCPeerConnection;
  /** The end of the stream's name, for each new connection. */
  nameEnd: () => string;
  /** Adds to a new connection what it shall send or get. */
  prepare: (connection: RTCPeerConnection) => void;
  isUp: (connection: RTCPeerConnection) => boolean | Promise<boolean>;
  onUp: (nameEnd: string) => void;
}

const GATHERING = 2000;
/** Before the server is asked again. */
const PAUSE = 2000;
/** How long the last connection stays open beside the new one: players take a moment to change over. */
const SWITCHING = 300;
/** How long a connection may take. */
const PATIENCE = 10_000;
const BROKEN: RTCPeerConnectionState[] = ['disconnected', 'failed', 'closed'];

const wait = (time: number) => new Promise((resolve) => setTimeout(resolve, time));

/** Waits until the description includes all network addresses: no further messages are needed then. */
export async function completeDescription(connection: RTCPeerConnection): Promise<string> {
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

/**
 * Puts sound and picture of an answer into one stream: players take only one, but some servers name two, or
 * none.
 */
const inOneStream = (sdp: string) =>
  sdp.replace(/^a=msid:.*\r?\n/gm, '').replace(/^a=mid:(.*)$/gm, '$&\r\na=msid:stream $1');

/** Counts what has arrived so far. A server may keep up a connection on which nothing comes any more. */
export async function countBytes(connection?: RTCPeerConnection): Promise<number> {
  let count = 0;
  (await connection?.getStats())?.forEach(({ type, bytesReceived = 0 }) => {
    if (type === 'inbound-rtp') count += bytesReceived;
  });
  return count;
}

/** Keeps up one connection to the server: after each break comes a new one. */
export class ServerLink {
  /** The connection that works at present. */
  connection?: RTCPeerConnection;
  private readonly options: LinkOptions;
  private end = () => {};
  private endAttempt = () => {};

  constructor(options: LinkOptions) {
    this.options = options;
    this.connect();
  }

  /** Reconnects. The last connection stays until the new one works: nobody hears a gap. */
  connect() {
    this.endAttempt();
    const { server, token, way, createConnection, onUp } = this.options;
    const nameEnd = this.options.nameEnd();
    const address = server.address
      .replace('{stream}', server.room + nameEnd)
      .replace('{way}', way)
      .replace('{token}', encodeURIComponent(token));
    const headers: Record<string, string> = server.address.includes('{token}')
      ? {}
      : { Authorization: `Bearer ${token}` };
    const tryAgain = () => {
      const timer = setTimeout(() => this.connect(), PAUSE);
      this.endAttempt = () => clearTimeout(timer);
    };
    let connection: RTCPeerConnection;
    try {
      connection = createConnection();
    } catch {
      // Some browsers have WebRTC turned off, and others make no more connections until they have cleared the memory.
      tryAgain();
      return;
    }
    let place = '';
    let isWanted = true;
    const end = () => {
      isWanted = false;
      connection.close();
      if (place) void fetch(place, { method: 'DELETE', headers, keepalive: true }).catch(() => undefined);
      place = '';
    };
    this.endAttempt = end;

    const open = async () => {
      this.options.prepare(connection);
      await connection.setLocalDescription(await connection.createOffer());
      const body = await completeDescription(connection);
      if (!isWanted) return;
      const reply = await fetch(address, {
        method: 'POST',
        headers: { ...headers, 'Content-Type': 'application/sdp' },
        body,
      });
      // Some servers hide this header from browsers: they notice by themselves that the connection has ended.
      const location = reply.headers.get('Location');
      if (location) place = new URL(location, reply.url || address).href;
      if (!isWanted) end();
      if (!reply.ok) throw new Error(`The media server answered ${reply.status}`);
      const sdp = await reply.text();
      // An answer for a closed connection would crash the app on Android.
      // Seen with react-native-webrtc 155.0.
      if (!isWanted) return;
      await connection.setRemoteDescription({ type: 'answer', sdp: inOneStream(sdp) });
      // A broken connection stays open until now: it may recover, and an iPhone in the background refuses to begin
      // a sound once the last one has ended.
      if (!this.connection) this.end();
    };
    const comeUp = async () => {
      const tooLate = new Promise<never>((_, reject) => {
        setTimeout(() => {
          if (connection.connectionState !== 'connected')
            reject(new Error('The media server can’t be reached'));
        }, PATIENCE);
      });
      tooLate.catch(() => undefined);
      await Promise.race([open(), tooLate]);
      for (
        let pause = 50;
        isWanted && !(await this.options.isUp(connection));
        pause = Math.min(2 * pause, PAUSE)
      ) {
        if (BROKEN.includes(connection.connectionState)) throw new Error('The connection broke');
        await Promise.race([wait(pause), tooLate]);
      }
    };
    comeUp()
      .then(() => {
        if (!isWanted) return;
        setTimeout(this.end, SWITCHING);
        this.end = end;
        this.endAttempt = () => {};
        this.connection = connection;
        connection.addEventListener('connectionstatechange', () => {
          if (!isWanted || this.connection !== connection) return;
          if (!BROKEN.includes(connection.connectionState)) return;
          this.connection = undefined;
          this.connect();
        });
        onUp(nameEnd);
      })
      .catch(() => {
        if (!isWanted) return;
        end();
        tryAgain();
      });
  }

  close() {
    this.endAttempt();
    this.end();
  }
}
