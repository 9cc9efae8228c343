import {
  type ComponentRef,
  memo,
  type Ref,
  type RefObject,
  useEffect,
  useImperativeHandle,
  useRef,
  useState,
} from 'react';
import { View } from 'react-native';
import { ViewMoreText } from '../../content/ViewMoreText';
import { AppHelper } from '../../core/AppHelper';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { showAlert } from '../../core/notices';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { useOfflineUrl } from '../../media/useOfflineUrl';
import { Activity } from '../../models/activity/Activity';
import type { LearnerModule } from '../../models/module/LearnerModule';
import { AppShareView } from '../../modules/AppShareView';
import { openCertificate } from '../../profile/openCertificate';
import { AppText, TextType } from '../../ui/AppText';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { IndicatorSize, LoadingMask } from '../../ui/LoadingMask';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import { useBrowserEvent } from '../../ui/useBrowserEvent';
import { useInView } from '../../ui/useInView';
import { useIsOnline } from '../../ui/useIsOnline';
import { useStableCallback } from '../../ui/useStableCallback';
import { PlayerPane } from '../module/playerPanes';
import { useModuleDownload } from '../offline/useModuleDownload';
import { ActivityContainerCollapsibleView } from './ActivityContainerCollapsibleView';
import { ActivityListHeader } from './ActivityListHeader';
import { ActivityRowItem, type ActivityRowItemProps } from './ActivityRowItem';

export interface ActivityListHandle {
  /** Creates the learner's certificate and shows it. */
  handleCertificate(options: { moduleId: number }): void;
}

export interface ActivityListViewProps {
  ref?: Ref<ActivityListHandle>;
  navigation: Navigation;
  moduleData: LearnerModule;
  /** In the order in which they are shown. */
  activityCollection: Activity[];
  /** The picture's web address; empty if there is none. */
  moduleImageUrl: string;
  containerWidth: number;
  isLandscape: boolean;
  /** The player's current page, a `PlayerPane`. */
  swiperViewIndex: number;
  /** The open activity; -1 for none. */
  currentActivityIndex: number;
  /** The activity that starts by itself after some seconds; -1 for none. */
  activityIndexToTrigger: number;
  canLearnerAccessActivity: (index: number) => boolean;
  onCheckActivityCompletion: (index: number) => boolean;
  onCheckActivityProgress: (index: number) => boolean;
  onActivitySelected: (selected: { index: number; activity: Activity }) => void;
  /** Called when the time before an activity starts by itself is over. */
  onAnimationComplete: (started: { activity: Activity }) => void;
  onBackPress: (options: { canShowPopUp: boolean }) => void;
  /** Each version has a module id of its own. */
  onVersionSelect: (moduleId: number) => void;
  onClickSurvey: () => void;
  /** Called when the learner is about to share the module. */
  onShare: () => void;
  canShowSurveyPopup: boolean;
  canShowCertificate: boolean;
  isEsignCompleted: boolean;
  fromOfflineModule: boolean;
  uniqueLanguageForActivities: readonly unknown[];
  /** The sheet that shows the points for a completed module. */
  moduleCompletionModalRef: RefObject<Pick<ModalBoxHandle, 'open'> | null>;
  isHostedModule?: boolean;
  providedModuleRating?: number | false;
}

interface NextStepProps {
  icon: string;
  text: string;
  onPress: () => void;
  isBusy?: boolean;
  testID: string;
}

const NextStep = ({ icon, text, onPress, isBusy = false, testID }: NextStepProps) => (
  <Touchable rippleInForeground onPress={onPress} disabled={isBusy} testID={testID} style={styles.nextStep}>
    <AppImage fontIcon renderOnlyIcon source={icon} size={20} tintColor={CurrentTheme.Theme.WHITE} />
    {isBusy ? (
      <LoadingMask size={IndicatorSize.SMALL} color={CurrentTheme.Theme.WHITE} style={styles.busy} />
    ) : (
      <AppText type={TextType.MEDIUM} numberOfLines={2} style={styles.nextStepText}>
        {fillTerms(text)}
      </AppText>
    )}
  </Touchable>
);

interface RowProps extends ActivityRowItemProps {
  index: number;
  isDisabled: boolean;
  onPress: (activity: Activity, index: number) => void;
}

/** Activities change in place, so whatever a row shows of their progress has to be a prop of its own. */
const Row = memo(function Row({ index, isDisabled, onPress, ...item }: RowProps) {
  const { activity } = item;
  return (
    <Touchable
      rippleInForeground
      disabled={isDisabled}
      onPress={() => onPress(activity, index)}
      testID={`activity-${activity.activityId}`}
      style={styles.row}
    >
      <ActivityRowItem {...item} />
    </Touchable>
  );
});

