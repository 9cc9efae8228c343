import { View } from 'react-native';
import { DeviceHelper } from '../../core/device/DeviceHelper';
import { DashboardWidgetKeys } from '../../core/settings/DashboardWidgetKeys';
import { LoadFailureView } from '../../ui/lists/DataFetchAndDisplayPattern';
import { PlaceholderWidget } from '../../ui/lists/placeholders/PlaceholderWidget';
import { RetryOverlay } from '../../ui/lists/RetryOverlay';
import { gridColumns } from './cardSizes';

const countOf = (horizontal: boolean) => {
  if (horizontal) return 4;
  return DeviceHelper.isTablet() ? 16 : 8;
};

interface CardPlaceholdersProps {
  horizontal: boolean;
  /** Of the strip that is to come, so that nothing below it moves when it does. */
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
 * Cards that could not be loaded. A widget keeps its shapes, at rest and with a quiet way to ask again; on a page of
 * their own nothing else would say what is wrong.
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
