import type { ComponentType } from 'react';
import { StyleSheet } from 'react-native';
import { mediaDevices, RTCPeerConnection, RTCView } from 'react-native-webrtc';

export interface PeerMediaViewProps {
  media: MediaStream;
  isWhole?: boolean;
}

/** The system's own way to send sound and picture from one device to another. */
export interface PeerMedia {
  createConnection(configuration: { iceServers: { urls: string[] }[] }): globalThis.RTCPeerConnection;
  /** The microphone, and the camera where it is wanted. Rejects without permission. */
  capture(options: { hasVideo: boolean; isFront: boolean }): Promise<MediaStream>;
  /** Fills its place with the picture. */
  View: ComponentType<PeerMediaViewProps>;
}

// The package has the browser's interface under types of its own.
const asBrowsers = <Type,>(value: unknown) => value as Type;

export const peerMedia: PeerMedia = {
  createConnection: (configuration) =>
    asBrowsers<globalThis.RTCPeerConnection>(new RTCPeerConnection(configuration)),
  capture: async ({ hasVideo, isFront }) =>
    asBrowsers<MediaStream>(
      await mediaDevices.getUserMedia({
        audio: true,
        video: hasVideo && { facingMode: isFront ? 'user' : 'environment' },
      }),
    ),
  View: ({ media, isWhole }) => (
    <RTCView
      streamURL={asBrowsers<{ toURL(): string }>(media).toURL()}
      objectFit={isWhole ? 'contain' : 'cover'}
      style={StyleSheet.absoluteFill}
    />
  ),
};
