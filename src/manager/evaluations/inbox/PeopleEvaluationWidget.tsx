import { type ComponentRef, useRef } from 'react';
import { View } from 'react-native';
import { useAppEvent } from '../../../core/events/useAppEvent';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import type { Navigation } from '../../../core/Navigation';
import { DashboardWidgetKeys } from '../../../core/settings/DashboardWidgetKeys';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { DASHBOARD_BOTTOM_MARGIN } from '../../../core/theme/CommonStyles';
import { automationProps, ComponentType, type GenerateAutomationId } from '../../../ui/automation';
import { FailedCards } from '../../../ui/cards/CardPlaceholders';
import { AppEmptyDataView } from '../../../ui/EmptyDataView';
import { cardRow } from '../../../ui/lists/cardRow';
import { DashboardWidgetHeaderView } from '../../../ui/lists/DashboardWidgetHeaderView';
import { DataFetchAndDisplayPattern } from '../../../ui/lists/DataFetchAndDisplayPattern';
import { PlaceholderWidget } from '../../../ui/lists/placeholders/PlaceholderWidget';
import { scrollToFirstCard } from '../../../ui/lists/rowOffset';
import { ScrollView } from '../../../ui/lists/ScrollView';
import { useLoad } from '../../../ui/lists/useLoad';
import { useReloadOnFocus } from '../../../ui/lists/useReloadOnFocus';
import { useTrackLoadingTime } from '../../../ui/lists/useTrackLoadingTime';
import { evaluationGroups } from './evaluationGroups';
import { emptyInbox, loadInbox } from './loadInbox';
import { openGroup } from './openGroup';
import { PeopleEvaluationItem } from './PeopleEvaluationItem';

interface PeopleEvaluationWidgetProps {
  navigation: Navigation;
  title?: string;
  /** False when the inbox fills a page of its own. */
  horizontal?: boolean;
  generateAutomationId?: GenerateAutomationId;
  logInfo?: Record<string, any>;
}

/** The inbox: everything that waits for the user's answer or evaluation, with a tile for each kind. */
export function PeopleEvaluationWidget(props: PeopleEvaluationWidgetProps) {
  const { navigation, title, horizontal = true, generateAutomationId, logInfo } = props;
  const { startTrackLoadingTime, endTrackLoadingTime } = useTrackLoadingTime();
  const strip = useRef<ComponentRef<typeof ScrollView>>(null);
  const held = useRef(emptyInbox);
  const inbox = useLoad({
    key: ['peopleEvaluations', horizontal],
    load: async () => {
      startTrackLoadingTime();
      held.current = await loadInbox(held.current, (serviceUrl) =>
        endTrackLoadingTime({ ...logInfo, additionalData: { serviceUrl } }),
      );
      return evaluationGroups(held.current);
    },
  });
  useAppEvent('peopleEvaluation:refresh', inbox.refresh);
  useReloadOnFocus(inbox.refresh);

  const groups = inbox.data ?? [];
  const header = (
    <DashboardWidgetHeaderView
      title={fillTerms(title || CurrentLanguage.Language.peopleEvaluation.evaluationsAndSurveys)}
      showCount={false}
      showRightSideButton={false}
      onTitlePress={() => (horizontal ? scrollToFirstCard(strip.current) : strip.current?.scrollTo({ y: 0 }))}
      id={ComponentType.PEOPLE_EVALUATION_WIDGET}
      generateAutomationId={generateAutomationId}
    />
  );
  return (
    <DataFetchAndDisplayPattern
      {...inbox}
      refresh={horizontal ? undefined : inbox.refresh}
      showFetchingMessage={() => (
        <>
          {header}
          <PlaceholderWidget
            widgetKey={DashboardWidgetKeys.TRENDING_MODULES}
            numberOfItems={2}
            numberOfColumns={2}
          />
        </>
      )}
      showOfflineNotAvailableMessage={() => (
        <>
          {header}
          <FailedCards horizontal={horizontal} retry={inbox.retry} />
        </>
      )}
      showEmptyData={() => (horizontal ? null : <AppEmptyDataView />)}
      showData={() => (
        <View
          style={horizontal ? styles.widget : styles.page}
          {...automationProps(
            generateAutomationId?.('1706087718108', ComponentType.PEOPLE_EVALUATION_WIDGET),
          )}
        >
          {header}
          <ScrollView
            ref={strip}
            horizontal={horizontal}
            {...(horizontal ? cardRow : { showsHorizontalScrollIndicator: false })}
            contentContainerStyle={horizontal ? styles.strip : styles.grid}
          >
            {groups.map((group) => (
              <PeopleEvaluationItem
                key={group.key}
                evaluation={group}
                isInGrid={!horizontal}
                onPress={() => openGroup({ navigation, evaluationGroups: groups }, group)}
              />
            ))}
          </ScrollView>
        </View>
      )}
    />
  );
}

const styles = AppStyleSheet.create({
  widget: { marginBottom: DASHBOARD_BOTTOM_MARGIN },
  page: { flex: 1, paddingTop: 12 },
  strip: { paddingHorizontal: 10 },
  grid: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    paddingHorizontal: 8,
    paddingBottom: 16,
  },
});
