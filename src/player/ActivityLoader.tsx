import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../core/AppHelper';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { EMPTY_VIEW_SVG_HEIGHT, EMPTY_VIEW_SVG_WIDTH } from '../core/theme/CommonStyles';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { SvgAssets } from '../core/theme/SvgAssets';
import {
  ActivityLanguageChangeModal,
  type ContentLanguageOption,
} from '../ui/dialogs/ActivityLanguageChangeModal';
import type { ModalBoxHandle } from '../ui/dialogs/AppModalBox';
import { AppEmptyDataView } from '../ui/EmptyDataView';
import { LoadingMask } from '../ui/LoadingMask';
import { DataFetchAndDisplayPattern } from '../ui/lists/DataFetchAndDisplayPattern';
import { useBackPress } from '../ui/useBackPress';
import { ActivityPlayerHelpers } from './ActivityPlayerHelpers';
import type { ActivityPlayerProps } from './ActivityPlayerProps';
import { ActivityUpdateAnalyticsView } from './analytics/ActivityUpdateAnalyticsView';
import { sendProgressOf } from './analytics/sendQueuedProgress';
import { ActivityHeader } from './frame/ActivityHeader';
import { useActivityLoad } from './useActivityLoad';
import { type Leaving, useLeaveActivity } from './useLeaveActivity';
import { useNeededBox } from './useNeededBox';

export interface ActivityAddress {
  activityId: number;
  moduleId: number;
  isHostedModule: boolean;
}

/** A loaded activity, in the language that the learner has chosen. */
export interface OpenActivity<Details> {
  details: Details;
  /** The language variant that is open. */
  variantActivityId: number;
  language: string;
  isNewActivity: boolean;
  /** Left out if the activity has only one language. */
  onTranslate?: () => void;
  /** Loads the details again. In the meantime, the old ones stay visible. */
  reload: () => Promise<unknown>;
  leaving: Leaving;
}

interface ActivityLoaderProps<Details> {
  player: ActivityPlayerProps;
  /** Resolves with null if there is nothing to show. */
  load: (address: ActivityAddress) => Promise<Details | null>;
  /**
   * Offline, learners who may work offline read that this activity is not available, and nothing is loaded.
   */
  needsConnection?: boolean;
  /** The device's back button leaves at once, like the one in the header, instead of asking first. */
  leavesAtOnce?: boolean;
  children: (open: OpenActivity<Details>) => ReactNode;
}

const NEEDS_CONNECTION = new Error('This activity needs a connection');

/** Loads an activity in the chosen language. When the learner leaves, it saves first and then closes. */
export function ActivityLoader<Details>(props: ActivityLoaderProps<Details>) {
  const { player, needsConnection, leavesAtOnce } = props;
  const { activityId, activityType, activityVariantsInfo, moduleId, isHostedModule } = player;
  const languages = ActivityPlayerHelpers.getActivityAvailableLanguages(activityVariantsInfo);
  const preferred = player.contentLanguageOfPreferredActivityOfAVariant;
  const [open, setOpen] = useState(() => ({
    activityId,
    language: preferred,
    // Ask for the language if the activity is new to the learner and doesn't exist in the app's language.
    isChosen:
      languages.length < 2 ||
      player.hasUserAccessedAnyVariantOfActivity ||
      preferred === CurrentLanguage.languageKey,
  }));
  const leaving = useLeaveActivity();
  const languageBox = useRef<ModalBoxHandle>(null);

  const address = { activityId: open.activityId, moduleId, isHostedModule };
  const { data, error, loadingState, retry, refresh } = useActivityLoad({
    key: ['activity', activityType, address],
    load: async () => {
      const isOffline = !AppHelper.getOnlineStatus() && AppHelper.getAppUser().allowOffline();
      if (needsConnection && isOffline) throw NEEDS_CONNECTION;
      // First send what is still queued from earlier visits: otherwise, it would be missing here, and would
      // count as newer than this visit.
      await sendProgressOf(address.activityId);
      return props.load(address);
    },
    isEnabled: open.isChosen,
  });

  const begin = useEffectEvent(() => player.onAnyActivityOpened());
  useEffect(() => begin(), []);
  useNeededBox(!open.isChosen, () => languageBox.current?.open());

  const giveUp = useEffectEvent(() => {
    ActivityPlayerHelpers.showSnackBarOnNetworkErrorForActivities(error);
    leaving.leave(player.onBack);
  });
  useEffect(() => {
    if (error && error !== NEEDS_CONNECTION) giveUp();
  }, [error]);

  const changeLanguage = ({ id }: ContentLanguageOption) => {
    const variant = activityVariantsInfo.find(({ contentLanguage }) => contentLanguage === id);
    if (!variant || (open.isChosen && id === open.language)) return;
    setOpen({ activityId: variant.activityId, language: id, isChosen: true });
    player.onChangeLanguage(variant.activityId, id);
  };

  const leave = () => leaving.leave(player.onBack);
  useBackPress(() => {
    if (leavesAtOnce) leave();
    else leaving.askToLeave(player.onExitModuleOrActivity);
    return true;
  });

  const { common, loadingMask } = CurrentLanguage.Language;
  const showFailure = () => (
    <AppEmptyDataView
      showRetryButton
      onPressRetryButton={retry}
      icon={SvgAssets.pugVIEW}
      width={EMPTY_VIEW_SVG_WIDTH}
      height={EMPTY_VIEW_SVG_HEIGHT}
      text={error === NEEDS_CONNECTION ? loadingMask.offlineNotAvailable : common.emptyView.sorryWeAreLost}
    />
  );
  return (
    <View style={styles.screen}>
      {/* Once loaded, the player shows a header of its own. */}
      {!data && <ActivityHeader activityName={player.activityName} show onBack={leave} />}
      <DataFetchAndDisplayPattern
        loadingState={loadingState}
        showFetchingMessage={() => <LoadingMask text={loadingMask.activities} />}
        showEmptyData={showFailure}
        showOfflineNotAvailableMessage={showFailure}
        showData={() =>
          props.children({
            details: data!,
            variantActivityId: open.activityId,
            language: open.language,
            // Once the learner has changed the language, the activity is no longer new to them.
            isNewActivity: player.isNewActivity && open.activityId === activityId,
            onTranslate: languages.length > 1 ? () => languageBox.current?.open() : undefined,
            reload: refresh,
            leaving,
          })
        }
      />
      {languages.length > 1 && (
        <ActivityLanguageChangeModal
          forwardedRef={languageBox}
          languages={languages}
          selectedLanguageId={open.language}
          onChangeLanguage={changeLanguage}
          canShowCancel={open.isChosen}
        />
      )}
      <ActivityUpdateAnalyticsView
        canShow={leaving.isLeaving}
        isCompleting={leaving.isCompleting}
        isThisTheLastActivityToComplete={player.isThisTheLastActivityToComplete}
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
});
