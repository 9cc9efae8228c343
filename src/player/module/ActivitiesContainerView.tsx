import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AppHelper } from '../../core/AppHelper';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { showAlert } from '../../core/notices';
import { type AjaxFailure, HTTP_STATUS_CODES } from '../../core/requests/AjaxCaller';
import { isEmptyReply } from '../../core/requests/expectReply';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CommonStyles } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { type AccessError, LearnerModule } from '../../models/module/LearnerModule';
import { Module } from '../../models/module/Module';
import { navigateToModuleDetailsView } from '../../shell/navigation/NavigationHelper';
import { closeOwnScreen } from '../../shell/navigation/ownScreen';
import type { ScreenProps } from '../../shell/registry';
import { DataFetchAndDisplayPattern, LoadingState } from '../../ui/lists/DataFetchAndDisplayPattern';
import { useLoad } from '../../ui/lists/useLoad';
import { AppImage } from '../../ui/pictures/AppImage';
import { StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { useInView } from '../../ui/useInView';
import { sendAllProgress } from '../analytics/sendQueuedProgress';
import { ModulePlayer } from './ModulePlayer';
import { openingOf, type SelectedModule } from './openingOf';
import { withOwnProgress } from './ownProgress';
import { readModule } from './readModule';

const { SELFPACED, LIVE } = Module.ModuleTypes;
const { BAD_REQUEST, FORBIDDEN, NOT_FOUND, GONE } = HTTP_STATUS_CODES;
const GONE_FOR_GOOD: number[] = [BAD_REQUEST, FORBIDDEN, NOT_FOUND, GONE];

/** Whether the module is gone for good. An empty reply means that, too. */
const isRemoved = (failure: AjaxFailure | undefined) =>
  AppHelper.getOnlineStatus() &&
  (!failure || isEmptyReply(failure) || GONE_FOR_GOOD.includes(failure.status));

/** Does nothing on the first screen: going back from there would leave the signed-in part of the app. */
const goBackWithin = (navigation: ScreenProps['navigation']) => {
  if (navigation.getState()?.index > 0) navigation.goBack();
};

/** The module player: opens a module for the learner, or shows why it can't be opened. */
export function ActivitiesContainerView({ navigation, route }: ScreenProps<'ACTIVITIES_VIEW'>) {
  const params = route.params!;
  const { isHostedModule = false, moocModuleId, moocPartnerId, selectedModule: first } = params;
  const [selected, setSelected] = useState<SelectedModule>(first);
  const { top } = useSafeAreaInsets();
  const { moduleId, moduleType } = selected;

  const { data, error, loadingState, refresh, retry } = useLoad({
    key: ['module-player', route.key, moduleId, moduleType],
    load: async () => {
      await sendAllProgress();
      const reply = await readModule(moduleId, moduleType, isHostedModule);
      const opening = openingOf(reply, selected, { isHostedModule, moocModuleId, moocPartnerId });
      return withOwnProgress({ moduleId, isHostedModule }, opening);
    },
  });

  const isOpenerNotified = useRef(false);
  const notifyOpener = () => {
    if (isOpenerNotified.current) return;
    isOpenerNotified.current = true;
    params.onExit?.();
    params.onGoBack?.();
  };
  const leave = () => {
    notifyOpener();
    closeOwnScreen(navigation);
  };
  const close = useEffectEvent(() => {
    // The callbacks of a live session navigate back by themselves: don't call them when this screen is
    // already closing.
    if (first.moduleType !== LIVE) notifyOpener();
  });
  useEffect(() => () => close(), []);

  /** Opens another version of the module, or a module that the learner has to complete before this one. */
  const switchTo = (nextId: number | undefined, nextType: number | undefined) => {
    if (nextId && nextType === SELFPACED) {
      setSelected({ moduleId: nextId, moduleType: nextType });
      return;
    }
    navigation.goBack();
    if (!nextId) return;
    const moduleData = new LearnerModule({ moduleId: nextId, moduleType: nextType });
    navigateToModuleDetailsView({ moduleData, navigationProps: navigation, key: String(nextId) });
  };

  const explainRefusal = (refusal: AccessError) => {
    const { NOT_ENROLLED, WAIT_LISTED_ENROLLMENT } = LearnerModule.accessabilityErrorCodes;
    // The module's details show the place on the waitlist, just as they offer to enrol: open them in both
    // cases.
    const isWaiting = refusal.errorCode === WAIT_LISTED_ENROLLMENT;
    if (refusal.errorCode === NOT_ENROLLED) fireRefreshEvents('lostModule');
    LearnerModule.handleErrorCode({
      data: isWaiting ? { ...refusal, errorCode: NOT_ENROLLED } : refusal,
      navigation,
      onPreRequisitePositive: switchTo,
    });
  };
  const showModuleRemoved = (status: number | undefined) => {
    fireRefreshEvents('foundGone');
    navigation.goBack();
    const { common, module } = CurrentLanguage.Language;
    const showModuleDeleted = () =>
      showAlert({
        message: module.mightBeDeleted,
        // Close the screen below as well, because it mostly shows the same deleted module.
        buttons: [{ text: common.okayText, onPress: () => goBackWithin(navigation) }],
      });
    showAlert({
      message: fillTerms(module.moduleRemovedMessage),
      buttons: [{ text: common.okayText, onPress: status === BAD_REQUEST ? showModuleDeleted : undefined }],
    });
  };

  const failure = error as AjaxFailure | undefined;
  const follow = useEffectEvent(() => {
    if (data?.kind === 'refused') explainRefusal(data.error);
    else if (data?.kind === 'incompatible') Module.showModuleNotCompatibleAlert(() => navigation.goBack());
    else if (data?.kind === 'gone' || (hasFailed && isRemoved(failure))) showModuleRemoved(failure?.status);
  });
  const hasFailed = loadingState === LoadingState.OFFLINE_NOT_AVAILABLE;
  // Wait until this screen is in front: the steps below call `goBack`, which would close the screen that
  // covers it.
  const isInView = useInView();
  const isFollowed = useRef(false);
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each answer
  useEffect(() => {
    isFollowed.current = false;
  }, [data, hasFailed]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each answer
  useEffect(() => {
    if (!isInView || isFollowed.current) return;
    isFollowed.current = true;
    follow();
  }, [data, hasFailed, isInView]);

  if (data?.kind === 'open') {
    return (
      <ModulePlayer
        key={moduleId}
        navigation={navigation}
        route={route}
        opening={data}
        selected={selected}
        isVersionSwitch={selected !== first}
        onVersionSelect={(version) => switchTo(version, SELFPACED)}
        reload={refresh}
        leave={leave}
      />
    );
  }
  return (
    <View style={[styles.waiting, { paddingTop: top }]}>
      <StatusBarConfiguration isOnLight />
      <AppImage
        fontIcon
        directionSense
        source={ImageAssets.backSVG}
        size={24}
        tintColor={CurrentTheme.Theme.TEXTCOLORFIVE}
        onPress={leave}
        accessibilityLabel={CurrentLanguage.Language.common.backText}
        testID="module-player-back"
        containerStyle={CommonStyles.topBarButtonContainer}
      />
      <DataFetchAndDisplayPattern
        loadingState={hasFailed ? loadingState : LoadingState.FETCHING}
        retry={retry}
        showData={() => null}
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  waiting: { flex: 1, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
});
