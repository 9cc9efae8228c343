import type { RouteKey } from '../RouteNames';
import { allFeatures, type Load, registry, type ScreenRow } from '../registry';

/** A screen outside the home that belongs to a feature of the home. Its code loads when it is opened. */
export function lazyScreen(key: RouteKey): ScreenRow {
  const load: Load = async () => {
    await allFeatures();
    return registry.screens()[key]!.load();
  };
  return { load };
}
