import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showSnackbar } from '../../core/notices';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { SNACKBAR_DURATION } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { Snackbar } from '../../ui/dialogs/Snackbar';
import { SCROLL_DIRECTION } from '../activityLayout';
import { ActivityFooter } from '../frame/ActivityFooter';
import { ActivityHeader } from '../frame/ActivityHeader';
import { useHidingHeader } from '../frame/useHidingHeader';
import { useCompletion } from '../useCompletion';
import { FlashcardActivityLayouts } from './deck/FlashcardActivity';
import { FlashcardActivityMetaDataContext } from './FlashcardActivityMetaDataContext';
import { FlashcardActivityRenderer } from './FlashcardActivityRenderer';
import { type DeckProps, useDeck } from './useDeck';

function showLocked() {
  const { activity, common } = CurrentLanguage.Language;
  const { NEUTRALCOLOR, WHITE } = CurrentTheme.Theme;
  showSnackbar({
    text: activity.flashcard.lockedInfo,
    duration: SNACKBAR_DURATION,
    backgroundColor: NEUTRALCOLOR,
    action: { text: common.dismissText, textColor: WHITE },
  });
}

/** An open deck: its cards between the header and the footer. */
export function OpenDeck(props: DeckProps) {
  const { details, leaving, infoIconModalRef } = props;
  const isNew = props.isNewActivity && !details.cumulativeTimeSpent;
  const [isInfoOpen, setIsInfoOpen] = useState(isNew);
  const openInfo = () => {
    setIsInfoOpen(true);
    infoIconModalRef.current?.open(() => setIsInfoOpen(false));
  };
  const { isComplete, completesNow, footer } = useCompletion({
    player: props,
    open: props,
    isComplete: details.isComplete,
    cumulativeTimeSpent: details.cumulativeTimeSpent,
    isDone: () => deck.isDone(),
  });
  const deck = useDeck(props, { completesNow, onStart: () => isNew && openInfo() });
  const { card, isLocked } = deck;
  const [isHeaderShown, setIsHeaderShown] = useHidingHeader(card, isLocked);

  const arrive = useEffectEvent(() => isLocked && showLocked());
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs once for each card
  useEffect(() => {
    arrive();
  }, [card]);
  // Hide the hint that the question has to be answered: it would cover the result.
  useEffect(() => {
    if (!isLocked) Snackbar.withdraw(CurrentLanguage.Language.activity.flashcard.lockedInfo);
  }, [isLocked]);

  const { previewLayout, themeColor } = details.activityMetaData;
  const isFixed = previewLayout === FlashcardActivityLayouts.FIXED;
  const isHeld = isInfoOpen || leaving.isLeaving;
  const shared = useMemo(
    () => ({ ...details.activityMetaData, infoIconModalVisible: isHeld }),
    [details, isHeld],
  );
  const canGoOn = props.canAccessNextActivityWithRespectToRigidFlow || props.canShowFooterNavigation;
  return (
    <FlashcardActivityMetaDataContext value={shared}>
      <View style={styles.deck}>
        <FlashcardActivityRenderer
          flashcardActivity={details}
          deck={deck}
          onScroll={([, direction]) => setIsHeaderShown(direction === SCROLL_DIRECTION.UP)}
        />
        <ActivityHeader
          activityName={props.activityName}
          show={isHeaderShown}
          onBack={() => leaving.leave(props.onBack)}
          canShowTranslate={Boolean(props.onTranslate)}
          onTranslate={props.onTranslate}
          activeLanguage={props.language}
        />
        <ActivityFooter
          {...footer}
          show={deck.isAtEnd && (deck.canComplete || isComplete) && canGoOn}
          onPressInfoIcon={openInfo}
          infoIconTintColor={isFixed ? themeColor : undefined}
        />
      </View>
    </FlashcardActivityMetaDataContext>
  );
}

const styles = AppStyleSheet.create({
  deck: { flex: 1, overflow: 'hidden', backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
});
