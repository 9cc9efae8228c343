import { memo, useContext } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { DeviceHelper } from '../../core/device/DeviceHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { FlashcardActivityLayouts } from './deck/FlashcardActivity';
import type { FlashcardPage } from './deck/FlashcardPage';
import type { FlashcardAnswer } from './deck/FlashcardQuestion';
import { FlashcardActivityMetaDataContext } from './FlashcardActivityMetaDataContext';
import { FlashcardImageItemLoadingView } from './FlashcardImageItemLoadingView';
import { FlashcardPageItemView } from './FlashcardPageItemView';
import { FlashcardBackgroundImageView } from './items/FlashcardBackgroundImageView';
import { FlashcardQuizItemView } from './questions/FlashcardQuizItemView';
import { useImageLoading } from './useImageLoading';

export interface FlashcardPageViewProps {
  flashcardPage: FlashcardPage;
  isCurrentPage: boolean;
  /** On all other cards, the activity's header covers the upper edge. */
  isFirstPage: boolean;
  /** Rejects if the answer could not be saved. The learner has seen a message by then. */
  onSaveQuestionResponse: (page: FlashcardPage, answer: FlashcardAnswer) => Promise<{ isCorrect: boolean }>;
  /** Called when the learner starts another attempt at the question. */
  onReattempt: () => void;
}

/** One card: either a question, or texts, pictures, videos and sounds. */
export const FlashcardPageView = memo(function FlashcardPageView(props: FlashcardPageViewProps) {
  const { flashcardPage, isCurrentPage } = props;
  const { pageMetaData, pageItems } = flashcardPage;
  const { themeBackgroundColor, previewLayout } = useContext(FlashcardActivityMetaDataContext);
  const { width, height } = useWindowDimensions();
  const loading = useImageLoading();
  const isColored =
    !pageMetaData.consumableBackgroundUrl &&
    !pageMetaData.isQuiz() &&
    previewLayout !== FlashcardActivityLayouts.FIXED;
  return (
    <View style={styles.frame}>
      <FlashcardImageItemLoadingView
        totalNoOfItemsToLoad={loading.totalNoOfItemsToLoad}
        totalNoOfItemsLoaded={loading.totalNoOfItemsLoaded}
      />
      <View
        style={[
          styles.card,
          DeviceHelper.isTablet() && width > height && styles.narrow,
          isColored && { backgroundColor: themeBackgroundColor },
        ]}
      >
        <FlashcardBackgroundImageView pageMetaData={pageMetaData} isCurrentPage={isCurrentPage} />
        {pageMetaData.isQuiz() ? (
          <FlashcardQuizItemView {...props} {...loading.callbacks} />
        ) : (
          <FlashcardPageItemView
            currentPageItems={pageItems}
            pageMetaData={pageMetaData}
            isCurrentPage={isCurrentPage}
            hasAllImagesLoaded={loading.hasAllImagesLoaded}
            {...loading.callbacks}
          />
        )}
      </View>
    </View>
  );
});

const styles = AppStyleSheet.create({
  frame: { flex: 1, alignItems: 'center', overflow: 'hidden' },
  card: {
    flex: 1,
    width: '100%',
    borderRadius: 5,
    overflow: 'hidden',
    backgroundColor: CurrentTheme.Theme.WHITE,
  },
  narrow: { width: '50%' },
});
