import { CurrentLanguage } from '../../core/languages/CurrentLanguage';

export interface PlaybackSpeed {
  label: string;
  rate: number;
}

const times = (rate: number): PlaybackSpeed => ({ label: `${rate}x`, rate });

export const normalSpeed = (): PlaybackSpeed => ({ label: CurrentLanguage.Language.video.normal, rate: 1 });

/** The speeds to choose from. Learners get faster ones only once they have seen the whole video. */
export const playbackSpeeds = (isFasterAllowed: boolean): PlaybackSpeed[] => [
  ...[0.25, 0.5, 0.75].map(times),
  normalSpeed(),
  ...(isFasterAllowed ? [1.25, 1.5, 1.75, 2].map(times) : []),
];
