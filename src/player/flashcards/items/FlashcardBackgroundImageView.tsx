import { memo } from 'react';
import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';
import { CachedImage } from '../../../ui/pictures/CachedImage';
import type { FlashcardPageMetaData } from '../deck/FlashcardPageMetaData';
import { useSlowZoom } from './useSlowZoom';

interface FlashcardBackgroundImageViewProps {
  pageMetaData: FlashcardPageMetaData;
  isCurrentPage: boolean;
}

function BackgroundImage({ pageMetaData, isCurrentPage }: FlashcardBackgroundImageViewProps) {
  const zoom = useSlowZoom(isCurrentPage);
  return (
    <Animated.View style={[StyleSheet.absoluteFill, zoom]}>
      <CachedImage
        source={{ uri: pageMetaData.consumableBackgroundUrl }}
        resizeMode="cover"
        style={[StyleSheet.absoluteFill, { opacity: pageMetaData.backgroundOpacity / 100 }]}
      />
    </Animated.View>
  );
}

/** The picture behind a card, if it has one. */
export const FlashcardBackgroundImageView = memo(function FlashcardBackgroundImageView(
  props: FlashcardBackgroundImageViewProps,
) {
  return props.pageMetaData.consumableBackgroundUrl ? <BackgroundImage {...props} /> : null;
});
