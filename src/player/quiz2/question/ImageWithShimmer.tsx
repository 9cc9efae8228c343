import { NavigationContext } from '@react-navigation/native';
import { use, useState } from 'react';
import { type ImageStyle, type StyleProp, View, type ViewStyle } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { navigateToScreen } from '../../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../../shell/RouteNames';
import { AppShimmerPlaceholder } from '../../../ui/lists/placeholders/AppShimmerPlaceholder';
import { MediaFailure } from '../../../ui/MediaFailure';
import { AppImage } from '../../../ui/pictures/AppImage';
import { CachedImage } from '../../../ui/pictures/CachedImage';
import { useTheme } from '../theme/ThemeProvider';

interface ImageWithShimmerProps {
  imageUrl: string;
  shimmerWidth: number;
  shimmerHeight: number;
  containerStyle?: StyleProp<ViewStyle>;
  imageStyle?: StyleProp<ImageStyle>;
}

/** Pictures that are a little higher than wide get more room. */
const boxRatio = (ratio: number) => (ratio > 0.8 && ratio < 1 ? ratio * 1.8 : 1.5);

/** A picture that can be opened over the whole screen once it is there. */
export function ImageWithShimmer(props: ImageWithShimmerProps) {
  const { imageUrl, shimmerWidth, shimmerHeight, imageStyle } = props;
  const [shown, setShown] = useState({ url: '', ratio: 1 });
  const [box, setBox] = useState({ width: 0, height: 0 });
  const navigation = use(NavigationContext);
  const [brokenUrl, setBrokenUrl] = useState('');
  const isLoading = shown.url !== imageUrl;
  const { textColor } = useTheme().colors;
  const open = () =>
    navigation &&
    navigateToScreen(navigation, RouteNames.CHAT_ATTACHMENT_VIEW, {
      messageItem: { type: 'image', imageUrl },
      userDetails: { name: '', userId: '' },
    });
  if (brokenUrl === imageUrl) {
    const { unableToLoadImage } = CurrentLanguage.Language.fileUpload;
    return (
      <View style={[{ height: shimmerHeight }, props.containerStyle]}>
        <MediaFailure text={unableToLoadImage} color={textColor} onRetry={() => setBrokenUrl('')} />
      </View>
    );
  }
  // A little smaller than the picture: otherwise, a photo would get a white edge.
  const width = Math.min(box.width, box.height * shown.ratio) - 2;
  const height = width / shown.ratio;
  return (
    <View
      onLayout={({ nativeEvent }) => setBox(nativeEvent.layout)}
      style={[isLoading && { height: shimmerHeight, overflow: 'hidden' }, props.containerStyle]}
    >
      {!isLoading && width > 0 && (
        // Many drawings are black lines without a background.
        <View
          style={[
            styles.paper,
            { width, height, left: (box.width - width) / 2, top: (box.height - height) / 2 },
          ]}
        />
      )}
      <CachedImage
        source={{ uri: imageUrl }}
        resizeMode="contain"
        onLoad={({ source }) => setShown({ url: imageUrl, ratio: source.width / source.height })}
        onError={() => setBrokenUrl(imageUrl)}
        style={[styles.picture, { aspectRatio: boxRatio(shown.ratio) }, imageStyle]}
      />
      {isLoading ? (
        <AppShimmerPlaceholder width={shimmerWidth} style={[styles.shimmer, { height: shimmerHeight }]} />
      ) : (
        <AppImage
          source={ImageAssets.quizImageZoomIcon}
          onPress={open}
          accessibilityLabel={CurrentLanguage.Language.header.fullScreen}
          pictureStyles={styles.zoomIcon}
          containerStyle={styles.zoom}
          touchBounds={{ top: 10, bottom: 10, left: 10, right: 10 }}
          testID="quiz-zoom"
        />
      )}
    </View>
  );
}

const styles = AppStyleSheet.create({
  paper: { position: 'absolute', borderRadius: 8, backgroundColor: 'white' },
  picture: { width: '100%', borderRadius: 8 },
  shimmer: { position: 'absolute', top: 0, start: 0, borderRadius: 8 },
  zoom: { position: 'absolute', top: 16, end: 8 },
  zoomIcon: { width: 25, height: 25, resizeMode: 'contain' },
});
