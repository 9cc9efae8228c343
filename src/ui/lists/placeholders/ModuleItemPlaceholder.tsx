import { type DimensionValue, View } from 'react-native';
import { windowSize } from '../../../core/device/windowSize';
import { DashboardWidgetKeys } from '../../../core/settings/DashboardWidgetKeys';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { Bar } from './Bar';
import { CompletedModuleItemPlaceholder } from './CompletedModuleItemPlaceholder';
import { placeholderStyles } from './placeholderStyles';

/** The width of a card in a strip, with the space beside it. */
export const STRIP_CARD_WIDTH = 200;

interface ModuleCardPlaceholderProps {
  cellWidth: DimensionValue;
  imageWidth: number;
  titleWidth: number;
  progressWidth: number;
  isInGrid: boolean;
}

/** The placeholder of a module card: picture, title, progress and the bar of what is completed. */
export function ModuleCardPlaceholder(props: ModuleCardPlaceholderProps) {
  const { cellWidth, imageWidth, titleWidth, progressWidth, isInGrid } = props;
  return (
    <View style={[styles.cell, isInGrid && styles.gridCell, { width: cellWidth }]}>
      <View style={[placeholderStyles.card, styles.card, isInGrid ? styles.gridCard : styles.rowCard]}>
        <Bar width={imageWidth} height={140} radius={0} />
        <View style={styles.texts}>
          <Bar width={titleWidth} height={20} />
          <Bar width={progressWidth} height={15} />
        </View>
        <View style={styles.completion} />
      </View>
    </View>
  );
}

interface ModuleItemPlaceholderProps {
  horizontal?: boolean;
  widgetKey?: string;
  numberOfColumns?: number;
}

function TodoRowPlaceholder() {
  return (
    <View style={[placeholderStyles.card, styles.todo]}>
      <CompletedModuleItemPlaceholder />
      <Bar width={250} height={20} />
      <Bar width={200} height={20} />
    </View>
  );
}

export function ModuleItemPlaceholder({
  horizontal = false,
  widgetKey,
  numberOfColumns = 1,
}: ModuleItemPlaceholderProps) {
  const isTodo = widgetKey === DashboardWidgetKeys.TODO || widgetKey === DashboardWidgetKeys.CUSTOM_TODO;
  if (isTodo && !horizontal) return <TodoRowPlaceholder />;
  const share = windowSize.width / numberOfColumns;
  const sizes = horizontal
    ? { cellWidth: STRIP_CARD_WIDTH, imageWidth: 187, titleWidth: 150, progressWidth: 100 }
    : {
        cellWidth: `${100 / numberOfColumns}%` as const,
        imageWidth: share,
        titleWidth: share - 60,
        progressWidth: share - 80,
      };
  return <ModuleCardPlaceholder {...sizes} isInGrid={!horizontal} />;
}

const styles = AppStyleSheet.create({
  cell: { height: 249 },
  // The cells of a row share what the gaps between them leave.
  gridCell: { flexShrink: 1 },
  card: { flex: 1, padding: 0, marginVertical: 0, overflow: 'hidden' },
  gridCard: { margin: 5 },
  rowCard: { width: 187 },
  texts: { flex: 1, padding: 10, gap: 10 },
  completion: { height: 5, backgroundColor: CurrentTheme.Theme.PALEGREY },
  todo: { gap: 15 },
});
