import { memo, useLayoutEffect, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import { READING_WIDTH } from '../../../ui/columns';
import { CachedImage } from '../../../ui/pictures/CachedImage';
import type { FlashcardPageItem } from '../deck/FlashcardPageItem';
import type { ImageLoadingCallbacks } from '../useImageLoading';
import { useSlowZoom } from './useSlowZoom';

interface FlashcardImageItemViewProps extends ImageLoadingCallbacks {
  pageItem: FlashcardPageItem;
  resizeMode?: 'contain' | 'cover';
  /** Whether the box takes the picture's proportions. Otherwise the picture has to fit into the box. */
  canCheckAspectRatio?: boolean;
  /** A higher picture is shrunk to this height, so it also gets narrower. Infographics stay readable. */
  maxHeight?: number;
  canShowParallaxScaleAnimation?: boolean;
  isCurrentPage?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
}

/** Pictures this many times as high as wide are scrolled through. Screenshots of phones are lower. */
const INFOGRAPHIC = 2.5;
const INFOGRAPHIC_WIDTH = 400;

const widthWithin = (maxHeight: number, aspectRatio: number) =>
  aspectRatio * INFOGRAPHIC <= 1 ? INFOGRAPHIC_WIDTH : Math.min(maxHeight * aspectRatio, READING_WIDTH);

function ImageItem({
  canCheckAspectRatio = true,
  isCurrentPage = false,
  ...props
}: FlashcardImageItemViewProps) {
  const { pageItem, maxHeight, onLoadStart, onLoad, canShowParallaxScaleAnimation = false } = props;
  const [aspectRatio, setAspectRatio] = useState(1);
  const [hasFailed, setHasFailed] = useState(false);
  const zoom = useSlowZoom(canShowParallaxScaleAnimation && isCurrentPage);

  const isOnItsWay = useRef(false);
  const end = useRef(() => {
    if (isOnItsWay.current) onLoad();
    isOnItsWay.current = false;
  }).current;
  // A cached picture may load before `useEffect` would run, and the card would wait for it forever.
  useLayoutEffect(() => {
    isOnItsWay.current = true;
    onLoadStart();
    // Count a picture that is removed while it loads as loaded, because the card waits for it.
    return end;
  }, [onLoadStart, end]);

  if (hasFailed) return null;
  return (
    <View
      style={[
        styles.box,
        maxHeight ? { maxWidth: widthWithin(maxHeight, aspectRatio) } : undefined,
        props.containerStyle,
      ]}
    >
      <Animated.View style={[canCheckAspectRatio ? styles.wide : styles.whole, zoom]}>
        <CachedImage
          source={{ uri: pageItem.imageUrl }}
          resizeMode={props.resizeMode ?? 'cover'}
          style={canCheckAspectRatio ? [styles.wide, { aspectRatio }] : styles.whole}
          onLoad={({ source: { width, height } }) => {
            if (width && height) setAspectRatio(width / height);
          }}
          onError={() => {
            setHasFailed(true);
            end();
          }}
          onLoadEnd={end}
        />
      </Animated.View>
    </View>
  );
}

/** A picture on a card. If it can't be loaded, nothing shows in its place. */
export const FlashcardImageItemView = memo(function FlashcardImageItemView(
  props: FlashcardImageItemViewProps,
) {
  return props.pageItem.imageUrl ? <ImageItem {...props} /> : null;
});

const styles = StyleSheet.create({
  box: { alignSelf: 'center', width: '100%', overflow: 'hidden' },
  wide: { width: '100%' },
  whole: { width: '100%', height: '100%' },
});
