import type { RouteKey } from '../RouteNames';
import { allFeatures, type Load, registry, type ScreenRow } from '../registry';

/** A screen outside the home that another feature brings, as one of its screens: it loads once it is asked for. */
export function lateScreen(key: RouteKey): ScreenRow {
  const load: Load = async () => {
    await allFeatures();
    return registry.screens()[key]!.load();
  };
  return { load };
}
