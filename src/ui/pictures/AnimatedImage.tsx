import { useRef } from 'react';
import { Animated, type ImageStyle, type StyleProp, View, type ViewStyle } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { pictureLabel } from '../icons/pictureLabel';
import { hasNativeDriver, motionDuration } from '../motion';
import { CachedImage, type PictureSource } from './CachedImage';

const FADE = 250;
const THUMBNAIL_FADE = 200;

const AnimatedPicture = Animated.createAnimatedComponent(CachedImage);

export interface AnimatedImageProps {
  source: PictureSource;
  /** Shown until `source` has loaded; it then fades out behind it. */
  thumbnail?: PictureSource;
  resizeMode?: string;
  style?: StyleProp<ImageStyle>;
  borderRadius?: StyleProp<ViewStyle>;
  containerStyle?: StyleProp<ViewStyle>;
  backgroundColor?: string;
  shadow?: boolean;
  testID?: string;
  accessibilityLabel?: string;
}

/** A picture that fades in once it has loaded. */
export function AnimatedImage({
  source,
  thumbnail,
  resizeMode = 'cover',
  style,
  borderRadius,
  containerStyle,
  backgroundColor = CurrentTheme.Theme.BACKGROUNDCOLOR,
  shadow = false,
  testID,
  accessibilityLabel,
}: AnimatedImageProps) {
  const opacity = useRef(new Animated.Value(0)).current;
  const isLoaded = useRef(false);
  const fadeTo = (toValue: number, duration = FADE) =>
    Animated.timing(opacity, {
      toValue,
      duration: motionDuration(duration),
      useNativeDriver: hasNativeDriver,
    }).start();

  const handleLoad = () => {
    isLoaded.current = true;
    fadeTo(thumbnail ? 0 : 1);
  };

  return (
    <View
      style={[
        { backgroundColor },
        shadow ? [styles.shadow, { shadowColor: CurrentTheme.Theme.PRIMARYCOLOR }] : styles.clipped,
        borderRadius,
        containerStyle,
      ]}
      testID={testID}
      {...pictureLabel(accessibilityLabel)}
    >
      {thumbnail ? (
        <AnimatedPicture
          source={thumbnail}
          resizeMode="contain"
          style={[styles.under, style, containerStyle as StyleProp<ImageStyle>, { opacity }]}
          onLoad={() => {
            if (!isLoaded.current) fadeTo(1, THUMBNAIL_FADE);
          }}
        />
      ) : null}
      <AnimatedPicture
        source={source}
        resizeMode={resizeMode}
        style={[style, borderRadius as StyleProp<ImageStyle>, !thumbnail && { opacity }]}
        onLoad={handleLoad}
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  shadow: { elevation: 3, shadowOpacity: 1, shadowOffset: { width: 0, height: 0 }, shadowRadius: 3 },
  clipped: { overflow: 'hidden' },
  under: { position: 'absolute' },
});
