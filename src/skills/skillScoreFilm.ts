import { buildSettings } from '../platform/buildSettings';

/** Explains how scores of skills and roles come about. */
export const skillScoreFilm = () =>
  `${buildSettings.ASSET_STORE_URL}/vantemorassetspublic/appassets/korvalproductassets/korval-skill-scores.mp4`;
