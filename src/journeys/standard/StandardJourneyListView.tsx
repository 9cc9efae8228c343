import { useIsFocused } from '@react-navigation/native';
import { useEffect, useMemo, useRef, useState } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { dayjs } from '../../core/dates/dayjs';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { useAppEvent } from '../../core/events/useAppEvent';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { readRecord } from '../../core/lib/readValues';
import type { Navigation } from '../../core/Navigation';
import { nullIfGone } from '../../core/requests/nullIfGone';
import { session } from '../../core/session/session';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { showFailureBriefly } from '../../core/showFailure';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { dateText } from '../../models/dateText';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { closeOwnScreen } from '../../shell/navigation/ownScreen';
import { RouteNames } from '../../shell/RouteNames';
import { AppButton } from '../../ui/AppButton';
import { BottomBar } from '../../ui/BottomBar';
import { AppConfirmationModal } from '../../ui/dialogs/AppConfirmationModal';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { List, type ListRef } from '../../ui/lists/List';
import { useGone } from '../../ui/lists/useGone';
import { useLoad } from '../../ui/lists/useLoad';
import { useReloadOnFocus } from '../../ui/lists/useReloadOnFocus';
import { useLater } from '../../ui/useLater';
import { useNow } from '../../ui/useNow';
import { useToday } from '../../ui/useToday';
import type { Journey } from '../Journey';
import { JourneyGoneView } from '../JourneyGoneView';
import {
  getModuleStatus,
  isDripJourney,
  isExpiredSurvey,
  isLearningItemLocked,
  orderLearningItems,
  type TimelineItem,
} from '../journeyRules';
import { EnrollmentType, LearningItemType } from '../journeyTypes';
import { openSurveyView } from '../openSurveyView';
import { getLearningItems, type LearningItemsReply, leaveJourney } from '../requests';
import { JourneyEvaluationRowItem } from '../timeline/JourneyEvaluationRowItem';
import { JourneyFinishLineView } from '../timeline/JourneyFinishLineView';
import { JourneyModuleRowItem } from '../timeline/JourneyModuleRowItem';
import { JourneyTimelineConstants } from '../timeline/JourneyTimelineConstants';
import { useFailedLoad } from '../useFailedLoad';
import { JourneyHeader } from './JourneyHeader';
import { StandardJourneyEndSurveyItem } from './StandardJourneyEndSurveyItem';

interface TimelineRow {
  item: TimelineItem;
  isEvaluation: boolean;
  isLocked: boolean;
}

const SURVEY_PAUSE = 1000;

/** The rows of the timeline, each with the day on which it opens and whether it is still locked. */
function timelineRows(reply: LearningItemsReply, journey: Journey): TimelineRow[] {
  const items = orderLearningItems(reply);
  const metadata = readRecord(journey.journeyMetaData);
  const isDrip = isDripJourney(journey);
  return items.map((item, index) => {
    const day = dateText(reply.publishedOn, 'YYYY-MM-DD');
    const launch = dayjs(day || null).add(Number(item.launchDay) || 0, 'day');
    if (launch.isValid()) {
      Object.assign(item, { launchMonth: launch.format('MMM'), launchDate: launch.format('DD') });
    }
    item.journeyUserMeta = reply.journeyUserMeta;
    const isEvaluation = item.learningItemType === LearningItemType.EVALUATION;
    const isLocked = isLearningItemLocked(launch, item, metadata, items, isEvaluation, index, isDrip);
    return { item, isEvaluation, isLocked };
  });
}

function UnenrolButton({ journey, navigation }: { journey: Journey; navigation: Navigation }) {
  const box = useRef<ModalBoxHandle>(null);
  const [isSending, setSending] = useState(false);
  const { common, journey: texts, module } = CurrentLanguage.Language;
  const { PRIMARYCOLOR, WHITE } = CurrentTheme.Theme;
  const close = () => box.current?.close();
  const unEnrollFromJourney = async () => {
    close();
    setSending(true);
    try {
      await leaveJourney(journey.journeyId);
      fireRefreshEvents('changedJourneys');
      closeOwnScreen(navigation);
    } catch {
      // The learner may have left anyway, if only the reply got lost.
      fireRefreshEvents('changedJourneys');
      showFailureBriefly(texts.unEnrollFailed);
      setSending(false);
    }
  };
  return (
    <BottomBar isBare isLast>
      <AppButton
        buttonNeutral
        title={module.unEnroll}
        disabled={isSending}
        showSpinner={isSending}
        onPress={() => box.current?.open()}
        textStyle={{ color: PRIMARYCOLOR }}
        containerStyle={[styles.unenrol, { backgroundColor: WHITE }]}
      />
      <AppConfirmationModal
        forwardedRef={box}
        title={texts.unEnrollConfirmationTitle}
        description={fillTerms(texts.unEnrollQuestion, { name: journey.name })}
        positiveButtonTitle={`${common.yesText}, ${module.unEnroll}`}
        positiveOnPress={unEnrollFromJourney}
        negativeButtonTitle={common.cancelText}
        negativeOnPress={close}
      />
    </BottomBar>
  );
}

interface TimelineProps {
  journey: Journey;
  navigation: Navigation;
  reply: LearningItemsReply;
}

