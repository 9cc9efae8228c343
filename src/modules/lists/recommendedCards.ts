import { shuffle } from '../../core/lib/shuffle';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { ArtifactModule } from '../../models/module/ArtifactModule';
import type { Module } from '../../models/module/Module';
import { toModule } from '../cards/toModule';
import type { RecommendationReply } from './ExploreModulesDataHelper';

const MAX_IN_STRIP = 10;

/**
 * Mixes modules and content items: one module, two items, and so on. What is left of either follows at the
 * end.
 */
function getCombineRecommendedWithArtifactModules(modules: Module[], items: Module[]): Module[] {
  const combined = [...modules];
  for (let taken = 0, place = 1; taken < items.length; taken += 2, place += 3) {
    combined.splice(Math.min(place, combined.length), 0, ...items.slice(taken, taken + 2));
  }
  return combined;
}

/**
 * The cards of a recommendation reply, with the modules in random order. A strip takes only the first ten.
 */
export function toCards({ modules, artefacts }: RecommendationReply, isStrip: boolean): Module[] {
  const most = isStrip ? MAX_IN_STRIP : Number.POSITIVE_INFINITY;
  const chosen = shuffle(modules).slice(0, most).map(toModule);
  const items = ApplicationSettingsHelper.isArtifactModuleConfigEnable ? artefacts.slice(0, most) : [];
  return getCombineRecommendedWithArtifactModules(
    chosen,
    items.map((record) => new ArtifactModule(record)),
  ).slice(0, most);
}
