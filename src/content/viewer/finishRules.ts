import { ArtifactModule } from '../../models/module/ArtifactModule';

const { ARTICLE, VIDEO, PODCAST } = ArtifactModule.ArtifactType;

export interface ItemState {
  artifactType: unknown;
  /** Seconds spent on the item, including earlier visits. */
  totalTime: number;
  estimatedDurationInSecs?: number;
  /** The server has taken a report of this visit. */
  isReported: boolean;
  /** For videos: the learner has watched enough of it. */
  isWatched: boolean;
}

const HEARD_SHARE = 0.75;
const EARLY_SHARE = 0.5;

export function mayFinish(state: ItemState): boolean {
  const { artifactType, totalTime, estimatedDurationInSecs = 0, isReported, isWatched } = state;
  if (artifactType === VIDEO) return isWatched;
  if (!isReported) return false;
  return artifactType !== PODCAST || totalTime >= HEARD_SHARE * estimatedDurationInSecs;
}

/** Whether an article was read so quickly that the learner is asked if they are really done. */
export const isEarly = ({ artifactType, totalTime, estimatedDurationInSecs = 0 }: ItemState): boolean =>
  artifactType === ARTICLE && totalTime < EARLY_SHARE * estimatedDurationInSecs;
