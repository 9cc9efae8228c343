import { ScrollView, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { DASHBOARD_BOTTOM_MARGIN } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { RecommendationCategories } from '../../models/recommendations/RecommendationCategories';
import { navigateToScreen, replaceCurrentScreenWithHomeView } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { MaxedSingleWidgetViewKeys } from '../../shell/widgets/MaxedSingleWidgetViewKeys';
import { AppTag } from '../../ui/AppTag';
import { AppText, TextType } from '../../ui/AppText';
import { automationProps, ComponentType, type GenerateAutomationId } from '../../ui/automation';
import { FailedCards, LoadingCards } from '../../ui/cards/CardPlaceholders';
import { useStrip } from '../../ui/cards/useStrip';
import { cardRow } from '../../ui/lists/cardRow';
import { DashboardWidgetHeaderView } from '../../ui/lists/DashboardWidgetHeaderView';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { LoadingState } from '../../ui/lists/LoadingState';
import { useBackPress } from '../../ui/useBackPress';
import { stripHeight } from '../cards/stripStyles';
import { NoRecommendationView, RecommendationEmptyView } from './RecommendationEmptyView';
import { RecommendationWidget } from './RecommendationWidget';
import { areRecommendationsConfigured } from './recommendationCategories';
import { useRecommendations } from './useRecommendations';
import { WidgetModules } from './WidgetModules';

interface RecommendationModulesWidgetProps {
  navigation: Navigation;
  route?: { params?: any };
  title?: string;
  /** Whether the cards form a strip on the dashboard; otherwise they fill a page of their own. */
  horizontal?: boolean;
  selectedRecommendedTitleId?: number;
  udfId?: number;
  generateAutomationId?: GenerateAutomationId;
  logInfo?: Record<string, any>;
}

interface SkillFiltersProps {
  filters: { id: number; name: string; isSelect: boolean }[];
  toggle: (id: number) => void;
}

const SkillFilters = ({ filters, toggle }: SkillFiltersProps) => (
  <View style={styles.filters}>
    <AppText type={TextType.SNORMAL} style={styles.filterTitle}>
      {`${CurrentLanguage.Language.common.resultBasedOn}:`}
    </AppText>
    <ScrollView horizontal bounces={false} {...cardRow}>
      {filters.map(({ id, name, isSelect }) => (
        <AppTag
          key={id}
          disabled={false}
          onPress={() => toggle(id)}
          text={name}
          textType={TextType.SMEDIUM}
          textStyle={isSelect ? styles.chosenText : styles.filterText}
          ctrStyle={[styles.filter, isSelect && styles.chosen]}
        />
      ))}
    </ScrollView>
  </View>
);

function Recommendations(props: RecommendationModulesWidgetProps) {
  const { navigation, route, title, horizontal = true, generateAutomationId } = props;
  const { offered, categories, checks, selectedId, select, udfId, filters, toggle, cards, logName } =
    useRecommendations({ ...props, horizontal });
  const strip = useStrip();
  const height = horizontal ? stripHeight() : undefined;
  useBackPress(
    () => {
      replaceCurrentScreenWithHomeView(navigation);
      return true;
    },
    !horizontal && route?.params?.isDeepLinking === true,
  );

  if (offered.length === 0 && !selectedId) return null;

  const { recommendedForYou, recommendedModulesTitle } = CurrentLanguage.Language.module;
  const showAll = () =>
    navigateToScreen(navigation, RouteNames.MAXED_SINGLE_WIDGET_VIEW, {
      key: MaxedSingleWidgetViewKeys.RECOMMENDED_MODULES,
      title: fillTerms(recommendedModulesTitle),
      selectedRecommendedTitleId: selectedId,
      udfId,
    });

  const showCards = () => {
    if (selectedId) {
      return (
        <DataFetchAndDisplayPattern
          {...cards}
          refresh={horizontal ? undefined : cards.refresh}
          showFetchingMessage={() => <LoadingCards horizontal={horizontal} height={height} />}
          showOfflineNotAvailableMessage={() => (
            <FailedCards horizontal={horizontal} height={height} retry={cards.retry} />
          )}
          showEmptyData={() => (
            <RecommendationEmptyView
              categoryId={selectedId}
              isSkillAssessmentTaken={cards.data?.isSkillAssessmentTaken === true}
              navigation={navigation}
            />
          )}
          showData={() => (
            <WidgetModules
              recommended
              category={logName}
              modules={cards.data?.modules ?? []}
              navigation={navigation}
              updateModuleModel={false}
              horizontal={horizontal}
              onRendered={strip.onRendered}
            />
          )}
        />
      );
    }
    if (checks.loadingState === LoadingState.OFFLINE_NOT_AVAILABLE) {
      return <FailedCards horizontal={horizontal} height={height} retry={checks.retry} />;
    }
    return categories?.length === 0 ? (
      <NoRecommendationView navigation={navigation} />
    ) : (
      <LoadingCards horizontal={horizontal} height={height} />
    );
  };

  return (
    <View
      style={[styles.widget, !horizontal && styles.page]}
      {...automationProps(
        generateAutomationId?.('1706089159779', ComponentType.RECOMMENDATION_MODULES_WIDGET),
      )}
    >
      {horizontal && (
        <DashboardWidgetHeaderView
          title={fillTerms(title || recommendedForYou)}
          showCount={false}
          onRightButtonPress={showAll}
          onTitlePress={strip.showFirstCard}
          id={ComponentType.RECOMMENDATION_MODULES_WIDGET}
          generateAutomationId={generateAutomationId}
        />
      )}
      {categories && (
        <RecommendationWidget
          recommendedTitles={categories}
          selectedRecommendedTitleId={selectedId}
          changeSelectedRecommendedTitleId={select}
          horizontal={horizontal}
        />
      )}
      {selectedId === RecommendationCategories.BASED_ON_SKILLS && filters.length > 0 && (
        <SkillFilters filters={filters} toggle={toggle} />
      )}
      {showCards()}
    </View>
  );
}

/** The modules recommended to the learner, one category at a time. */
export const RecommendationModulesWidget = (props: RecommendationModulesWidgetProps) =>
  areRecommendationsConfigured() ? <Recommendations {...props} /> : null;

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  widget: { marginBottom: DASHBOARD_BOTTOM_MARGIN },
  page: { flex: 1, marginBottom: 0 },
  filters: { flexDirection: 'row', alignItems: 'center', gap: 8, marginHorizontal: 16, marginBottom: 6 },
  filterTitle: { color: Theme.TEXTCOLORTWO },
  filter: {
    marginEnd: 8,
    paddingVertical: 3,
    backgroundColor: Theme.WHITE,
    borderWidth: 1,
    borderColor: Theme.BORDER6,
  },
  chosen: { backgroundColor: Theme.TAGBG, borderColor: Theme.PRIMARYCOLOR },
  filterText: { color: Theme.TEXTCOLORTHREE },
  chosenText: { color: Theme.PRIMARYCOLOR },
});
