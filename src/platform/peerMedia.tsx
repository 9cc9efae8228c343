import type { ComponentType } from 'react';
import { StyleSheet } from 'react-native';
import { mediaDevices, RTCPeerConnection, RTCView } from 'react-native-webrtc';

export interface PeerMediaViewProps {
  media: MediaStream;
  isWhole?: boolean;
}

/** Sends sound and picture straight from one device to another (WebRTC). */
export interface PeerMedia {
  createConnection(configuration: { iceServers: RTCIceServer[] }): globalThis.RTCPeerConnection;
  /** Opens the microphone, and with `hasVideo` the camera. Rejects without permission. */
  capture(options: { hasVideo: boolean; isFront: boolean }): Promise<MediaStream>;
  /** Turns off what `capture` has opened. */
  end(captured: MediaStream): void;
  /** Shows the picture, filling its parent. */
  View: ComponentType<PeerMediaViewProps>;
}

// The package's objects work like the browser's, but have their own types.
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
  end: (captured) => {
    for (const track of captured.getTracks()) track.stop();
    // A stopped camera would keep its thread and its memory until the app ends.
    asBrowsers<{ release(): void }>(captured).release();
  },
  View: ({ media, isWhole }) => (
    <RTCView
      streamURL={asBrowsers<{ toURL(): string }>(media).toURL()}
      objectFit={isWhole ? 'contain' : 'cover'}
      style={StyleSheet.absoluteFill}
    />
  ),
};
