import type { StyleProp, ViewStyle } from 'react-native';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { AppText, TextType } from '../../../ui/AppText';
import { AppImage } from '../../../ui/pictures/AppImage';
import { Touchable } from '../../../ui/Touchable';

interface DropdownBoxProps {
  /** The current choice. */
  text: string;
  /** What can be chosen here, for screen readers. */
  label: string;
  onPress: () => void;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** Shows the current choice and opens the list to change it. */
export const DropdownBox = ({ text, label, onPress, disabled, style, testID }: DropdownBoxProps) => (
  <Touchable
    onPress={onPress}
    disabled={disabled}
    aria-haspopup="listbox"
    accessibilityLabel={`${label}: ${text}`}
    hitSlop={{ top: 4, bottom: 4 }}
    style={[styles.box, style]}
    testID={testID}
  >
    <AppText type={TextType.SNORMAL} numberOfLines={1} style={styles.text}>
      {text}
    </AppText>
    <AppImage
      fontIcon
      renderOnlyIcon
      source={ImageAssets.downArrowSVG}
      size={16}
      tintColor={Theme.TEXTCOLOR}
    />
  </Touchable>
);

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 36,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderRadius: 30,
    borderColor: Theme.BORDER5,
  },
  text: { flex: 1, color: Theme.BLACK },
});
