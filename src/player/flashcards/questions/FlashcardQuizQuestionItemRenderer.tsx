import { memo, useContext, useMemo } from 'react';
import { View } from 'react-native';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { FlashcardActivityLayouts } from '../deck/FlashcardActivity';
import { FlashcardPageItem } from '../deck/FlashcardPageItem';
import { FlashcardActivityMetaDataContext } from '../FlashcardActivityMetaDataContext';
import { FlashcardImageItemView } from '../items/FlashcardImageItemView';
import { FlashcardTextItemView } from '../items/FlashcardTextItemView';
import { useMaxMediaHeight } from '../items/useMaxMediaHeight';
import type { ImageLoadingCallbacks } from '../useImageLoading';

interface FlashcardQuizQuestionItemRendererProps extends ImageLoadingCallbacks {
  questionItems: FlashcardPageItem[];
  isMatchOptions?: boolean;
}

const { TEXT, IMAGE } = FlashcardPageItem.TYPE;

/** The texts and pictures of a question. */
export const FlashcardQuizQuestionItemRenderer = memo(function FlashcardQuizQuestionItemRenderer(
  props: FlashcardQuizQuestionItemRendererProps,
) {
  const { questionItems, isMatchOptions = false, onLoadStart, onLoad } = props;
  const { themeBackgroundColor, themeColor, previewLayout } = useContext(FlashcardActivityMetaDataContext);
  const maxHeight = useMaxMediaHeight();
  const isFixed = previewLayout === FlashcardActivityLayouts.FIXED;
  const backgroundColor = isFixed ? themeColor : themeBackgroundColor;
  const color = isFixed ? themeBackgroundColor : themeColor;
  const tagsStyles = useMemo(() => ({ p: { color }, span: { color } }), [color]);
  return (
    <View style={styles.question}>
      {questionItems.map((item) => {
        if (item.itemType === TEXT && item.itemContent?.htmlContent) {
          return (
            <FlashcardTextItemView
              key={item.pageItemId}
              itemContent={item.itemContent}
              tagsStyles={tagsStyles}
              ground={backgroundColor}
              viewContainerStyle={{ backgroundColor }}
            />
          );
        }
        if (item.itemType !== IMAGE) return null;
        return (
          <FlashcardImageItemView
            key={item.pageItemId}
            pageItem={item}
            onLoadStart={onLoadStart}
            onLoad={onLoad}
            resizeMode={isMatchOptions ? 'cover' : 'contain'}
            canCheckAspectRatio={!isMatchOptions}
            maxHeight={isMatchOptions ? undefined : maxHeight}
            containerStyle={isMatchOptions && styles.banner}
          />
        );
      })}
    </View>
  );
});

const styles = AppStyleSheet.create({
  question: { width: '100%' },
  banner: { height: 150 },
});
