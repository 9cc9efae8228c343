import { buildSettings } from '../platform/buildSettings';

/** A video that explains how the scores of skills and roles are worked out. */
export const skillScoreVideo = () =>
  `${buildSettings.ASSET_STORE_URL}/vantemorassetspublic/appassets/korvalproductassets/korval-skill-scores.mp4`;
