import { useRef, useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { DashboardWidgetKeys } from '../../core/settings/DashboardWidgetKeys';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { AppText, TextType } from '../../ui/AppText';
import { BottomBar } from '../../ui/BottomBar';
import { usePageInsets } from '../../ui/bottomPadding';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../ui/lists/List';
import { PlaceholderWidget } from '../../ui/lists/placeholders/PlaceholderWidget';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import type { RequestOrder } from './AssessmentRequestSortKeys';
import { AssessmentRequestSortSheet } from './AssessmentRequestSortSheet';
import type { AssessmentRequest } from './requests';
import { SkillAssessmentRequestRowItem } from './SkillAssessmentRequestRowItem';
import { useAssessmentRequests } from './useAssessmentRequests';

interface SkillAssessmentRequestListViewProps {
  navigation: Navigation;
  /** Leaves out completed requests. */
  isPending?: boolean;
}

const keyOf = ({ id }: AssessmentRequest) => String(id);

/** One tab with the reportees' requests; a press on a request opens its skills to rate. */
export function SkillAssessmentRequestListView(props: SkillAssessmentRequestListViewProps) {
  const { navigation, isPending = false } = props;
  const [order, setOrder] = useState<RequestOrder | null>(null);
  const requests = useAssessmentRequests(isPending, order);
  const sorts = useRef<ModalBoxHandle>(null);
  const { bottom } = usePageInsets();

  const open = ({ skillAssessmentGroupId, reporteeDisplayName }: AssessmentRequest) =>
    navigateToScreen(navigation, RouteNames.SKILL_RATING_LIST_VIEW, {
      isManagerView: true,
      headerTitle: reporteeDisplayName.trim(),
      skillAssessmentGroupId,
    });

  const { common, filter, mySkills, notification } = CurrentLanguage.Language;
  const { PRIMARYCOLOR } = CurrentTheme.Theme;
  return (
    <View style={styles.page}>
      <DataFetchAndDisplayPattern
        {...requests}
        showFetchingMessage={() => (
          <PlaceholderWidget
            widgetKey={DashboardWidgetKeys.MY_REPORTEES}
            horizontal={false}
            numberOfItems={6}
          />
        )}
        showEmptyData={() => (
          <AppEmptyDataView
            isSVG
            icon={SvgAssets.noAssessmentRequest}
            width={40}
            height={40}
            textType={TextType.MBOLD}
            text={common.emptyView.noRequestFound}
            descriptionText={isPending ? mySkills.noPendingRequest : mySkills.emptyRequestDescription}
          />
        )}
        showData={() => (
          <List
            {...requests}
            keyExtractor={keyOf}
            renderItem={({ item }) => <SkillAssessmentRequestRowItem data={item} onPress={open} />}
            onEndReachedThreshold={0.5}
            contentContainerStyle={styles.content}
          />
        )}
      />
      <BottomBar isBare style={[styles.bar, { paddingBottom: bottom }]}>
        <Touchable
          onPress={() => sorts.current?.open()}
          accessibilityLabel={filter.sortTitle}
          style={styles.half}
        >
          <AppImage
            fontIcon
            renderOnlyIcon
            source={ImageAssets.sort_new}
            size={18}
            tintColor={PRIMARYCOLOR}
          />
        </Touchable>
        <Touchable onPress={() => setOrder(null)} style={styles.half}>
          <AppText type={TextType.SEMIBOLD} style={{ color: PRIMARYCOLOR }}>
            {notification.clearAll}
          </AppText>
        </Touchable>
      </BottomBar>
      <AssessmentRequestSortSheet
        ref={sorts}
        applied={order}
        applySort={setOrder}
        clearSort={() => setOrder(null)}
      />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1 },
  content: { paddingHorizontal: 16, paddingVertical: 6 },
  bar: { flexDirection: 'row', borderTopWidth: 1, borderColor: Theme.BORDER2, backgroundColor: Theme.WHITE },
  half: { flex: 1, height: 50, alignItems: 'center', justifyContent: 'center' },
});
