import { View } from 'react-native';
import { DeviceHelper } from '../../core/device/DeviceHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { DashboardWidgetKeys } from '../../core/settings/DashboardWidgetKeys';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppButton } from '../../ui/AppButton';
import { TextType } from '../../ui/AppText';
import { PlaceholderWidget } from '../../ui/lists/placeholders/PlaceholderWidget';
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

/** Cards that are still loading. */
export const LoadingCards = ({ horizontal, height }: CardPlaceholdersProps) => (
  <View style={{ minHeight: height }}>
    <PlaceholderWidget
      widgetKey={DashboardWidgetKeys.TRENDING_MODULES}
      horizontal={horizontal}
      numberOfItems={countOf(horizontal)}
      numberOfColumns={gridColumns()}
    />
  </View>
);

const StillCard = ({ horizontal }: { horizontal: boolean }) => (
  <View style={[styles.card, horizontal ? styles.inStrip : { width: `${100 / gridColumns() - 3}%` }]}>
    <View style={styles.picture} />
    <View style={[styles.line, styles.name]} />
    <View style={[styles.line, styles.kind]} />
  </View>
);

/** Cards that could not be loaded: the same shapes at rest, with a quiet way to ask again. */
export const FailedCards = ({ horizontal, height, retry }: CardPlaceholdersProps & { retry: () => void }) => (
  <View style={[styles.area, { minHeight: height }, !horizontal && styles.grid]}>
    {Array.from({ length: countOf(horizontal) }, (_, index) => (
      <StillCard key={index} horizontal={horizontal} />
    ))}
    <View style={styles.over}>
      <AppButton
        buttonNeutral
        title={CurrentLanguage.Language.common.retryText}
        textType={TextType.SEMIBOLD}
        textStyle={styles.retryText}
        containerStyle={styles.retry}
        onPress={retry}
      />
    </View>
  </View>
);

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  area: { flexDirection: 'row', gap: 13, paddingHorizontal: 16, paddingBottom: 5, overflow: 'hidden' },
  grid: { flex: 1, flexWrap: 'wrap' },
  card: { height: 249, borderRadius: 5, overflow: 'hidden', backgroundColor: Theme.WHITE },
  inStrip: { width: 187 },
  picture: { height: 140, backgroundColor: Theme.PLACEHOLDER_BACKGROUND },
  line: { marginTop: 10, marginStart: 10, borderRadius: 4, backgroundColor: Theme.PLACEHOLDER_BACKGROUND },
  name: { width: '75%', height: 20 },
  kind: { width: '50%', height: 15 },
  over: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 0,
    end: 0,
    justifyContent: 'center',
    alignItems: 'center',
  },
  retry: { backgroundColor: Theme.WHITE, borderWidth: 1, borderColor: Theme.BORDER },
  retryText: { color: Theme.TEXTCOLORTHREE },
});
