import { View } from 'react-native';
import { DeviceHelper } from '../../core/device/DeviceHelper';
import { DashboardWidgetKeys } from '../../core/settings/DashboardWidgetKeys';
import { LoadFailureView } from '../lists/DataFetchAndDisplayPattern';
import { PlaceholderWidget } from '../lists/placeholders/PlaceholderWidget';
import { RetryOverlay } from '../lists/RetryOverlay';
import { gridColumns } from './gridColumns';

const countOf = (horizontal: boolean) => {
  if (horizontal) return 4;
  return DeviceHelper.isTablet() ? 16 : 8;
};

interface CardPlaceholdersProps {
  horizontal: boolean;
  /** The height of the strip that will replace the placeholders, so that nothing below them moves. */
  height?: number;
}

const Cards = ({ horizontal, isResting }: { horizontal: boolean; isResting?: boolean }) => (
  <PlaceholderWidget
    widgetKey={DashboardWidgetKeys.TRENDING_MODULES}
    horizontal={horizontal}
    numberOfItems={countOf(horizontal)}
    numberOfColumns={gridColumns()}
    isResting={isResting}
  />
);

/** Cards that are still loading. */
export const LoadingCards = ({ horizontal, height }: CardPlaceholdersProps) => (
  <View style={{ minHeight: height }}>
    <Cards horizontal={horizontal} />
  </View>
);

/**
 * Shown when cards could not be loaded. A strip keeps its placeholders, with a retry button over them. A page
 * explains the failure, because nothing else on it would.
 */
export const FailedCards = ({ horizontal, height, retry }: CardPlaceholdersProps & { retry: () => void }) =>
  horizontal ? (
    <View style={{ minHeight: height }}>
      <Cards horizontal isResting />
      <RetryOverlay retry={retry} />
    </View>
  ) : (
    <LoadFailureView retry={retry} />
  );
