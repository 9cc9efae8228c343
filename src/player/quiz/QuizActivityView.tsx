import { useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { EMPTY_VIEW_SVG_HEIGHT, EMPTY_VIEW_SVG_WIDTH } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import type { ContentLanguageOption } from '../../ui/dialogs/ActivityLanguageChangeModal';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { LoadingMask } from '../../ui/LoadingMask';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { useBackPress } from '../../ui/useBackPress';
import { ActivityPlayerHelpers } from '../ActivityPlayerHelpers';
import type { ActivityPlayerProps } from '../ActivityPlayerProps';
import { ActivityUpdateAnalyticsView } from '../analytics/ActivityUpdateAnalyticsView';
import { sendQueuedProgress } from '../analytics/sendQueuedProgress';
import { ActivityHeader } from '../frame/ActivityHeader';
import { useActivityLoad } from '../useActivityLoad';
import { useLeaveActivity } from '../useLeaveActivity';
import { QuizParticipantApi } from './QuizParticipantApi';
import { QuizPlayer } from './QuizPlayer';

/** Loads a quiz, in the language that the learner chooses, and again for each new attempt. */
export function QuizActivityView(props: ActivityPlayerProps) {
  const { activityVariantsInfo, moduleId, isHostedModule } = props;
  const languages = ActivityPlayerHelpers.getActivityAvailableLanguages(activityVariantsInfo);
  const [open, setOpen] = useState({
    quizId: props.activityId,
    language: props.contentLanguageOfPreferredActivityOfAVariant,
    reattempts: 0,
    isReattempt: false,
  });
  const leaving = useLeaveActivity();
  const address = { quizId: open.quizId, isHostedModule, moduleId };
  const load = useActivityLoad({
    key: ['quiz', address, open.reattempts],
    load: async () => {
      // Send answers given offline first, so that the server's reply includes them.
      await sendQueuedProgress(open.quizId);
      const isOffline = !AppHelper.getOnlineStatus() && AppHelper.getAppUser().allowOffline();
      const quiz = await QuizParticipantApi.retrieveQuizForParticipant(address, open.isReattempt);
      return { quiz, needsConnection: isOffline && quiz.quizSettings.reattemptsAllowed > 0 };
    },
  });

  const giveUp = useEffectEvent(() => {
    ActivityPlayerHelpers.showSnackBarOnNetworkErrorForActivities(load.error);
    leaving.leave(props.onBack);
  });
  useEffect(() => {
    if (load.error) giveUp();
  }, [load.error]);

  const changeLanguage = ({ id }: ContentLanguageOption) => {
    const variant = activityVariantsInfo.find(({ contentLanguage }) => contentLanguage === id);
    if (!variant) return;
    setOpen({ ...open, quizId: variant.activityId, language: id });
    props.onChangeLanguage(variant.activityId, id);
  };

  useBackPress(() => {
    leaving.askToLeave(props.onExitModuleOrActivity);
    return true;
  });

  const variant = activityVariantsInfo.find(({ activityId }) => activityId === open.quizId);
  const activityName = variant?.name || props.activityName;
  const { activity, common, loadingMask } = CurrentLanguage.Language;
  const retryView = (text: string) => (
    <AppEmptyDataView
      showRetryButton
      onPressRetryButton={load.retry}
      icon={SvgAssets.pugVIEW}
      width={EMPTY_VIEW_SVG_WIDTH}
      height={EMPTY_VIEW_SVG_HEIGHT}
      text={text}
    />
  );
  const isPlaying = load.data && !load.data.needsConnection;
  return (
    <View style={styles.screen}>
      {!isPlaying && (
        <ActivityHeader activityName={activityName} show onBack={() => leaving.leave(props.onBack)} />
      )}
      <DataFetchAndDisplayPattern
        loadingState={load.loadingState}
        showFetchingMessage={() => <LoadingMask text={loadingMask.activities} />}
        showOfflineNotAvailableMessage={() => retryView(common.emptyView.sorryWeAreLost)}
        showData={() =>
          isPlaying ? (
            <QuizPlayer
              {...props}
              key={`${open.quizId}-${open.reattempts}`}
              activityName={activityName}
              quiz={load.data!.quiz}
              address={address}
              languages={languages}
              activeLanguage={open.language}
              onSelectLanguage={changeLanguage}
              onReset={(isReattempt) => setOpen({ ...open, reattempts: open.reattempts + 1, isReattempt })}
              leaving={leaving}
            />
          ) : (
            retryView(activity.quiz.reAttemptsNotAvailable)
          )
        }
      />
      <ActivityUpdateAnalyticsView
        canShow={leaving.isLeaving}
        isThisTheLastActivityToComplete={props.isThisTheLastActivityToComplete}
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
});
