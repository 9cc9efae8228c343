import type { RouteKey } from '../RouteNames';
import { allFeatures, type Load, registry, type ScreenRow } from '../registry';

/**
 * A screen outside the home that a later feature brings, in its `rootScreens` or as one of its screens. Until it
 * is built, the notice that says so stands in its place.
 */
export function lateScreen(key: RouteKey): ScreenRow {
  const load: Load = async () => {
    await allFeatures();
    const rows = [registry.rootScreens()[key], registry.screens()[key]];
    const built = rows.map((row) => row?.load).find((own) => own && own !== load);
    return built ? built() : (await import('../ComingSoonView')).ComingSoonView;
  };
  return { load };
}