function Timeline({ journey, navigation, reply }: TimelineProps) {
  const list = useRef<ListRef<TimelineRow>>(null);
  const today = useToday();
  const expiredCount = useNow(() => (reply.evaluations ?? []).filter(isExpiredSurvey).length);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new day and the end of a survey unlock items
  const rows = useMemo(() => timelineRows(reply, journey), [reply, journey, today, expiredCount]);
  const isDrip = isDripJourney(journey);
  const { journeyUserMeta, evaluationId, evaluationRunId } = reply;
  const completedPercentage = reply.completedPercentage ?? 0;
  const isDone = completedPercentage === 100;

  // Hides the survey once it is answered: the server may still report it as due for a while.
  const [answeredFor, setAnsweredFor] = useState<number | null>(null);
  const isSurveyDue =
    answeredFor !== journey.journeyId &&
    journey.canShowSurvey(completedPercentage, journeyUserMeta, evaluationId, evaluationRunId);
  const later = useLater();
  const openSurvey = () =>
    openSurveyView(reply, navigation, () => {
      later(() => setAnsweredFor(journey.journeyId), SURVEY_PAUSE);
    });
  // biome-ignore lint/correctness/useExhaustiveDependencies: scrolls again after each reply
  useEffect(() => {
    if (!isSurveyDue) return;
    const frame = requestAnimationFrame(() => list.current?.scrollToEnd({ animated: true }));
    return () => cancelAnimationFrame(frame);
  }, [isSurveyDue, reply]);

  const { scorecardId } = journey;
  const canShowScoreCard =
    ApplicationSettingsHelper.isJourneyScoreCardEnabled &&
    scorecardId > 0 &&
    readRecord(journey.scorecardMetaData).isMobileViewEnabled === true &&
    Boolean(AppHelper.MicroServiceTypes.JOURNEY_WEB);

  return (
    <View style={styles.screen}>
      <JourneyHeader
        isStandardJourney
        journey={journey}
        journeyProgress={reply.completedPercentage}
        isJourneyCompleted={isDone}
        isCertificateAvailable={readRecord(journey.journeyMetaData).isCertificateAvailable === true}
        canShowScoreCard={canShowScoreCard}
        onPressScoreCard={() =>
          navigateToScreen(navigation, RouteNames.JOURNEY_SCORECARD_WEBVIEW, {
            journeyData: journey,
            scorecardId,
          })
        }
      />
      <View style={styles.screen}>
        <List
          ref={list}
          items={rows}
          // The same item may appear on two days: only the index makes its key unique.
          keyExtractor={({ item }, index) =>
            `${item.learningItemType}-${item.moduleId ?? item.evaluationId}-${index}`
          }
          showsVerticalScrollIndicator={false}
          contentContainerStyle={styles.rows}
          ListHeaderComponent={
            <JourneyFinishLineView
              isStandardJourney
              isStarted={
                completedPercentage > 0 || rows.some(({ item }) => getModuleStatus(item, true).isCompleted)
              }
              completionPercentage={completedPercentage}
              points={journey.points}
              journey={journey}
            />
          }
          renderItem={({ item: { item, isEvaluation, isLocked }, index }) =>
            isEvaluation ? (
              <JourneyEvaluationRowItem
                item={item}
                isFirst={index === 0}
                isLocked={isLocked}
                isDripJourney={isDrip}
              />
            ) : (
              <JourneyModuleRowItem
                isStandardJourney
                item={item}
                isFirst={index === 0}
                isLocked={isLocked}
                isDripJourney={isDrip}
                journey={journey}
              />
            )
          }
          footer={isSurveyDue && <StandardJourneyEndSurveyItem onPressSurvey={openSurvey} />}
        />
      </View>
      {journey.enrollmentType === EnrollmentType.SELF_ENROLLABLE && !isDone && (
        <UnenrolButton journey={journey} navigation={navigation} />
      )}
    </View>
  );
}

interface StandardJourneyListViewProps {
  journey: Journey;
  navigation: Navigation;
}

/** A standard journey with all that is in it, from the first item to the last. */
export function StandardJourneyListView({ journey, navigation }: StandardJourneyListViewProps) {
  const { journeyId } = journey;
  const load = useLoad({
    key: ['journeyTimeline', journeyId],
    load: () => (journeyId > 0 ? nullIfGone(getLearningItems(journeyId)) : Promise.reject()),
  });
  const { refresh } = load;

  // Some things that people do elsewhere count here, but fire no event.
  useReloadOnFocus(refresh);
  const isFocused = useIsFocused();
  useAppEvent('refreshStandardJourney', () => {
    if (isFocused && session.getOnlineStatus()) void refresh();
  });

  useGone(load);
  useFailedLoad(load, CurrentLanguage.Language.adaptiveJourney.failedFetchingLearningItems);

  return (
    <DataFetchAndDisplayPattern
      {...load}
      showEmptyData={() => <JourneyGoneView />}
      showData={() => <Timeline journey={journey} navigation={navigation} reply={load.data!} />}
    />
  );
}

const styles = AppStyleSheet.create({
  screen: { flex: 1 },
  rows: {
    paddingHorizontal: JourneyTimelineConstants.OVERALL_PADDING_HORIZONTAL,
    paddingTop: 4,
    paddingBottom: 24,
  },
  unenrol: { height: 46, borderRadius: 0 },
});
