import type { StyleProp, ViewStyle } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { LocalesHelper } from '../../../core/languages/LocalesHelper';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import { SVGView } from '../../../ui/pictures/SVGView';
import { Touchable } from '../../../ui/Touchable';

interface BackButtonProps {
  onPress?: () => void;
  buttonStyles?: StyleProp<ViewStyle>;
}

export const BackButton = ({ onPress, buttonStyles }: BackButtonProps) => (
  <Touchable
    onPress={() => onPress?.()}
    accessibilityLabel={CurrentLanguage.Language.common.backText}
    style={[styles.circle, buttonStyles]}
    testID="assessment-back"
  >
    <SVGView
      source={SvgAssets.leftArrow}
      fill="#4E5C77"
      containerStyle={LocalesHelper.isRTL() && styles.mirrored}
    />
  </Touchable>
);

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  circle: {
    zIndex: 5,
    width: 42,
    height: 42,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 21,
    borderColor: Theme.GREY19,
    backgroundColor: Theme.WHITE,
  },
  mirrored: { transform: [{ scaleX: -1 }] },
});
