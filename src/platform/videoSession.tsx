import { createContext, type ReactNode, useContext, useEffect, useEffectEvent, useState } from 'react';
import { Platform, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { appState } from './appState';
import { keepSoundOpen } from './audioMode';
import { buildSettings } from './buildSettings';
import { startCallSound } from './callSound';
import { createChannelClient } from './channels';
import { readIceServers } from './iceServers';
import { network } from './network';
import { peerMedia } from './peerMedia';
import { randomUUID } from './random';
import { type SessionStream, VideoPeers } from './videoPeers';

// This file loads the large client of `channels.ts`: import it only from code that `import()` loads.

export type { SessionStream };

/** Decides who may take part. Each participant shows a token that belongs to their client id. */
export interface VideoAccess {
  tokenFor(clientId: string): string;
  admits(token: string, clientId: string): boolean;
  /** The same text for all who may take part. Others can't work it out. */
  room: string;
}

interface VideoSessionProps {
  /** Also the name of the channel on which the participants find one another. */
  sessionId: string;
  access: VideoAccess;
  onConnected?: () => void;
  onDisconnected?: () => void;
  onStreamCreated?: (stream: SessionStream) => void;
  onStreamDestroyed?: (stream: SessionStream) => void;
  onStreamPropertyChanged?: (change: {
    stream: SessionStream;
    changedProperty: 'hasAudio' | 'hasVideo';
    newValue: boolean;
  }) => void;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

const { MEDIA_SERVER, VIDEO_SESSION_SERVERS } = buildSettings;
const helpers = { iceServers: readIceServers(VIDEO_SESSION_SERVERS) };

interface Joined {
  peers: VideoPeers;
  /** The streams that have arrived so far, by stream id. */
  media: Record<string, MediaStream>;
}

const Session = createContext<Joined | null>(null);

/** Joins a video session for as long as this component is mounted. */
export function VideoSession(props: VideoSessionProps) {
  const { sessionId, access } = props;
  const [peers, setPeers] = useState<VideoPeers | null>(null);
  const [media, setMedia] = useState<Joined['media']>({});
  const [isPhoneCall, setPhoneCall] = useState(false);
  const notify = useEffectEvent((say: (handlers: VideoSessionProps) => void) => say(props));

  useEffect(() => {
    const ownId = randomUUID();
    const client = createChannelClient({
      subscribeKey: buildSettings.PUBNUB_SUBSCRIBE_KEY,
      publishKey: buildSettings.PUBNUB_PUBLISH_KEY,
      uuid: ownId,
    });
    let isOpen = true;
    let isCalling = false;
    let endCallSound: (() => void) | undefined;
    const joined = new VideoPeers({
      ownId,
      token: access.tokenFor(ownId),
      admits: access.admits,
      send: (message) => client.publish({ channel: sessionId, message, storeInHistory: false }),
      createConnection: () => {
        const connection = peerMedia.createConnection(helpers);
        // Phones play a sound as soon as it arrives, which may be long before `onMedia`.
        connection.addEventListener('track', ({ track }) => {
          if (isCalling && track.kind === 'audio') track.enabled = false;
        });
        return connection;
      },
      server: MEDIA_SERVER ? { address: MEDIA_SERVER, room: access.room } : undefined,
      onStreamCreated: (stream) => notify(({ onStreamCreated }) => onStreamCreated?.(stream)),
      onStreamDestroyed: (stream) => {
        setMedia(({ [stream.streamId]: _, ...others }) => others);
        notify(({ onStreamDestroyed }) => onStreamDestroyed?.(stream));
      },
      onStreamChanged: (stream, changedProperty) =>
        notify(({ onStreamPropertyChanged }) =>
          onStreamPropertyChanged?.({ stream, changedProperty, newValue: stream[changedProperty] }),
        ),
      onMedia: (streamId, arrived) => {
        if (!isOpen) return;
        endCallSound ??= startCallSound((isOn) => {
          isCalling = isOn;
          setPhoneCall(isOn);
        });
        setMedia((before) => ({ ...before, [streamId]: arrived }));
      },
    });
    const stopListening = client.addListener(
      ({ publisher, message }) => isOpen && joined.receive(publisher, message),
    );
    client.subscribe({ channels: [sessionId] });
    void client.whenSubscribed().then(() => {
      if (!isOpen) return;
      joined.greet();
      setPeers(joined);
      notify(({ onConnected }) => onConnected?.());
    });
    const stopWatching = network.subscribe(({ isConnected }) => {
      if (!isConnected) notify(({ onDisconnected }) => onDisconnected?.());
    });
    return () => {
      isOpen = false;
      stopListening();
      stopWatching();
      setPeers(null);
      setMedia({});
      setPhoneCall(false);
      void joined.close().finally(() => {
        client.unsubscribeAll();
        client.stop();
      });
      endCallSound?.();
    };
  }, [sessionId, access]);

  useEffect(() => {
    const tracks = Object.values(media).flatMap((stream) => stream.getAudioTracks());
    for (const track of tracks) track.enabled = !isPhoneCall;
  }, [isPhoneCall, media]);

  return (
    <Session.Provider value={peers && { peers, media }}>
      <View style={props.style}>{props.children}</View>
    </Session.Provider>
  );
}

interface VideoPublisherProps {
  publishVideo: boolean;
  cameraPosition: 'front' | 'back';
  name: string;
  onStreamCreated?: (stream: SessionStream) => void;
  onStreamDestroyed?: (stream: SessionStream) => void;
  /** Called if sending fails, mostly because the app may not use the microphone. */
  onError?: (failure: unknown) => void;
}

/** Sends the microphone, and with `publishVideo` the camera, for as long as this component is mounted. */
export function VideoPublisher(props: VideoPublisherProps) {
  const { publishVideo: hasVideo, cameraPosition, name } = props;
  const peers = useContext(Session)?.peers;
  const notify = useEffectEvent((say: (handlers: VideoPublisherProps) => void) => say(props));

  // Otherwise, the end of a sound in the app would turn an iPhone's microphone off, too.
  useEffect(() => {
    const kept = keepSoundOpen().catch(() => undefined);
    return () => void kept.then((close) => close?.());
  }, []);

  useEffect(() => {
    if (!peers) return;
    let isOpen = true;
    let end = () => {};
    const publish = async () => {
      const captured = await peerMedia.capture({ hasVideo, isFront: cameraPosition === 'front' });
      const release = () => peerMedia.end(captured);
      if (!isOpen) {
        release();
        return;
      }
      // Phones leave out what the app may not use, and fail only if nothing remains.
      if (captured.getAudioTracks().length === 0) {
        release();
        throw new Error('The microphone is not allowed');
      }
      const [picture] = captured.getVideoTracks();
      const { width = 0, height = 0 } = picture?.getSettings() ?? {};
      const details = { name, hasAudio: true, hasVideo: Boolean(picture), width, height };
      const stream = peers.publish(randomUUID(), captured, details);
      // Android takes the camera from an app that people leave for a minute, and it stays off until it is opened again.
      // Seen with react-native-webrtc 155.0.
      const stopWatching = appState.subscribe((state) => {
        if (Platform.OS !== 'android' || state !== 'active' || !picture?.enabled) return;
        picture.enabled = false;
        picture.enabled = true;
      });
      end = () => {
        stopWatching();
        peers.unpublish(stream.streamId);
        release();
        notify(({ onStreamDestroyed }) => onStreamDestroyed?.(stream));
      };
      notify(({ onStreamCreated }) => onStreamCreated?.(stream));
    };
    publish().catch((failure) => isOpen && notify(({ onError }) => onError?.(failure)));
    return () => {
      isOpen = false;
      end();
    };
  }, [peers, hasVideo, cameraPosition, name]);
  return null;
}

export interface SubscriberSettings {
  subscribeToAudio: boolean;
  subscribeToVideo: boolean;
  /** Shows the whole picture, even if that leaves empty borders. */
  isWhole?: boolean;
  style?: ViewStyle;
}

interface Received {
  bytesReceived: number;
  packetsLost: number;
}

interface VideoSubscriberProps {
  /** The settings of each stream, by stream id. */
  streams: Record<string, SubscriberSettings>;
  /** Called when the first sound or picture has arrived. */
  onConnected?: () => void;
  onStats?: (stats: { audio: Received; video: Received }) => void;
  style?: StyleProp<ViewStyle>;
}

/** Milliseconds between reports: in a large class, all go to the few people who follow the figures. */
const COUNTING = 30_000;
/** The first report comes sooner: until then, those people see nothing but zeros. */
const FIRST_COUNT = 5000;

/** Plays the streams of the session, each in its own size. */
export function VideoSubscriber(props: VideoSubscriberProps) {
  const { streams } = props;
  const { peers, media = {} } = useContext(Session) ?? {};
  const notify = useEffectEvent((say: (handlers: VideoSubscriberProps) => void) => say(props));

  useEffect(() => {
    for (const [streamId, { subscribeToAudio, subscribeToVideo }] of Object.entries(streams)) {
      peers?.want(streamId, { audio: subscribeToAudio, video: subscribeToVideo });
    }
  }, [peers, streams]);

  const hasMedia = Object.keys(media).length > 0;
  useEffect(() => {
    if (!peers || !hasMedia) return;
    notify(({ onConnected }) => onConnected?.());
    const count = async () => {
      const { audio, video } = await peers.countReceived();
      const told = ({ bytes, lost }: typeof audio) => ({ bytesReceived: bytes, packetsLost: lost });
      notify(({ onStats }) => onStats?.({ audio: told(audio), video: told(video) }));
    };
    const tell = () => void count().catch(() => undefined);
    const first = setTimeout(tell, FIRST_COUNT);
    const timer = setInterval(tell, COUNTING);
    return () => {
      clearTimeout(first);
      clearInterval(timer);
    };
  }, [peers, hasMedia]);

  return (
    <View style={[styles.subscriber, props.style]}>
      {Object.entries(streams).map(([streamId, { subscribeToVideo, isWhole, style }]) => {
        // Others choose these ids: every object has something under "constructor".
        const arrived = Object.hasOwn(media, streamId) && media[streamId];
        return (
          arrived && (
            // Hide a stream whose picture is turned off: its last picture would stay visible.
            <View key={streamId} style={[styles.stream, style, !subscribeToVideo && styles.unseen]}>
              <peerMedia.View media={arrived} isWhole={isWhole} />
            </View>
          )
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  subscriber: { overflow: 'hidden' },
  stream: { position: 'absolute', overflow: 'hidden' },
  unseen: { opacity: 0 },
});
