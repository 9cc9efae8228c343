import { type ComponentRef, useRef, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { useAppEvent } from '../../core/events/useAppEvent';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { DashboardWidgetKeys } from '../../core/settings/DashboardWidgetKeys';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { DASHBOARD_BOTTOM_MARGIN } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { ReporteeSkillAssessmentCard } from '../../skills/ReporteeSkillAssessmentCard';
import { AppDropdown } from '../../ui/AppDropdown';
import { AppDropdownButton } from '../../ui/AppDropdownButton';
import { AppText, TextType } from '../../ui/AppText';
import { automationProps, ComponentType, type GenerateAutomationId } from '../../ui/automation';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { cardRow } from '../../ui/lists/cardRow';
import { DashboardWidgetHeaderView } from '../../ui/lists/DashboardWidgetHeaderView';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { LoadingState } from '../../ui/lists/LoadingState';
import { PlaceholderWidget } from '../../ui/lists/placeholders/PlaceholderWidget';
import { scrollToFirstCard } from '../../ui/lists/rowOffset';
import { useHiddenRetry } from '../../ui/lists/useHiddenRetry';
import { useLoad } from '../../ui/lists/useLoad';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { useTrackLoadingTime } from '../../ui/lists/useTrackLoadingTime';
import { managerTypesUrl, PeopleAnalyticsAPIHelper } from '../PeopleAnalyticsAPIHelper';
import { loadReportees } from './loadReportees';
import { MyReporteeCardItem } from './MyReporteeCardItem';

interface MyReporteesWidgetProps {
  navigation: Navigation;
  title?: string;
  logInfo?: Record<string, any>;
  generateAutomationId?: GenerateAutomationId;
}

const placeholder = () => (
  <PlaceholderWidget widgetKey={DashboardWidgetKeys.TRENDING_MODULES} numberOfItems={2} numberOfColumns={2} />
);

/** The people who need their manager most. Hidden for those who manage nobody. */
export function MyReporteesWidget({
  navigation,
  title,
  logInfo,
  generateAutomationId,
}: MyReporteesWidgetProps) {
  const strip = useRef<ComponentRef<typeof ScrollView>>(null);
  const choices = useRef<ModalBoxHandle>(null);
  const { startTrackLoadingTime, endTrackLoadingTime } = useTrackLoadingTime();
  const { endTrackLoadingTime: endTrackTypes, startTrackLoadingTime: startTrackTypes } =
    useTrackLoadingTime();
  const [managerTypeId, setManagerTypeId] = useState<number>();
  const { userId } = AppHelper.getAppUser();

  const types = useLoad({
    key: ['managerTypes', userId],
    load: async () => {
      startTrackTypes();
      const found = await PeopleAnalyticsAPIHelper.getManagerTypeDefinitions();
      endTrackTypes({ ...logInfo, additionalData: { serviceUrl: managerTypesUrl() } });
      return found;
    },
  });
  const current = types.data?.find((one) => one.managerTypeId === managerTypeId) ?? types.data?.[0];
  const people = useLoad({
    key: ['reporteeCards', userId, current?.managerTypeId],
    load: () => {
      startTrackLoadingTime();
      return loadReportees(current!.managerTypeId, (serviceUrl) =>
        endTrackLoadingTime({ ...logInfo, additionalData: { serviceUrl } }),
      );
    },
    isEnabled: current !== undefined,
  });
  useAppEvent('userCoached', () => setManagerTypeId(undefined));
  useAppEvent('myReportees:refresh', () => {
    void types.refresh();
    void people.refresh();
  });
  // The cards show how many of their modules people have completed.
  useRefreshEvents(['refreshLearners'], people.refresh);
  useHiddenRetry(types);
  // Hidden if there are no manager types, or if they could not be loaded.
  if (types.loadingState !== LoadingState.FETCHING && !current) return null;

  const { myReportees } = CurrentLanguage.Language;
  const openTree = () =>
    navigateToScreen(navigation, RouteNames.MY_REPORTEE_WEB_VIEW, {
      postMessageType: 'reportview-data-response',
      pageToLoad: 'coaching_tree',
      managerTypeId: current?.managerTypeId,
      kpiConfiguration: { ...AppHelper.getAppUser().getKPIConfig() },
      isFromReporteeTree: true,
      headerTitle: myReportees.myCoachingCircle,
    });

  return (
    <View
      style={styles.widget}
      {...automationProps(generateAutomationId?.('1706082559789', ComponentType.MY_REPORTEES_WIDGET))}
    >
      <DashboardWidgetHeaderView
        title={fillTerms(title || myReportees.title)}
        showCount={false}
        showRightSideButton={current !== undefined}
        rightButtonText={myReportees.reporteeTree}
        onRightButtonPress={openTree}
        onTitlePress={() => scrollToFirstCard(strip.current)}
        id={ComponentType.MY_REPORTEES_WIDGET}
        generateAutomationId={generateAutomationId}
      />
      {types.data && types.data.length > 1 && (
        <View style={styles.types}>
          <AppText type={TextType.SNORMAL}>{myReportees.viewingAs}</AppText>
          <AppDropdownButton
            text={current?.managerTypeName ?? ''}
            onPress={() => choices.current?.open()}
            canRenderGradient={false}
            canUppercaseText={false}
            arrowColor={Theme.NEUTRALCOLOR}
            containerStyle={styles.choice}
            innerContainerStyle={styles.choiceBox}
            textStyle={styles.choiceText}
          />
        </View>
      )}
      <ReporteeSkillAssessmentCard navigation={navigation} />
      {current ? (
        <DataFetchAndDisplayPattern
          {...people}
          refresh={undefined}
          showFetchingMessage={placeholder}
          showEmptyData={() => null}
          showData={() => (
            <ScrollView ref={strip} horizontal {...cardRow} contentContainerStyle={styles.strip}>
              {people.data?.map((reportee, index) => (
                <MyReporteeCardItem
                  key={reportee.userId}
                  reportee={reportee}
                  index={index}
                  managerTypeId={current.managerTypeId}
                  navigation={navigation}
                />
              ))}
            </ScrollView>
          )}
        />
      ) : (
        placeholder()
      )}
      <AppDropdown
        modalRef={choices}
        data={types.data ?? []}
        displayValueKey="managerTypeName"
        idValueKey="managerTypeId"
        activeId={current?.managerTypeId}
        onItemSelect={(type) => {
          choices.current?.close();
          setManagerTypeId(type.managerTypeId);
        }}
      />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  widget: { marginBottom: DASHBOARD_BOTTOM_MARGIN },
  types: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 16, paddingBottom: 8 },
  choice: { width: undefined, minWidth: 150 },
  choiceBox: { backgroundColor: Theme.WHITE, borderWidth: 1, borderColor: Theme.GREY12 },
  choiceText: { color: Theme.TEXTCOLOR },
  strip: { paddingHorizontal: 16 },
});
