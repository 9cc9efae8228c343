import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { AppHelper } from '../../../core/AppHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { readNumber } from '../../../core/lib/readValues';
import { session } from '../../../core/session/session';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { appState } from '../../../platform/appState';
import { navigateToScreen } from '../../../shell/navigation/NavigationHelper';
import { useOnNotification } from '../../../shell/notifications/useOnNotification';
import { RouteNames } from '../../../shell/RouteNames';
import type { ScreenProps } from '../../../shell/registry';
import { AppButton } from '../../../ui/AppButton';
import { AppText, TextType } from '../../../ui/AppText';
import { BottomBar } from '../../../ui/BottomBar';
import { DataFetchAndDisplayPattern } from '../../../ui/lists/DataFetchAndDisplayPattern';
import { LoadingState } from '../../../ui/lists/LoadingState';
import { ScrollView } from '../../../ui/lists/ScrollView';
import { useLoad } from '../../../ui/lists/useLoad';
import { AppImage } from '../../../ui/pictures/AppImage';
import { BarStyle, StatusBarConfiguration } from '../../../ui/StatusBarConfiguration';
import { useBackPress } from '../../../ui/useBackPress';
import { useOnReconnect } from '../../../ui/useOnReconnect';
import { CoachingAPIHelper, type CoachingSession } from '../../CoachingAPIHelper';
import { AcceptanceBox, type AcceptanceBoxHandle } from './AcceptanceBox';
import { CoachLine } from './CoachLine';
import { closedProceed } from './closedProceed';
import { CoachingModuleProgress, coachingDateText, getCoachingStatus, isBySkills } from './coachingProgress';
import { fetchCoachings } from './fetchCoachings';
import { ProgressButton } from './ProgressButton';

/** If the organisation sets no number, learners may leave this list without completing their coachings. */
const canSkip = () => readNumber(ApplicationSettingsHelper.getNoOfTimesLearnerSkipCoaching, -1) === -1;

const isSeen = ({ isCompleted, hasViewed }: CoachingSession) => isCompleted === true && hasViewed === true;

