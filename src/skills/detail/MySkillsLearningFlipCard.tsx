import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showFailure } from '../../core/showFailure';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { logFailure } from '../../models/logFailure';
import { notifyEnrolled } from '../../modules/ownEnrolments';
import { VerticalCarousel } from '../../player/carousel/VerticalCarousel';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { usePageInsets } from '../../ui/bottomPadding';
import { LearningFlipCard } from './LearningFlipCard';
import {
  canEnrolFromDeck,
  type DeckItem,
  enrolFromDeck,
  isForSale,
  makeDeck,
  mayEnrolFromDeck,
  updateEnrollmentStatus,
} from './learningDeck';

const { keyIsRecommendationSwipeUpShown } = StorageHelper.keys;

/** Whether to show the hint to swipe up, which appears once on each device. */
function useNudge() {
  const [isShown, setShown] = useState(false);
  useEffect(() => {
    StorageHelper.getItemPromise(keyIsRecommendationSwipeUpShown).then(
      (wasShown) => setShown(!wasShown),
      (failure) => logFailure('MySkillsLearningFlipCard', failure),
    );
  }, []);
  const dismiss = () => {
    if (!isShown) return;
    setShown(false);
    void StorageHelper.setItem(keyIsRecommendationSwipeUpShown, true);
  };
  return { isShown, dismiss };
}

/** Full-page cards with the recommendations for a skill, to enrol in or to open. */
export function MySkillsLearningFlipCard({ navigation, route }: ScreenProps<'MY_SKILLS_LEARNING_CONTENT'>) {
  const { recommendedModules = [], activeModuleId = '', title } = route.params ?? {};
  const [deck, setDeck] = useState(() => makeDeck(recommendedModules, activeModuleId));
  const [isBusy, setBusy] = useState(false);
  const isEnrolling = useRef(false);
  const nudge = useNudge();
  const insets = usePageInsets();
  // biome-ignore lint/correctness/useExhaustiveDependencies: only when the screen opens
  useEffect(() => {
    navigation.setParams({ title, onGoBack: () => fireRefreshEvents('leftRecommendations') });
  }, []);

  // Going back from an opened item skips these cards and returns to the skill's page.
  const toSkillInfo = () => navigation.pop(2);
  const openModule = ({ id, learningItemType, clientSkillId }: DeckItem) => {
    if (learningItemType === 'artifact') {
      navigateToScreen(navigation, RouteNames.ARTIFACT_VIEW, {
        key: String(id),
        clientSkillId,
        artifact: { moduleId: id },
        isFromFlip: true,
        toSkillInfo,
      });
    } else if (learningItemType === 'module') {
      navigateToScreen(navigation, RouteNames.MODULE_DETAILS_VIEW, {
        moduleData: { moduleId: id },
        isFromNotification: true,
        isFromFlip: true,
        toSkillInfo,
      });
    }
  };
  const markEnrolled = ({ id }: DeckItem) => setDeck((held) => updateEnrollmentStatus(held, id));

  const enrollToModule = async (item: DeckItem) => {
    if (item.learningItemType === 'artifact') {
      markEnrolled(item);
      openModule(item);
      return;
    }
    if (!canEnrolFromDeck(item)) {
      openModule(item);
      return;
    }
    if (isEnrolling.current) return;
    isEnrolling.current = true;
    setBusy(true);
    try {
      if (await isForSale(item)) {
        if (navigation.isFocused()) openModule(item);
        return;
      }
      if (!(await mayEnrolFromDeck(item))) return;
      if (await enrolFromDeck(item)) {
        markEnrolled(item);
        notifyEnrolled(Number(item.id));
        fireRefreshEvents('enrolled');
      } else if (navigation.isFocused()) openModule(item);
    } catch {
      showFailure(CurrentLanguage.Language.common.alert.somethingWentWrong);
    } finally {
      isEnrolling.current = false;
      setBusy(false);
    }
  };

  return (
    <View style={styles.page}>
      {/* The screen's header already leaves room for the status bar, and its column for bars at the sides. */}
      <SafeAreaInsetsContext.Provider value={{ ...insets, top: 0, left: 0, right: 0 }}>
        <VerticalCarousel
          headerOffset={0}
          footerOffset={0}
          canShowThumb={false}
          onCardChanged={nudge.dismiss}
        >
          {deck.map((item) => (
            <LearningFlipCard
              key={item.id}
              item={item}
              isBusy={isBusy}
              showsNudge={nudge.isShown}
              onPress={nudge.dismiss}
              onPressButton={() => (item.isEnrolled ? openModule(item) : void enrollToModule(item))}
            />
          ))}
        </VerticalCarousel>
      </SafeAreaInsetsContext.Provider>
    </View>
  );
}

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
});
