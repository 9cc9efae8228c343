import { windowSize } from '../../../core/device/windowSize';
import { ModuleCardPlaceholder } from './ModuleItemPlaceholder';

export function ExploreSearchViewPlaceholder({ numberOfColumns = 1 }: { numberOfColumns?: number }) {
  return (
    <ModuleCardPlaceholder
      cellWidth={`${100 / numberOfColumns}%`}
      imageWidth={windowSize.width / numberOfColumns}
      titleWidth={140}
      progressWidth={90}
      isInGrid
    />
  );
}
