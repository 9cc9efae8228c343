import { memo } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { DASHBOARD_BOTTOM_MARGIN } from '../../core/theme/CommonStyles';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { automationProps, ComponentType, type GenerateAutomationId } from '../../ui/automation';
import { useStrip } from '../../ui/cards/useStrip';
import { DashboardWidgetHeaderView } from '../../ui/lists/DashboardWidgetHeaderView';
import { LoadingState } from '../../ui/lists/LoadingState';
import { JourneyStrip } from './JourneyHorizontalListView';
import { useExploreJourneys } from './useExploreJourneys';
import { useCanEnrol, useJourneys } from './useJourneys';

interface JourneyWidgetProps {
  navigation: Navigation;
  title?: string;
  logInfo?: Record<string, any>;
  generateAutomationId?: GenerateAutomationId;
}

/** The learner's journeys on the dashboard. The widget hides when there are none, and none to join. */
export const JourneyWidget = memo(function JourneyWidget(props: JourneyWidgetProps) {
  const { navigation, title, logInfo, generateAutomationId } = props;
  const load = useJourneys('widget', logInfo);
  const canEnrol = useCanEnrol();
  const { explore, isSearching, box } = useExploreJourneys(navigation);
  const strip = useStrip();
  const count = load.data?.length ?? 0;
  const isEmpty = load.data?.length === 0;
  if (isEmpty && canEnrol === false) return null;
  const isUndecided = isEmpty && canEnrol === undefined;
  return (
    <View
      style={styles.widget}
      {...automationProps(generateAutomationId?.('1706074343846', ComponentType.JOURNEY_WIDGET))}
    >
      <DashboardWidgetHeaderView
        title={fillTerms(title || CurrentLanguage.Language.journey.title)}
        count={count}
        showRightSideButton={count > 0}
        onRightButtonPress={() => navigateToScreen(navigation, RouteNames.JOURNEY_TAB_VIEW)}
        onTitlePress={strip.showFirstCard}
        id={ComponentType.JOURNEY_WIDGET}
        generateAutomationId={generateAutomationId}
      />
      <JourneyStrip
        horizontal
        navigation={navigation}
        load={isUndecided ? { ...load, loadingState: LoadingState.FETCHING } : load}
        explore={canEnrol ? explore : undefined}
        isSearching={isSearching}
        generateAutomationId={generateAutomationId}
        onRendered={strip.onRendered}
      />
      {box}
    </View>
  );
});

const styles = AppStyleSheet.create({
  widget: { minHeight: 150, marginBottom: DASHBOARD_BOTTOM_MARGIN },
});
