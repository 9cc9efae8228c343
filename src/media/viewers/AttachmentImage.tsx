import { useEffect, useEffectEvent, useState } from 'react';
import {
  type LayoutChangeEvent,
  type StyleProp,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { AppText } from '../../ui/AppText';
import { IndicatorSize, LoadingMask } from '../../ui/LoadingMask';
import { MediaFailure } from '../../ui/MediaFailure';
import { CachedImage } from '../../ui/pictures/CachedImage';
import { SVGView } from '../../ui/pictures/SVGView';
import { Touchable } from '../../ui/Touchable';
import { useOfflineUrl } from '../useOfflineUrl';
import { AttachmentLargeImage, LARGE_IMAGE_MARGIN } from './AttachmentLargeImage';
import { PhotoView } from './PhotoView';

export interface AttachmentImageProps {
  attachment: { fileUrl?: string; pageUrl?: string; pageSize?: { width: number; height: number } };
  /** Shows `pageUrl`, the page of a document, instead of `fileUrl`. */
  isDoc?: boolean;
  fileExtension?: string;
  /** Shows a picture that can be pressed but not zoomed. */
  renderThumbnail?: boolean;
  onPressThumbnail?: () => void;
  onLongPress?: () => void;
  scale?: number;
  /** On Android, the picture starts with the zoom `scale` only if this is set. */
  isPortrait?: boolean;
  triggerOnImageTap?: boolean;
  onImageTap?: () => void;
  triggerOnOuterTap?: boolean;
  onOuterTap?: () => void;
  onLayout?: (event: LayoutChangeEvent) => void;
  containerStyle?: StyleProp<ViewStyle>;
  photoViewStyle?: StyleProp<ViewStyle>;
  /** Lets the mouse wheel zoom. Only for a single picture: otherwise the wheel turns the pages. */
  wheelZooms?: boolean;
  /** The picture is in a list that scrolls. */
  isInScroller?: boolean;
  /** Called when the picture has loaded (true) or failed to load (false). */
  onSettled?: (isShown: boolean) => void;
  /** Colour of the loading and error messages. */
  textColor?: string;
}

/** A page higher than this, in pixels, is shown as wide as the screen and moves up and down. */
const HIGHEST = 4000;

function LoadingPage({ color }: { color: string }) {
  const { width, height } = useWindowDimensions();
  const isLandscape = width > height;
  return (
    <View style={[styles.cover, isLandscape && styles.sideBySide]}>
      <AppText style={[{ color }, isLandscape ? styles.before : styles.above]}>
        {CurrentLanguage.Language.activity.loadingYourPage}
      </AppText>
      <SVGView source={SvgAssets.documentLoadVIEW} width={210} height={115} />
    </View>
  );
}

/** A picture, or one page of a converted document. */
export function AttachmentImage(props: AttachmentImageProps) {
  const { attachment, isDoc = false, scale = 1, textColor = CurrentTheme.Theme.TEXTCOLOR } = props;
  const { width } = useWindowDimensions();
  const address = (isDoc ? attachment.pageUrl : attachment.fileUrl) ?? '';
  const [state, setState] = useState<'loading' | 'shown' | 'failed'>('loading');
  const [attempt, setAttempt] = useState(0);
  const url = useOfflineUrl(address, PlatformHelper.isiOS() ? address : '', attempt);
  const settle = useEffectEvent(() => props.onSettled?.(state === 'shown'));
  useEffect(() => {
    if (state !== 'loading' || !address) settle();
  }, [state, address]);
  if (!url) return null;

  const handlers = {
    onLoadEnd: () => setState((now) => (now === 'failed' ? now : 'shown')),
    onError: () => setState('failed'),
  };
  const retry = () => {
    setState('loading');
    setAttempt(attempt + 1);
  };
  const failure = state === 'failed' && (
    <MediaFailure
      text={CurrentLanguage.Language.fileUpload.unableToLoadImage}
      onRetry={retry}
      color={textColor}
    />
  );

  if (props.renderThumbnail || props.fileExtension === 'gif') {
    return (
      <Touchable
        noFeedback
        style={[styles.container, props.containerStyle]}
        onPress={props.onPressThumbnail}
        onLongPress={props.onLongPress}
        disabled={!props.onPressThumbnail && !props.onLongPress}
        accessibilityLabel={SimpleFileHelper.getFileNameFromPath(url)}
      >
        <CachedImage
          key={attempt}
          source={{ uri: url }}
          resizeMode="contain"
          style={StyleSheet.absoluteFill}
          {...handlers}
        />
        {state === 'loading' && <LoadingMask size={IndicatorSize.LARGE} style={styles.clear} />}
        {failure}
      </Touchable>
    );
  }

  const { pageSize } = attachment;
  const isHigh = PlatformHelper.isAndroid() && pageSize && pageSize.height > HIGHEST;
  const common = {
    isInScroller: props.isInScroller,
    onTap: props.triggerOnImageTap ? props.onImageTap : undefined,
    onOuterTap: props.triggerOnOuterTap ? props.onOuterTap : undefined,
  };
  const startsLarge = PlatformHelper.isiOS() || props.isPortrait;
  return (
    <View style={[styles.container, props.containerStyle]}>
      {isHigh ? (
        <AttachmentLargeImage
          key={attempt}
          source={url}
          imageHeight={(pageSize.height * (width - LARGE_IMAGE_MARGIN)) / pageSize.width}
          {...common}
          {...handlers}
        />
      ) : (
        <PhotoView
          key={attempt}
          uri={url}
          scale={startsLarge ? scale : 1}
          minimumZoomScale={PlatformHelper.isiOS() ? scale : 1}
          size={pageSize}
          wheelZooms={props.wheelZooms}
          {...common}
          onLayout={props.onLayout}
          style={props.photoViewStyle}
          {...handlers}
        />
      )}
      {state === 'loading' && <LoadingPage color={textColor} />}
      {failure}
    </View>
  );
}

const styles = AppStyleSheet.create({
  container: { flex: 1, width: '100%' },
  cover: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  sideBySide: { flexDirection: 'row' },
  above: { marginBottom: 20 },
  before: { marginEnd: 30 },
  clear: { backgroundColor: 'transparent' },
});
