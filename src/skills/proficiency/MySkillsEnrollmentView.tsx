import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { DashboardWidgetKeys } from '../../core/settings/DashboardWidgetKeys';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { LearnerModule } from '../../models/module/LearnerModule';
import { navigateToModuleDetailsView, navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { CardGrid } from '../../ui/cards/CardGrid';
import { FailedCards, LoadingCards } from '../../ui/cards/CardPlaceholders';
import { gridColumns } from '../../ui/cards/gridColumns';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { cardRow } from '../../ui/lists/cardRow';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { PlaceholderWidget } from '../../ui/lists/placeholders/PlaceholderWidget';
import { useLoad } from '../../ui/lists/useLoad';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { Touchable } from '../../ui/Touchable';
import { EnrollmentFilterChips } from './EnrollmentFilterChips';
import {
  type Enrollment,
  EnrollmentFilter,
  fetchEnrollments,
  filterEnrollments,
  newestFirst,
} from './enrollments';
import { ModuleCard } from './ModuleCard';

interface EnrollmentsProps {
  skillId: number;
  filter?: EnrollmentFilter;
  navigation: Navigation;
}

interface MySkillsEnrollmentViewProps extends Partial<Omit<EnrollmentsProps, 'navigation'>> {
  navigation: Navigation;
  /** Shows a row on the skill's page instead of a page of its own. */
  isHorizontal?: boolean;
  /** Set if this is a screen of its own. The route's parameters take precedence over the props. */
  route?: ScreenProps<'MY_SKILLS_ENROLLMENTS_VIEW'>['route'];
}

const MAX_COUNT = 5;
const PICTURE = { width: 250, height: 220 };

const useEnrollments = (skillId: number) =>
  useLoad({ key: ['skillEnrollments', skillId], load: () => fetchEnrollments(skillId) });

const openEnrollment = (navigation: Navigation) => (isContentItem: boolean, item: Enrollment) => {
  if (!isContentItem) {
    navigateToModuleDetailsView({ moduleData: new LearnerModule(item), navigationProps: navigation });
    return;
  }
  navigateToScreen(navigation, RouteNames.ARTIFACT_VIEW, {
    clientSkillId: item.clientSkillId,
    artifact: { moduleId: item.id },
    key: String(item.id),
  });
};

const keyOf = ({ moduleId, id }: Enrollment) =>
  moduleId === undefined ? `item-${id}` : `module-${moduleId}`;

/** A row with the newest modules and content items. Hidden if there are none. */
function EnrollmentRow({ skillId, filter = EnrollmentFilter.ALL, navigation }: EnrollmentsProps) {
  const { data = [], loadingState, retry } = useEnrollments(skillId);
  const shown = newestFirst(filterEnrollments(data, filter)).slice(0, MAX_COUNT);
  const { mySkills, common } = CurrentLanguage.Language;
  const showAll = () =>
    navigateToScreen(navigation, RouteNames.MY_SKILLS_ENROLLMENTS_VIEW, {
      skillId,
      filter: EnrollmentFilter.INPROGRESS,
    });
  const showRow = () => (
    <View>
      <View style={styles.header}>
        <AppText type={TextType.SEMIBOLD} accessibilityRole="header" style={styles.heading}>
          {mySkills.pickupWhereYouLeft}
        </AppText>
        <Touchable onPress={showAll} hitSlop={{ top: 12, bottom: 12 }}>
          <AppText type={TextType.SSEMIBOLD} style={styles.link}>
            {common.viewAll}
          </AppText>
        </Touchable>
      </View>
      <ScrollView horizontal {...cardRow} contentContainerStyle={styles.row}>
        {shown.map((item) => (
          <ModuleCard key={keyOf(item)} isHorizontal data={item} onCardClicked={openEnrollment(navigation)} />
        ))}
      </ScrollView>
    </View>
  );
  return (
    <DataFetchAndDisplayPattern
      loadingState={loadingState}
      showFetchingMessage={() => <LoadingCards horizontal />}
      showOfflineNotAvailableMessage={() => <FailedCards horizontal retry={retry} />}
      showEmptyData={() => null}
      showData={() => (shown.length > 0 ? showRow() : null)}
    />
  );
}

function NoEnrollments({ skillId, navigation }: EnrollmentsProps) {
  const { title, message, exploreCTA } = CurrentLanguage.Language.mySkills.myEnrollmentsEmptyView;
  return (
    <View style={styles.empty}>
      <AppEmptyDataView
        isSVG
        icon={SvgAssets.noEnrollmentsSvg}
        {...PICTURE}
        text={title}
        textType={TextType.MSEMIBOLD}
        descriptionText={fillTerms(message)}
        ctrStyle={styles.emptyTexts}
      />
      <AppButton
        buttonNeutral
        title={exploreCTA}
        onPress={() => navigateToScreen(navigation, RouteNames.MY_SKILLS_EXPLORE_VIEW, { skillId })}
      />
    </View>
  );
}

function EnrollmentPage({ skillId, filter = EnrollmentFilter.ALL, navigation }: EnrollmentsProps) {
  const [selected, setSelected] = useState<EnrollmentFilter | null>(filter);
  const { data = [], ...load } = useEnrollments(skillId);
  useRefreshEvents(['refreshSkillData'], load.refresh);
  const shown = filterEnrollments(data, selected);
  const { noModulesFoundForFilter } = CurrentLanguage.Language.explore.emptyView;
  return (
    <DataFetchAndDisplayPattern
      {...load}
      showFetchingMessage={() => (
        <PlaceholderWidget
          widgetKey={DashboardWidgetKeys.PROGRAM}
          horizontal={false}
          numberOfItems={8}
          numberOfColumns={gridColumns()}
        />
      )}
      showEmptyData={() => <NoEnrollments skillId={skillId} navigation={navigation} />}
      showData={() => (
        <View style={styles.page}>
          <EnrollmentFilterChips selected={selected} onChange={setSelected} />
          {shown.length > 0 ? (
            <CardGrid
              items={shown}
              keyExtractor={keyOf}
              numberOfColumns={gridColumns()}
              renderCard={(item) => <ModuleCard data={item} onCardClicked={openEnrollment(navigation)} />}
              refresh={load.refresh}
              isRefreshing={load.isRefreshing}
              containerStyle={styles.page}
            />
          ) : (
            <AppEmptyDataView
              isSVG
              icon={SvgAssets.noEnrollmentsSvg}
              {...PICTURE}
              text={fillTerms(noModulesFoundForFilter)}
              textType={TextType.NORMAL}
              ctrStyle={styles.page}
            />
          )}
        </View>
      )}
    />
  );
}

/** The modules and content items of a skill in which the learner is enrolled, in one list. */
export function MySkillsEnrollmentView({ isHorizontal, route, ...props }: MySkillsEnrollmentViewProps) {
  const skillId = route?.params?.skillId ?? props.skillId ?? 0;
  const filter = route?.params?.filter ?? props.filter;
  const List = isHorizontal ? EnrollmentRow : EnrollmentPage;
  return <List skillId={skillId} filter={filter} navigation={props.navigation} />;
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: Theme.WHITE },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    paddingHorizontal: 16,
    paddingBottom: 8,
  },
  heading: { flexShrink: 1, color: Theme.COREGREY1 },
  link: { color: Theme.PRIMARYCOLOR },
  row: { gap: 16, paddingHorizontal: 16 },
  empty: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: Theme.BACKGROUNDCOLOR },
  emptyTexts: { flexGrow: 0, paddingHorizontal: 24 },
});
