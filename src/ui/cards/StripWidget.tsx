import { type ReactNode, useRef, useState } from 'react';
import { View } from 'react-native';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { DASHBOARD_BOTTOM_MARGIN } from '../../core/theme/CommonStyles';
import { automationProps, type ComponentType, type GenerateAutomationId } from '../automation';
import { DashboardWidgetHeaderView } from '../lists/DashboardWidgetHeaderView';
import type { StripHandle } from './CardStrip';
import { useStrip } from './useStrip';

/** Callbacks by which the list in a widget reports its content. */
interface StripReports {
  onRendered: (rendered: { count?: number; listRef?: StripHandle | null }) => void;
  onEmpty: (isEmpty: boolean) => void;
}

interface StripWidgetProps {
  title: string;
  kind: ComponentType;
  uniqueId: string;
  generateAutomationId?: GenerateAutomationId;
  onShowAll: () => void;
  /** Whether the widget holds a strip: then a press on the title scrolls back to the first card. */
  isStrip?: boolean;
  /** If false, no number is shown beside the title, and the button to the whole list is always there. */
  showCount?: boolean;
  /** Draws a button beside the title. */
  renderButton?: () => ReactNode;
  children: (reports: StripReports) => ReactNode;
}

/** A title over a strip that loads itself. The widget is hidden while the strip is empty. */
export function StripWidget(props: StripWidgetProps) {
  const { title, kind, uniqueId, generateAutomationId, onShowAll, renderButton, children } = props;
  const { isStrip = true, showCount = true } = props;
  const [count, setCount] = useState(-1);
  const [isEmpty, setEmpty] = useState(false);
  const strip = useStrip();
  const reports = useRef<StripReports>({
    onRendered: (rendered) => {
      if (rendered.count && rendered.count > 0) {
        setCount(rendered.count);
        setEmpty(false);
      }
      strip.onRendered(rendered);
    },
    onEmpty: setEmpty,
  });
  return (
    // An empty widget is only closed, not removed: its list has to notice when there is something to show.
    <View
      style={isEmpty ? styles.closed : styles.widget}
      {...automationProps(generateAutomationId?.(uniqueId, kind))}
    >
      <DashboardWidgetHeaderView
        title={fillTerms(title)}
        titleContainerStyle={styles.title}
        count={count}
        showCount={showCount}
        showRightSideButton={!showCount || count > 0}
        onRightButtonPress={onShowAll}
        disableTitlePress={!isStrip}
        onTitlePress={strip.showFirstCard}
        customRenderer={renderButton}
        id={kind}
        generateAutomationId={generateAutomationId}
      />
      {children(reports.current)}
    </View>
  );
}

const styles = AppStyleSheet.create({
  widget: { minHeight: 150, marginBottom: DASHBOARD_BOTTOM_MARGIN },
  closed: { display: 'none' },
  title: { maxWidth: '70%' },
});
