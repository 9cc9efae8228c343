import { memo } from 'react';
import { type LayoutChangeEvent, View } from 'react-native';
import { fillTerms } from '../../core/languages/fillTerms';
import { DashboardWidgetKeys as Keys } from '../../core/settings/DashboardWidgetKeys';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import type { ScreenProps, WidgetRow } from '../../shell/registry';
import { useCodeRetry } from '../../shell/useCodeRetry';
import type { GenerateAutomationId } from '../../ui/automation';
import { PlaceholderWidget } from '../../ui/lists/placeholders/PlaceholderWidget';
import { placeholderTitle } from '../../ui/lists/placeholders/placeholderTitle';
import { RetryOverlay } from '../../ui/lists/RetryOverlay';
import type { DashboardItem } from '../dashboard/DashboardCollapsibleView';
import { findWidget } from './dashboardWidgets';
import { SeenRow } from './SeenRow';
import { useWidgetCode } from './useWidgetCode';
import { WidgetBoundary } from './WidgetBoundary';
import { widgetRules } from './widgetRules';

interface DashboardWidgetProps extends ScreenProps {
  item: DashboardItem;
  /** While false, a placeholder takes the widget's place, and sends no requests. */
  hasBeenSeen: boolean;
  onSeen: (keys: string[]) => void;
  /** Called with the height of the widget whenever that changes. */
  onMeasure: (key: string, height: number) => void;
  generateAutomationId?: GenerateAutomationId;
}

interface PlaceholderProps {
  item: DashboardItem;
  isLoading?: boolean;
  hasFailed?: boolean;
}

function Placeholder({ item, isLoading = false, hasFailed = false }: PlaceholderProps) {
  const { height, placeholderItems = 4 } = widgetRules[item.key] ?? {};
  if (height === 0 && !hasFailed) return <View style={styles.line} />;
  // After a failure, screen readers would read an empty heading.
  const hasHeading = item.key !== Keys.STANDALONE_SURVEY && !(hasFailed && item.title === undefined);
  return (
    <View style={{ minHeight: height }}>
      <PlaceholderWidget
        widgetKey={item.key}
        horizontal
        showHeaderTitle={hasHeading}
        title={fillTerms(item.title ?? ' ')}
        numberOfItems={placeholderItems}
        isResting={hasFailed}
        isStill={!isLoading}
      />
    </View>
  );
}

interface FailedWidgetProps {
  item: DashboardItem;
  hasRetried: boolean;
  retry: () => void;
}

/** Looks like a row whose data could not be loaded. */
function FailedWidget({ item, hasRetried, retry }: FailedWidgetProps) {
  const remedy = useCodeRetry(hasRetried, retry);
  return (
    <View>
      <Placeholder item={item} hasFailed />
      {remedy && <RetryOverlay retry={retry} onPress={remedy.onPress} title={remedy.title} />}
    </View>
  );
}

/**
 * Whether the widget loads together with the dashboard, before it has been seen. A to-do list of chosen
 * skills does.
 */
const isImmediate = ({ key, customTodoSkills }: DashboardItem): boolean =>
  widgetRules[key]?.isImmediate === true ||
  ((key === Keys.TODO || key === Keys.CUSTOM_TODO) && (customTodoSkills ?? []).length > 0);

type RegisteredWidgetProps = Omit<DashboardWidgetProps, 'onSeen' | 'onMeasure'> & { row: WidgetRow };

function RegisteredWidget({ item, row, hasBeenSeen, ...common }: RegisteredWidgetProps) {
  const isNeeded = hasBeenSeen || isImmediate(item);
  const { Widget, hasFailed, hasRetried, retry } = useWidgetCode(row.load, isNeeded);
  if (hasFailed) return <FailedWidget item={item} hasRetried={hasRetried} retry={retry} />;
  if (!Widget) return <Placeholder item={item} isLoading={isNeeded} />;
  const { key, ...fields } = item;
  const isModuleList = key.startsWith(Keys.CUSTOM_MODULES);
  return (
    <WidgetBoundary widgetKey={key}>
      <Widget {...fields} {...(isModuleList && { horizontal: true })} {...row.props} {...common} />
    </WidgetBoundary>
  );
}

export const DashboardWidget = memo(function DashboardWidget(props: DashboardWidgetProps) {
  const { key, title } = props.item;
  if (key === Keys.LAST_EMPTY_WIDGET) return <View style={styles.spacer} />;
  const row = findWidget(key);
  if (!row) return null;
  const { onSeen, onMeasure, ...widget } = props;
  const measure = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    // While the home is hidden, its rows have no width, and their height means nothing.
    if (layout.width > 0) onMeasure(key, layout.height);
  };
  return (
    <SeenRow name={fillTerms(title ?? '').trim() || placeholderTitle(key)} onSeen={() => onSeen([key])}>
      <View onLayout={measure}>
        <RegisteredWidget {...widget} row={row} />
      </View>
    </SeenRow>
  );
});

const styles = AppStyleSheet.create({
  // A row without any height would never count as seen.
  line: { height: 1 },
  spacer: { height: 10 },
});