/** The learner's open coachings. Unless `canSkip`, nobody can leave before all are completed or tried. */
export function CoachingListView({ navigation, route }: ScreenProps<'COACHING_LIST_VIEW'>) {
  const { userId } = AppHelper.getAppUser();
  const hasMarked = useRef(false);
  const acceptance = useRef<AcceptanceBoxHandle>(null);
  const refused = useRef(new Set<number>());
  /**
   * Coachings that the server fails to load or accept, or whose open modules the learner has all tried: a full
   * class or a failed exam can't be completed now. They lock nobody in.
   */
  const [stuckIds, setStuckIds] = useState<readonly number[]>([]);
  const [triedModules] = useState(() => new Set<number>());
  const coachings = useLoad({
    key: ['learnerCoachings', userId],
    load: async () => {
      const list = await fetchCoachings(userId);
      for (const { coachingId, isCompleted, hasViewed } of list) {
        if (!isCompleted || hasViewed) continue;
        hasMarked.current = true;
        // If this fails, the coaching stays unseen and is marked on the next visit.
        CoachingAPIHelper.updateCoachingIsSeen(coachingId).catch(() => {});
      }
      return list;
    },
    isEmpty: () => false,
  });
  useOnNotification('COACHING_LIST_VIEW', coachings.refresh);
  /** Does nothing offline: people would see a failure of something that they didn't ask for. */
  const loadAgain = () => {
    if (session.getOnlineStatus()) void coachings.refresh();
  };
  /** Reloads while a coaching is open: an outdated list would lock in people who have completed all. */
  const loadOpen = () => {
    if (coachings.data?.some(({ isCompleted }) => isCompleted === false)) loadAgain();
  };
  const onFront = useEffectEvent(loadOpen);
  useEffect(() => navigation.addListener('focus', () => onFront()), [navigation]);
  const onReturn = useEffectEvent(() => {
    if (!canLeave && navigation.isFocused()) loadOpen();
  });
  // Whoever is locked in may have completed everything on another device. Don't reload for others: the
  // completed coachings in their list would disappear.
  useEffect(() => appState.subscribe((state) => state === 'active' && onReturn()), []);
  useOnReconnect(loadOpen);
  const [opened] = useState(() => route.params?.coachingData as CoachingSession[] | undefined);
  const list = coachings.data ?? opened ?? [];
  const shown = list.filter((coaching) => !isSeen(coaching));
  const hasFailed = coachings.loadingState === LoadingState.OFFLINE_NOT_AVAILABLE;
  const isDone = ({ coachingId, isCompleted }: CoachingSession) =>
    isCompleted !== false || stuckIds.includes(coachingId);
  const canLeave = canSkip() || list.every(isDone);
  // Blocks the device's back button, unless the list could not be loaded.
  useBackPress(() => !hasFailed);

  const open = (coaching: CoachingSession) => {
    const { status } = getCoachingStatus(coaching);
    const isToAccept = status === CoachingModuleProgress.NOT_STARTED && isBySkills(coaching);
    // After a refusal, as for a full class, open the details: they accept without joining that module.
    if (isToAccept && !refused.current.has(coaching.coachingId)) {
      acceptance.current?.open(coaching);
      return;
    }
    navigateToScreen(navigation, RouteNames.COACHING_DETAILS_VIEW, {
      coachingData: coaching,
      fetchCoachingList: loadAgain,
      coachingStatus: status,
      isCoachingIsSeenUpdated: hasMarked.current,
      setIsCoachingIsSeenUpdated: (isUpdated: boolean) => {
        hasMarked.current = isUpdated;
      },
      onRead: (isReadable) =>
        setStuckIds((ids) => {
          const others = ids.filter((id) => id !== coaching.coachingId);
          return isReadable ? others : [...others, coaching.coachingId];
        }),
      triedModules,
    });
  };
  const proceed = () => {
    loadAgain();
    navigation.goBack();
  };

  const { coach, common } = CurrentLanguage.Language;
  const texts = coach.acceptance;
  return (
    <SafeAreaView edges={['top', 'bottom']} style={styles.screen}>
      <StatusBarConfiguration barStyle={BarStyle.DARK} />
      <View style={styles.header}>
        <AppText type={TextType.LSEMIBOLD} accessibilityRole="header" style={styles.title}>
          {texts.coachingList}
        </AppText>
        {(canSkip() || hasFailed) && (
          <AppImage
            fontIcon
            source={ImageAssets.wrongUnFilledSVG}
            size={20}
            tintColor={Theme.BLACK}
            accessibilityLabel={common.closeText}
            touchBounds={{ top: 12, bottom: 12, left: 12, right: 12 }}
            onPress={() => navigation.goBack()}
          />
        )}
      </View>
      <View style={styles.body}>
        <DataFetchAndDisplayPattern
          {...coachings}
          loadingState={opened && !hasFailed ? LoadingState.FETCHED_AND_AVAILABLE : coachings.loadingState}
          showData={() => (
            <ScrollView bounces={false} contentContainerStyle={styles.list}>
              {shown.length === 0 && <AppText style={styles.nothing}>{texts.NoPendingCoaching}</AppText>}
              {shown.map((coaching) => {
                const { status, text } = getCoachingStatus(coaching);
                return (
                  <View key={coaching.coachingId} style={styles.row}>
                    <CoachLine coaching={coaching} />
                    <ProgressButton
                      title={text}
                      subject={[coaching.coachUserName, coachingDateText(coaching.coachingDate)]
                        .filter(Boolean)
                        .join(', ')}
                      isDone={status === CoachingModuleProgress.COMPLETED}
                      onPress={() => open(coaching)}
                    />
                  </View>
                );
              })}
            </ScrollView>
          )}
        />
      </View>
      {(coachings.data || opened) && !hasFailed && (
        <BottomBar isBare style={styles.footer}>
          {!canSkip() && (stuckIds.length === 0 || !canLeave) && (
            <AppText style={styles.note}>{texts.completeAllCoaching}</AppText>
          )}
          <AppButton
            buttonNeutral
            title={common.proceedText}
            disabled={!canLeave}
            onPress={proceed}
            containerStyle={[styles.proceed, !canLeave && closedProceed.box]}
            textStyle={!canLeave && closedProceed.text}
            testID="coaching-proceed"
          />
        </BottomBar>
      )}
      <AcceptanceBox
        ref={acceptance}
        navigation={navigation}
        onAnswered={loadAgain}
        onClosed={loadOpen}
        onFailed={({ coachingId }, isRefused) => {
          if (isRefused) refused.current.add(coachingId);
          else setStuckIds((ids) => [...ids, coachingId]);
        }}
      />
    </SafeAreaView>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  header: { flexDirection: 'row', alignItems: 'center', padding: 16, gap: 12 },
  title: { flex: 1, color: Theme.BLACK },
  body: { flex: 1 },
  list: { padding: 16, gap: 10, flexGrow: 1 },
  nothing: { position: 'absolute', top: '40%', start: 16, end: 16, textAlign: 'center' },
  row: {
    flexDirection: 'row',
    // With large text, the button wraps below the coach's name.
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    alignItems: 'center',
    gap: 10,
    padding: 12,
    borderRadius: 8,
    backgroundColor: Theme.WHITE,
  },
  footer: { padding: 16, gap: 10 },
  note: { textAlign: 'center' },
  proceed: { alignSelf: 'center', width: 220 },
});