/** The page that lists a module's activities. */
export function ActivityListView(props: ActivityListViewProps) {
  const { moduleData, navigation, activityCollection, currentActivityIndex, activityIndexToTrigger } = props;
  const { module } = CurrentLanguage.Language;
  const isOnline = useIsOnline();
  const download = useModuleDownload(moduleData, props.moduleImageUrl);
  const [stopAnimation, setStopAnimation] = useState(false);
  const isTouched = useRef(false);
  const shareSheet = useRef<ModalBoxHandle>(null);
  const imageUrl = useOfflineUrl(props.moduleImageUrl, isOnline ? props.moduleImageUrl : '');

  /** Once the learner has touched the page, no activity starts by itself. */
  const registerAsClick = () => {
    isTouched.current = true;
    setStopAnimation(true);
  };
  // No activity starts by itself after another screen has covered the list.
  const isInView = useInView();
  useEffect(() => {
    if (isInView) return;
    isTouched.current = true;
    setStopAnimation(true);
  }, [isInView]);
  const page = useRef<ComponentRef<typeof View>>(null);
  useBrowserEvent(page, 'wheel', registerAsClick);
  const [isMakingCertificate, setIsMakingCertificate] = useState(false);
  const handleCertificate: ActivityListHandle['handleCertificate'] = async ({ moduleId }) => {
    registerAsClick();
    if (isMakingCertificate) return;
    setIsMakingCertificate(true);
    await openCertificate(moduleId);
    setIsMakingCertificate(false);
  };
  useImperativeHandle(props.ref, () => ({ handleCertificate }));

  const pressActivity = useStableCallback((activity: Activity, index: number) => {
    if (!AppHelper.getOnlineStatus() && !Activity.canMakeActivityOffline(activity.activityType)) {
      showAlert({ message: module.activityNotAvailableInOffline });
    } else if (!props.canLearnerAccessActivity(index)) {
      showAlert({ message: module.lockActivityAlert });
    } else {
      registerAsClick();
      props.onActivitySelected({ index, activity });
    }
  });
  const startByItself = (activity: Activity) => {
    if (isTouched.current || !AppHelper.getOnlineStatus()) return;
    registerAsClick();
    props.onAnimationComplete({ activity });
  };
  const canStartByItself = isOnline && Boolean(ApplicationSettingsHelper.enableAutoStartActivity);

  const renderActivityItem = ({ item, index }: { item: Activity; index: number }) => (
    <Row
      activity={item}
      index={index}
      isDisabled={currentActivityIndex > -1}
      onPress={pressActivity}
      isActiveActivity={currentActivityIndex === index}
      canLearnerAccessActivity={props.canLearnerAccessActivity(index)}
      isActivityAvailableOffline={Activity.canMakeActivityOffline(item.activityType)}
      isCompleted={props.onCheckActivityCompletion(index)}
      isInProgress={props.onCheckActivityProgress(index)}
      {...(index === activityIndexToTrigger
        ? {
            swiperViewIndex: props.swiperViewIndex,
            canTriggerLoadAnimation: canStartByItself,
            stopAnimation,
            onAnimationComplete: () => startByItself(item),
          }
        : // A row's countdown starts when this changes to the list. Other rows get the list from the start:
          // otherwise, the countdown would begin at once in a row that a reload chooses.
          { swiperViewIndex: PlayerPane.ACTIVITYLIST })}
    />
  );

  const hasNextSteps = props.isEsignCompleted && !props.fromOfflineModule;
  const renderSurvey = () =>
    props.canShowSurveyPopup && hasNextSteps ? (
      <NextStep
        icon={ImageAssets.survey}
        text={module.postModuleSurveyAvailableText}
        onPress={props.onClickSurvey}
        testID="module-survey"
      />
    ) : null;
  const renderCertificate = () =>
    props.canShowCertificate && hasNextSteps ? (
      <NextStep
        icon={ImageAssets.certificate}
        text={module.certificateAvailableText}
        onPress={() => handleCertificate({ moduleId: moduleData.moduleId })}
        isBusy={isMakingCertificate}
        testID="module-certificate"
      />
    ) : null;

  const goBack = () => {
    props.onBackPress({ canShowPopUp: false });
    fireRefreshEvents('movedOnInJourney');
  };
  return (
    <View
      ref={page}
      style={styles.page}
      // Notices every touch, but lets the touched element handle it.
      onStartShouldSetResponderCapture={() => {
        registerAsClick();
        return false;
      }}
    >
      <ActivityContainerCollapsibleView
        {...download}
        navigation={navigation}
        moduleData={moduleData}
        activityCollection={activityCollection}
        activityIndexToTrigger={activityIndexToTrigger}
        isHostedModule={props.isHostedModule}
        providedModuleRating={props.providedModuleRating}
        renderHeader={() => (
          <ActivityListHeader
            moduleData={moduleData}
            activityCount={activityCollection.length}
            languageCount={props.uniqueLanguageForActivities.length}
            imageUrl={imageUrl}
            containerWidth={props.containerWidth}
            isLandscape={props.isLandscape}
            onVersionSelect={props.onVersionSelect}
            onPressPoints={() => props.moduleCompletionModalRef.current?.open()}
          />
        )}
        renderModuleDescription={() =>
          moduleData.description ? (
            <ViewMoreText
              type={TextType.SNORMAL}
              numberOfLines={2}
              viewMoreTitle={moduleData.name}
              isHtml={AppHelper.isRichText(moduleData.description)}
            >
              {moduleData.description}
            </ViewMoreText>
          ) : null
        }
        renderActivityItem={renderActivityItem}
        renderSurvey={renderSurvey}
        renderCertificate={renderCertificate}
        onBackPress={goBack}
        onPressShareIcon={() => {
          props.onShare();
          shareSheet.current?.open();
        }}
        spinnerColor={imageUrl ? CurrentTheme.Theme.WHITE : CurrentTheme.Theme.TEXTCOLOR}
      />
      {Boolean(ApplicationSettingsHelper.enableShareUrl) && (
        <AppShareView
          forwardedRef={shareSheet}
          navigation={navigation}
          shareConfig={moduleData.shareModuleData}
        />
      )}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1 },
  row: { borderRadius: 10 },
  nextStep: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    minHeight: 60,
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderRadius: 10,
    backgroundColor: Theme.PRIMARYCOLOR,
  },
  nextStepText: { flex: 1, color: Theme.WHITE },
  busy: { flex: 1, backgroundColor: 'transparent' },
});
