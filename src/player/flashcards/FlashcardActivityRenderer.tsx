import { useContext, useRef } from 'react';
import {
  VerticalCarousel,
  type VerticalCarouselHandle,
  type VerticalCarouselProps,
} from '../carousel/VerticalCarousel';
import { CardInFront } from '../frame/CardInFront';
import { type FlashcardActivity, FlashcardActivityLayouts } from './deck/FlashcardActivity';
import { FlashcardActivityMetaDataContext } from './FlashcardActivityMetaDataContext';
import { FlashcardPageView } from './FlashcardPageView';
import { FlashcardQuizScorecardView } from './questions/FlashcardQuizScorecardView';
import type { useDeck } from './useDeck';

interface FlashcardActivityRendererProps {
  flashcardActivity: FlashcardActivity;
  deck: ReturnType<typeof useDeck>;
  onScroll: VerticalCarouselProps['onScroll'];
}

/** The cards of a deck. If it has questions, the last card shows the result. */
export function FlashcardActivityRenderer({
  flashcardActivity,
  deck,
  onScroll,
}: FlashcardActivityRendererProps) {
  const { flashcardPages, activityMetaData } = flashcardActivity;
  const { infoIconModalVisible } = useContext(FlashcardActivityMetaDataContext);
  const carousel = useRef<VerticalCarouselHandle>(null);
  const isFixed = activityMetaData.previewLayout === FlashcardActivityLayouts.FIXED;
  return (
    <VerticalCarousel
      ref={carousel}
      defaultIndex={deck.firstCard}
      scrollEnabled={!deck.isLocked}
      // The thumb hides after some seconds, so show it only when no message covers the cards.
      canShowThumb={!deck.isLocked && !infoIconModalVisible}
      introducesCards
      onCardChanged={deck.turnTo}
      onScroll={onScroll}
      contentContainerStyle={isFixed && { backgroundColor: activityMetaData.themeBackgroundColor }}
    >
      {flashcardPages.map((page, index) => (
        <CardInFront key={page.pageId} isCurrent={deck.card === index}>
          <FlashcardPageView
            flashcardPage={page}
            isCurrentPage={deck.card === index}
            isFirstPage={index === 0}
            onSaveQuestionResponse={deck.saveResponse}
            onReattempt={deck.handleResponse}
          />
        </CardInFront>
      ))}
      {flashcardActivity.hasQuiz() && (
        <CardInFront key="scorecard" isCurrent={deck.card === flashcardPages.length}>
          <FlashcardQuizScorecardView flashcardActivity={flashcardActivity} verticalCarouselRef={carousel} />
        </CardInFront>
      )}
    </VerticalCarousel>
  );
}
