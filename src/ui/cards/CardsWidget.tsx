import type { ReactElement, ReactNode } from 'react';
import { View } from 'react-native';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { DASHBOARD_BOTTOM_MARGIN } from '../../core/theme/CommonStyles';
import { automationProps, type ComponentType, type GenerateAutomationId } from '../automation';
import { DashboardWidgetHeaderView } from '../lists/DashboardWidgetHeaderView';
import { DataFetchAndDisplayPattern } from '../lists/DataFetchAndDisplayPattern';
import type { LoadingState } from '../lists/LoadingState';
import { FailedCards, LoadingCards } from './CardPlaceholders';
import { CardStrip } from './CardStrip';
import { useStrip } from './useStrip';
import { widgetStripStyle } from './widgetStripStyle';

interface CardsWidgetProps {
  title: string;
  load: { loadingState: LoadingState; retry: () => void };
  cards: ReactElement[];
  /** Shown above the cards. */
  filter?: ReactNode;
  /** A new value scrolls the strip back to its first card. */
  stripKey?: number;
  /** Hides the widget if it could not be loaded. */
  isBonus?: boolean;
  kind?: ComponentType;
  uniqueId?: string;
  generateAutomationId?: GenerateAutomationId;
}

/** A title over a strip of cards. Without cards, the whole widget is hidden. */
export function CardsWidget(props: CardsWidgetProps) {
  const { title, load, cards, filter, stripKey, isBonus, kind, uniqueId, generateAutomationId } = props;
  const strip = useStrip();
  const header = (
    <DashboardWidgetHeaderView
      title={fillTerms(title)}
      showCount={false}
      showRightSideButton={false}
      onTitlePress={strip.showFirstCard}
      id={kind}
      generateAutomationId={generateAutomationId}
    />
  );
  return (
    <DataFetchAndDisplayPattern
      {...load}
      showFetchingMessage={() => (
        <View style={styles.waiting}>
          {header}
          <LoadingCards horizontal />
        </View>
      )}
      showOfflineNotAvailableMessage={() =>
        isBonus ? null : (
          <View style={styles.waiting}>
            {header}
            <FailedCards horizontal retry={load.retry} />
          </View>
        )
      }
      showEmptyData={() => null}
      showData={() => (
        <View
          style={styles.widget}
          {...automationProps(uniqueId && kind && generateAutomationId?.(uniqueId, kind))}
        >
          {header}
          {filter}
          <CardStrip
            key={stripKey}
            contentStyle={widgetStripStyle}
            onRendered={strip.onRendered}
            cards={cards}
          />
        </View>
      )}
    />
  );
}

const styles = AppStyleSheet.create({
  widget: { marginBottom: DASHBOARD_BOTTOM_MARGIN },
  waiting: { gap: 8, marginBottom: DASHBOARD_BOTTOM_MARGIN },
});
