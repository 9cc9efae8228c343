import { useRef } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { DashboardWidgetKeys } from '../../core/settings/DashboardWidgetKeys';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { CardGrid } from '../../ui/cards/CardGrid';
import { gridColumns } from '../../ui/cards/gridColumns';
import { ListEmptyView } from '../../ui/cards/ListEmptyView';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { PlaceholderWidget } from '../../ui/lists/placeholders/PlaceholderWidget';
import { useLoad } from '../../ui/lists/useLoad';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { checkIfManagerAssigned } from '../skillRequests';
import { AssessmentNotAvailablePopup } from './AssessmentNotAvailablePopup';
import type { NoAvailabilityPopupHandle } from './NoAvailabilityPopup';
import { PendingSkillAssessmentItem } from './PendingSkillAssessmentItem';
import { getPendingAssessments } from './requests';
import {
  getGroupedAssessmentItemData,
  isShowManagerNAToggle,
  openAssessmentNotAvailablePopup,
  type PendingItem,
} from './SkillAssessmentRequestHelper';

async function loadAssessments() {
  const [assessments, isManagerAvailable] = await Promise.all([
    getPendingAssessments(),
    ApplicationSettingsHelper.isManagerAssesmentEnabled && checkIfManagerAssigned().catch(() => false),
  ]);
  return {
    items: getGroupedAssessmentItemData(assessments),
    isToggleView: isShowManagerNAToggle(isManagerAvailable),
  };
}

const keyOf = (item: PendingItem) =>
  'selfRatingSkills' in item ? 'selfRating' : `${item.assessmentType} ${item.skillId}`;

/** The assessments that the learner still has to take. */
export function PendingSkillAssessmentListView({ navigation }: ScreenProps<'PENDING_SKILL_ASSESSMENT'>) {
  const load = useLoad({
    key: ['pendingAssessments', AppHelper.getAppUser().userId],
    load: loadAssessments,
    isEmpty: ({ items }) => items.length === 0,
  });
  useRefreshEvents(['refreshPendingAssessment'], load.refresh);
  const notAvailable = useRef<NoAvailabilityPopupHandle>(null);

  const { mySkills } = CurrentLanguage.Language;
  const getOpener = (item: PendingItem) => {
    if ('selfRatingSkills' in item) {
      return () =>
        navigateToScreen(navigation, RouteNames.SKILL_RATING_LIST_VIEW, {
          allAssessmentSkills: item.selfRatingSkills,
          headerTitle: mySkills.selfRating,
        });
    }
    return openAssessmentNotAvailablePopup(item.assessmentType)
      ? () => notAvailable.current?.openPopup()
      : undefined;
  };
  return (
    <>
      <DataFetchAndDisplayPattern
        {...load}
        showFetchingMessage={() => (
          <PlaceholderWidget widgetKey={DashboardWidgetKeys.SKILLS} horizontal={false} numberOfItems={6} />
        )}
        showEmptyData={() => (
          <ListEmptyView icon={SvgAssets.noAssessmentRequest} text={mySkills.noPendingAssessment} />
        )}
        showData={() => (
          <CardGrid
            items={load.data?.items ?? []}
            keyExtractor={keyOf}
            numberOfColumns={gridColumns()}
            refresh={load.refresh}
            isRefreshing={load.isRefreshing}
            renderCard={(item) => (
              <PendingSkillAssessmentItem
                pendingAssessment={item}
                isToggleView={load.data?.isToggleView}
                onPress={getOpener(item)}
              />
            )}
          />
        )}
      />
      <AssessmentNotAvailablePopup ref={notAvailable} />
    </>
  );
}
