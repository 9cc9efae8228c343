import { ArtifactModule } from '../../models/module/ArtifactModule';

const { ARTICLE, VIDEO, PODCAST } = ArtifactModule.ArtifactType;

export interface ItemState {
  artifactType: unknown;
  /** Seconds, earlier visits included. */
  totalTime: number;
  estimatedDurationInSecs?: number;
  /** The server knows of this visit. */
  isReported: boolean;
  /** Of a film: enough of it was watched. */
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

/** Whoever reads this fast is asked whether they are done. */
export const isEarly = ({ artifactType, totalTime, estimatedDurationInSecs = 0 }: ItemState): boolean =>
  artifactType === ARTICLE && totalTime < EARLY_SHARE * estimatedDurationInSecs;
