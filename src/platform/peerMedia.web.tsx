import { createElement, useEffect, useRef } from 'react';
import type { PeerMedia, PeerMediaViewProps } from './peerMedia';

function View({ media, isWhole }: PeerMediaViewProps) {
  const element = useRef<HTMLVideoElement>(null);
  useEffect(() => {
    const video = element.current;
    if (!video) return;
    video.srcObject = media;
    // Browsers refuse sound before the first tap on the page: play without sound until then.
    video.play().catch(() => {
      video.muted = true;
      video.play().catch(() => undefined);
    });
    const unmute = () => {
      video.muted = false;
    };
    document.addEventListener('click', unmute);
    return () => {
      document.removeEventListener('click', unmute);
      video.srcObject = null;
    };
  }, [media]);
  return createElement('video', {
    ref: element,
    playsInline: true,
    style: { width: '100%', height: '100%', objectFit: isWhole ? 'contain' : 'cover' },
  });
}

export const peerMedia: PeerMedia = {
  createConnection: (configuration) => new RTCPeerConnection(configuration),
  capture: ({ hasVideo, isFront }) =>
    navigator.mediaDevices.getUserMedia({
      audio: true,
      video: hasVideo && { facingMode: isFront ? 'user' : 'environment' },
    }),
  end: (captured) => {
    for (const track of captured.getTracks()) track.stop();
  },
  View,
};
