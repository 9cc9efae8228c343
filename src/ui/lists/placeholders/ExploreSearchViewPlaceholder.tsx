import { windowSize } from '../../../core/device/windowSize';
import { ModuleCardPlaceholder } from './ModuleItemPlaceholder';

export function ExploreSearchViewPlaceholder({ numberOfColumns = 1 }: { numberOfColumns?: number }) {
  const share = windowSize.width / numberOfColumns;
  return (
    <ModuleCardPlaceholder
      cellWidth={share - 30}
      imageWidth={share - 20}
      titleWidth={140}
      progressWidth={90}
      isInGrid
    />
  );
}
