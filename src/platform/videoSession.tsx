import { type ReactNode, useEffect, useRef } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

export interface SessionStream {
  streamId: string;
  name: string;
  hasAudio: boolean;
  hasVideo: boolean;
  width: number;
  height: number;
}

export interface VideoSessionProps {
  apiKey: string;
  sessionId: string;
  token: string;
  options?: Record<string, unknown>;
  onConnected?: () => void;
  onDisconnected?: () => void;
  onStreamCreated?: (stream: SessionStream) => void;
  onStreamDestroyed?: (stream: SessionStream) => void;
  onStreamPropertyChanged?: (change: {
    stream: SessionStream;
    changedProperty: string;
    newValue: unknown;
  }) => void;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

export interface VideoPublisherProps {
  publishAudio: boolean;
  publishVideo: boolean;
  cameraPosition?: 'front' | 'back';
  name: string;
  onStreamCreated?: (stream: SessionStream) => void;
  onStreamDestroyed?: (stream: SessionStream) => void;
  style?: StyleProp<ViewStyle>;
}

export interface SubscriberSettings {
  subscribeToAudio: boolean;
  subscribeToVideo: boolean;
  style?: ViewStyle;
}

export interface VideoSubscriberProps {
  /** For streams without an entry of their own. */
  defaults: SubscriberSettings;
  /** By stream id. */
  streams: Record<string, SubscriberSettings>;
  onConnected?: () => void;
  onVideoStats?: (stats: { videoBytesReceived: number; videoPacketsLost: number }) => void;
  onAudioStats?: (stats: { audioBytesReceived: number; audioPacketsLost: number }) => void;
  onVideoDisabled?: (reason: string) => void;
  onVideoEnabled?: () => void;
}

interface MountedParts {
  session: VideoSessionProps | null;
  publisher: VideoPublisherProps | null;
  subscriber: VideoSubscriberProps | null;
}

/** What is on screen now, with its handlers: tests play the service through it. */
export const mountedVideoParts: MountedParts = { session: null, publisher: null, subscriber: null };

/** The vendor's client is not part of this build: a session never connects. */
export const isVideoSessionAvailable = false;

function useMountedPart<Part extends keyof MountedParts>(part: Part, props: MountedParts[Part]): void {
  const held = useRef(props);
  useEffect(() => {
    held.current = props;
    mountedVideoParts[part] = props;
  });
  useEffect(
    () => () => {
      if (mountedVideoParts[part] === held.current) mountedVideoParts[part] = null;
    },
    [part],
  );
}

export function VideoSession(props: VideoSessionProps) {
  useMountedPart('session', props);
  return <View style={props.style}>{props.children}</View>;
}

export function VideoPublisher(props: VideoPublisherProps) {
  useMountedPart('publisher', props);
  return <View style={props.style} />;
}

export function VideoSubscriber(props: VideoSubscriberProps) {
  useMountedPart('subscriber', props);
  return null;
}
