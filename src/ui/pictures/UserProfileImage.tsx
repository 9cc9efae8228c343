import { type ImageStyle, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { TextType } from '../AppText';
import { AppAnimatedImage } from './AppAnimatedImage';

interface UserProfileImageProps {
  name: string;
  profileImage?: string | null;
  /** The diameter. */
  size?: number;
  textType?: TextType;
  ctrStyle?: StyleProp<ViewStyle>;
  pictureStyles?: StyleProp<ImageStyle>;
  /** Coloured initials on a light disc. */
  invert?: boolean;
  shadow?: boolean;
  avatarColor?: string;
  altContainerStyle?: StyleProp<ViewStyle>;
  testID?: string;
  /** Only needed where the person's name isn't shown beside the picture. */
  accessibilityLabel?: string;
}

/** A person's picture, or the initials where there is none. */
export function UserProfileImage(props: UserProfileImageProps) {
  const { name = '', size = 100, textType = TextType.LBOLD, invert = false, shadow = false } = props;
  const { Theme } = CurrentTheme;
  const ownColor = Theme.PROFILE_IMAGE_COLOR || Theme.PRIMARYCOLOR;
  const discColor = invert ? Theme.INPUT_BOX_BACKGROUND : (props.avatarColor ?? ownColor);
  const initialsColor = invert ? ownColor : Theme.PROFILE_IMAGE_INITIAL_COLOR || Theme.BACKGROUNDCOLOR;
  return (
    <AppAnimatedImage
      showAltText
      uri={props.profileImage}
      altText={name}
      size={size}
      textType={textType}
      pictureStyles={props.pictureStyles}
      containerStyle={[
        props.ctrStyle,
        shadow && [styles.shadow, { shadowColor: Theme.PRIMARYCOLOR, borderRadius: size / 2 }],
      ]}
      altContainerStyles={[{ backgroundColor: discColor }, props.altContainerStyle]}
      altTextStyle={{ color: initialsColor }}
      testID={props.testID}
      accessibilityLabel={props.accessibilityLabel}
    />
  );
}

const styles = StyleSheet.create({
  shadow: { elevation: 3, shadowOpacity: 1, shadowOffset: { width: 0, height: 0 }, shadowRadius: 3 },
});
