import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { useAppEvent } from '../../../core/events/useAppEvent';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { session } from '../../../core/session/session';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { type SvgAsset, SvgAssets } from '../../../core/theme/SvgAssets';
import { navigateToScreen } from '../../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../../shell/RouteNames';
import type { ScreenProps } from '../../../shell/registry';
import { AppButton } from '../../../ui/AppButton';
import { AppText, TextType } from '../../../ui/AppText';
import { BottomBar } from '../../../ui/BottomBar';
import type { ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { Tooltip } from '../../../ui/dialogs/Tooltip';
import { DataFetchAndDisplayPattern } from '../../../ui/lists/DataFetchAndDisplayPattern';
import { LoadingState } from '../../../ui/lists/LoadingState';
import { PlaceholderWidget } from '../../../ui/lists/placeholders/PlaceholderWidget';
import { PlaceholderWidgetKeys } from '../../../ui/lists/placeholders/PlaceholderWidgetKeys';
import { ScrollView } from '../../../ui/lists/ScrollView';
import { useLoad } from '../../../ui/lists/useLoad';
import { useOwedReload } from '../../../ui/lists/useOwedReload';
import { AppImage } from '../../../ui/pictures/AppImage';
import { AppSVG } from '../../../ui/pictures/AppSVG';
import { BarStyle, StatusBarConfiguration } from '../../../ui/StatusBarConfiguration';
import { Touchable } from '../../../ui/Touchable';
import { useIsOnline } from '../../../ui/useIsOnline';
import type { CoachingSession } from '../../CoachingAPIHelper';
import { coachingFiles } from '../coachingFiles';
import { AttachmentPreviewModal } from './AttachmentPreviewModal';
import { closedProceed } from './closedProceed';
import { coachingDateText } from './coachingProgress';
import { isAllDone, ModuleCardItem } from './ModuleCardItem';
import { type CoachedModule, forgetReset, openCoaching, rememberCompletedModule } from './openCoaching';

const { FETCHING, OFFLINE_NOT_AVAILABLE } = LoadingState;

const nothing = () => {};
const noCoaching = { coachingId: 0, coachUserId: 0, coacheeUserId: 0 } as CoachingSession;

const isFirst = ({ moduleId }: CoachedModule, index: number, group: CoachedModule[]) =>
  group.findIndex((one) => one.moduleId === moduleId) === index;

/**
 * Groups modules by the metric that they belong to; those that the coach added come last. Each group has a
 * module only once, even if it is there for several skills.
 */
function groupsOf(modules: CoachedModule[]) {
  const ids = [...new Set(modules.map(({ metricId }) => metricId ?? null))];
  return ids
    .sort((one, other) => (one ?? Number.POSITIVE_INFINITY) - (other ?? Number.POSITIVE_INFINITY) || 0)
    .map((id) => modules.filter(({ metricId }) => (metricId ?? null) === id).filter(isFirst));
}

interface TextBoxProps {
  title: string;
  text?: string;
  picture?: SvgAsset;
}

/** Hidden without a text: a coaching by skills may have none. */
const TextBox = ({ title, text, picture }: TextBoxProps) =>
  text ? (
    <View style={[styles.box, !picture && styles.tinted]}>
      <View style={styles.boxTitle}>
        {picture && <AppSVG source={picture} width={20} height={20} />}
        <AppText type={TextType.SEMIBOLD} accessibilityRole="header">
          {title}
        </AppText>
      </View>
      <AppText>{text}</AppText>
    </View>
  ) : null;

/** One coaching: the coach's texts, and the modules. Opening it accepts it, except from the history. */
export function CoachingDetailsView({ navigation, route }: ScreenProps<'COACHING_DETAILS_VIEW'>) {
  const params = route.params ?? { coachingData: noCoaching };
  const { coachingData, isFromCoachingHistory = false } = params;
  const { fetchCoachingList = nothing, coachingStatus } = params;
  const { coachingId, coachingDate, coachUserName } = coachingData;
  const preview = useRef<ModalBoxHandle>(null);
  const [isEditShown, setEditShown] = useState(false);
  const opened = useLoad({
    key: ['coaching', coachingId, isFromCoachingHistory],
    load: () =>
      openCoaching({
        coachingData,
        isFromCoachingHistory,
        isInFront: navigation.isFocused(),
        coachingStatus,
        fetchCoachingList,
      }),
  });
  useAppEvent('onActivityConsumed', () => forgetReset(coachingId));
  useAppEvent('refreshCoaching', opened.refresh);
  useAppEvent('moduleCompleted', (moduleId) => {
    rememberCompletedModule(moduleId);
    // Don't reload offline: people would see a failure of something that they didn't ask for.
    if (session.getOnlineStatus()) void opened.refresh();
  });
  const { data } = opened;
  // The coach may change the coaching during a module: the learner reads and accepts it once they are back.
  const isUnread = data?.isUnread === true;
  const openWhenBack = useOwedReload(opened.refresh);
  useEffect(() => {
    if (data?.isUnread) openWhenBack();
  }, [data, openWhenBack]);
  const isOnline = useIsOnline();
  const isOpening = isOnline && (opened.isRefreshing || !opened.error);
  // Until it is accepted, list no modules: accepting resets the new ones, with whatever was done in them before.
  const unreadState = isOpening ? FETCHING : OFFLINE_NOT_AVAILABLE;
  const loadingState = isUnread ? unreadState : opened.loadingState;
  const notifySeen = useEffectEvent(() => {
    if (!params.isCoachingIsSeenUpdated) return;
    fetchCoachingList();
    params.setIsCoachingIsSeenUpdated?.(false);
  });
  useEffect(() => notifySeen(), []);

  const { coaching, modules = [] } = data ?? {};
  const notifyReadable = () => {
    const open = modules.filter(({ moduleInfo }) => moduleInfo.isComplete !== true);
    const isTried = (module: CoachedModule) => isAllDone(module) || params.triedModules?.has(module.moduleId);
    const hasTriedAll = open.length > 0 && open.every(isTried);
    params.onRead?.(loadingState !== OFFLINE_NOT_AVAILABLE && !hasTriedAll);
  };
  const notifyLoaded = useEffectEvent(notifyReadable);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a reload may bring modules that are new or completed
  useEffect(() => {
    if (loadingState !== FETCHING) notifyLoaded();
  }, [loadingState, data]);

  // The coach may have changed the texts since the list was loaded, and opening accepts the new ones.
  const { coachingStrength, coachingOpportunity, coachingTextFeedback } = {
    ...coachingData,
    ...coaching?.session,
  };
  const attachments = coachingFiles(coaching?.attachments);
  const attachmentCount = coaching?.attachments?.length ?? 0;
  const lastUpdated = coaching?.session.lastUpdated;
  const isEdited = Boolean(lastUpdated) && lastUpdated !== coaching?.session.coachingDate;
  const canLeave = modules.every(({ moduleInfo }) => moduleInfo.isComplete !== false);

  const leave = () => {
    if (coaching && modules.length === 0) fetchCoachingList();
    navigation.goBack();
  };
  const showAttachments = () => {
    if (attachmentCount > 1) preview.current?.open();
    else {
      navigateToScreen(navigation, RouteNames.ATTACHMENT_VIEW, {
        attachmentDetails: { attachments, isLocalFile: true, index: 0 },
      });
    }
  };

  const { coach, common, ojt } = CurrentLanguage.Language;
  const { acceptance } = coach;
  const listing = () => {
    if (modules.length === 0) return <AppText>{fillTerms(coach.noModules)}</AppText>;
    return groupsOf(modules).map((group) => (
      <View key={String(group[0].metricId)} style={styles.group}>
        <AppText type={TextType.SEMIBOLD} accessibilityRole="header">
          {group[0].metricName || acceptance.additionalCoachingSet}
        </AppText>
        {group.map((module) => (
          <ModuleCardItem
            key={module.moduleId}
            moduleData={module}
            navigation={navigation}
            isFromCoachingHistory={isFromCoachingHistory}
            onOpen={() => {
              params.triedModules?.add(module.moduleId);
              notifyReadable();
            }}
          />
        ))}
      </View>
    ));
  };
  return (
    <SafeAreaView edges={['top', 'bottom']} style={styles.screen}>
      <StatusBarConfiguration barStyle={BarStyle.DARK} />
      <View style={styles.header}>
        <AppImage
          fontIcon
          directionSense
          source={ImageAssets.backAndroidSVG}
          size={20}
          tintColor={Theme.BLACK}
          accessibilityLabel={common.backText}
          touchBounds={{ top: 14, bottom: 14, left: 14, right: 14 }}
          onPress={leave}
        />
        <View style={styles.headerText}>
          {coachUserName ? (
            <AppText type={TextType.SEMIBOLD} numberOfLines={2} accessibilityRole="header">
              {`${acceptance.feebackGivenBy} ${coachUserName}`}
            </AppText>
          ) : null}
          <AppText type={TextType.SNORMAL} style={styles.date}>
            {`${ojt.assignedOn}: ${coachingDateText(coachingDate)}`}
          </AppText>
        </View>
        {!isFromCoachingHistory && isEdited && (
          <Tooltip
            isVisible={isEditShown}
            text={`${acceptance.editMadeByManager}${coachingDateText(lastUpdated, 'Do MMM YYYY')}`}
            onClose={() => setEditShown(false)}
          >
            <AppImage
              fontIcon
              source={ImageAssets.information}
              size={20}
              tintColor={Theme.GREY10}
              accessibilityLabel={common.infoText}
              touchBounds={{ top: 12, bottom: 12, left: 12, right: 12 }}
              onPress={() => setEditShown(true)}
            />
          </Tooltip>
        )}
      </View>
      <ScrollView contentContainerStyle={styles.content}>
        <TextBox
          title={acceptance.strengthTitle}
          text={coachingStrength}
          picture={SvgAssets.coachingStrength}
        />
        <TextBox
          title={acceptance.opportunitiesTitle}
          text={coachingOpportunity}
          picture={SvgAssets.coachingOpportunity}
        />
        <TextBox title={acceptance.feedbackTitle} text={coachingTextFeedback} />
        {attachments.length > 0 && (
          <Touchable onPress={showAttachments} style={styles.attachments}>
            <AppImage
              fontIcon
              renderOnlyIcon
              source={ImageAssets.attachmentSVG}
              size={18}
              tintColor={Theme.PRIMARYCOLOR}
            />
            <AppText type={TextType.SEMIBOLD} style={styles.link}>
              {`${coach.viewAttachment} (${attachmentCount})`}
            </AppText>
          </Touchable>
        )}
        <View style={styles.line} />
        <DataFetchAndDisplayPattern
          {...opened}
          loadingState={loadingState}
          refresh={undefined}
          showFetchingMessage={() => (
            <PlaceholderWidget
              widgetKey={PlaceholderWidgetKeys.COMPLETED_MODULES}
              numberOfItems={4}
              horizontal={false}
            />
          )}
          showData={() => <View style={styles.modules}>{listing()}</View>}
        />
      </ScrollView>
      {!isFromCoachingHistory && coaching && !isUnread && (
        <BottomBar isBare style={styles.footer}>
          {modules.length > 0 && <AppText style={styles.note}>{acceptance.completeAllCoaching}</AppText>}
          <AppButton
            buttonNeutral
            title={common.proceedText}
            disabled={!canLeave}
            onPress={leave}
            containerStyle={[styles.proceed, !canLeave && closedProceed.box]}
            textStyle={!canLeave && closedProceed.text}
            testID="coaching-proceed"
          />
        </BottomBar>
      )}
      <AttachmentPreviewModal forwardedRef={preview} attachments={attachments} navigation={navigation} />
    </SafeAreaView>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: Theme.WHITE },
  header: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 16 },
  headerText: { flex: 1, gap: 2 },
  date: { color: Theme.GREY10 },
  content: { paddingHorizontal: 16, paddingBottom: 24, gap: 12 },
  box: { padding: 12, gap: 8, borderRadius: 8, borderWidth: 1, borderColor: Theme.BORDER4 },
  tinted: { borderWidth: 0, backgroundColor: Theme.BACKGROUNDCOLOR },
  boxTitle: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  attachments: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44 },
  link: { color: Theme.PRIMARYCOLOR },
  line: { height: 1, backgroundColor: Theme.BORDER4 },
  modules: { gap: 20 },
  group: { gap: 10 },
  footer: { padding: 16, gap: 10, borderTopWidth: 1, borderColor: Theme.BORDER4 },
  note: { textAlign: 'center' },
  proceed: { alignSelf: 'center', width: 220 },
});
