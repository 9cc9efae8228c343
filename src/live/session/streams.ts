import type { SessionStream, SubscriberSettings } from '../../platform/videoSession';

/** The diameter of the instructor's picture. */
export const CIRCLE = 115;

// All apps and pages that take part in a class name their streams like this.
const OWN_WEBCAM = 'Participant~~WebCam~~';
const kinds = {
  instructorWebcam: 'Instructor~~WebCam',
  instructorScreen: 'Instructor~~ScreenShare',
  participantWebcam: 'Participant~~WebCam',
  participantScreen: 'Participant~~ScreenShare',
} as const;

type StreamKind = keyof typeof kinds;

export const isKind = (kind: StreamKind, { name }: SessionStream) => name.includes(kinds[kind]);

interface StreamUser {
  userName: string;
  firstName: string;
  lastName: string;
}

export const streamNameOf = ({ userName, firstName, lastName }: StreamUser) =>
  `${OWN_WEBCAM}${userName}~~${firstName} ${lastName}`;

export function getStudentObject({ name }: SessionStream) {
  const [userName = '', displayName = ''] = name
    .replace(/^Participant~~(?:WebCam|ScreenShare)~~/, '')
    .split('~~');
  return { userName, displayName: displayName.trim() };
}

export const isScreenShared = (streams: SessionStream[]) =>
  streams.some((stream) => isKind('instructorScreen', stream));

const unseen = { width: 0, height: 0 };

/** What to play of each stream, and how large. The instructor's picture makes room for a shared screen. */
export function settingsOf(
  streams: SessionStream[],
  isVideoOff: boolean,
): Record<string, SubscriberSettings> {
  const isShared = isScreenShared(streams);
  const settingsFor = (stream: SessionStream): SubscriberSettings => {
    if (isKind('instructorScreen', stream)) {
      const style = { width: '100%', height: '100%' } as const;
      return { subscribeToAudio: true, subscribeToVideo: true, isWhole: true, style };
    }
    if (isKind('instructorWebcam', stream)) {
      const style = isShared ? unseen : { width: CIRCLE, height: CIRCLE };
      return { subscribeToAudio: true, subscribeToVideo: !isVideoOff, style };
    }
    const isHeard = !isKind('participantScreen', stream);
    const isSeen = isHeard && !isKind('participantWebcam', stream);
    return { subscribeToAudio: isHeard, subscribeToVideo: isSeen, style: unseen };
  };
  return Object.fromEntries(streams.map((stream) => [stream.streamId, settingsFor(stream)]));
}

type InstructorNotice =
  'instructorMutedAudio' | 'instructorMutedVideo' | 'instructorMutedBoth' | 'instructorSharingScreen';

/** What the header says about the instructor's sound and picture. */
export function noticeOf(streams: SessionStream[]): InstructorNotice | null {
  const webcam = streams.find((stream) => isKind('instructorWebcam', stream));
  const { hasAudio, hasVideo } = webcam ?? { hasAudio: true, hasVideo: true };
  if (isScreenShared(streams)) return hasAudio ? 'instructorSharingScreen' : 'instructorMutedAudio';
  if (!hasAudio && !hasVideo) return 'instructorMutedBoth';
  if (!hasAudio) return 'instructorMutedAudio';
  return hasVideo ? null : 'instructorMutedVideo';
}
