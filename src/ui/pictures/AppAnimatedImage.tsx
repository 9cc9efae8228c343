import { useState } from 'react';
import { type ImageStyle, type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppText, TextType } from '../AppText';
import { pictureLabel } from '../icons/pictureLabel';
import { Touchable, type TouchableProps } from '../Touchable';
import { CachedImage, type PictureSource } from './CachedImage';

interface AppAnimatedImageProps {
  uri?: string | null;
  /** Shown until the picture has loaded, and instead of a picture that fails. */
  thumbnail?: PictureSource;
  size?: number;
  pictureStyles?: StyleProp<ImageStyle>;
  containerStyle?: StyleProp<ViewStyle>;
  /** Without a `uri`, shows the initials of `altText` on a disc. */
  showAltText?: boolean;
  altText?: string;
  altTextStyle?: StyleProp<TextStyle>;
  altContainerStyles?: StyleProp<ViewStyle>;
  textType?: TextType;
  onPress?: TouchableProps['onPress'];
  disabled?: boolean;
  testID?: string;
  accessibilityLabel?: string;
}

interface RemotePictureProps {
  uri: string;
  thumbnail: PictureSource;
  style: StyleProp<ImageStyle>;
}

function RemotePicture({ uri, thumbnail, style }: RemotePictureProps) {
  const [isLoaded, setLoaded] = useState(false);
  return (
    <>
      {!isLoaded && <CachedImage source={thumbnail} style={[style, styles.under]} />}
      <CachedImage source={{ uri }} style={style} transition={150} onLoad={() => setLoaded(true)} />
    </>
  );
}

/**
 * A picture from an address, round unless styled otherwise. A thumbnail or initials replace a missing one.
 */
export function AppAnimatedImage(props: AppAnimatedImageProps) {
  const {
    uri,
    thumbnail = ImageAssets.profileImageThumbnail,
    size = 100,
    pictureStyles,
    containerStyle,
    altText = '',
    onPress,
    disabled = true,
    testID,
    accessibilityLabel,
  } = props;
  const disc = { width: size, height: size, borderRadius: size / 2 };

  let picture = <CachedImage source={thumbnail} style={[disc, pictureStyles]} />;
  if (uri) {
    // List rows are reused for other people. With `key`, a new address starts without the old load state.
    picture = <RemotePicture key={uri} uri={uri} thumbnail={thumbnail} style={[disc, pictureStyles]} />;
  } else if (props.showAltText) {
    const { PRIMARYCOLOR, WHITE } = CurrentTheme.Theme;
    picture = (
      <View style={[disc, styles.initials, { backgroundColor: PRIMARYCOLOR }, props.altContainerStyles]}>
        <AppText
          uppercase
          allowFontScaling={false}
          type={props.textType ?? TextType.XLBOLD}
          style={[{ color: WHITE }, props.altTextStyle]}
        >
          {AppHelper.getProfileAlias(altText)}
        </AppText>
      </View>
    );
  }

  if (disabled || !onPress) {
    return (
      <View style={containerStyle} testID={testID} {...pictureLabel(accessibilityLabel)}>
        {picture}
      </View>
    );
  }
  return (
    <Touchable
      borderLessRipple
      rippleInForeground
      onPress={onPress}
      style={containerStyle}
      testID={testID}
      accessibilityLabel={accessibilityLabel ?? altText}
    >
      {picture}
    </Touchable>
  );
}

const styles = AppStyleSheet.create({
  under: { position: 'absolute' },
  initials: { justifyContent: 'center', alignItems: 'center' },
});
