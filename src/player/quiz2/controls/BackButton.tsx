import type { StyleProp, ViewStyle } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { LocalesHelper } from '../../../core/languages/LocalesHelper';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import { SVGView } from '../../../ui/pictures/SVGView';
import { useTheme } from '../theme/ThemeProvider';
import { TouchableRipple } from './TouchableRipple';

interface BackButtonProps {
  onPress: () => void;
  containerStyle?: StyleProp<ViewStyle>;
  uniqueKey?: string | number;
}

export const BackButton = ({ onPress, containerStyle, uniqueKey }: BackButtonProps) => (
  <TouchableRipple
    uniqueKey={uniqueKey}
    onPress={onPress}
    accessibilityLabel={CurrentLanguage.Language.common.backText}
    containerStyle={[styles.place, containerStyle]}
    touchableStyle={styles.circle}
  >
    <SVGView
      source={SvgAssets.leftArrow}
      fill={useTheme().colors.iconColor}
      containerStyle={LocalesHelper.isRTL() && styles.mirrored}
    />
  </TouchableRipple>
);

const styles = AppStyleSheet.create({
  place: { alignSelf: 'flex-start', borderRadius: 21, marginStart: 16, marginTop: 16 },
  circle: { width: 42, height: 42, paddingHorizontal: 0 },
  mirrored: { transform: [{ scaleX: -1 }] },
});
