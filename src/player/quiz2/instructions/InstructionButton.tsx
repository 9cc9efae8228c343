import type { StyleProp, ViewStyle } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import { SVGView } from '../../../ui/pictures/SVGView';
import { TouchableRipple } from '../controls/TouchableRipple';
import { useTheme } from '../theme/ThemeProvider';

interface InstructionButtonProps {
  onClick: () => void;
  containerStyle?: StyleProp<ViewStyle>;
}

export const InstructionButton = ({ onClick, containerStyle }: InstructionButtonProps) => (
  <TouchableRipple
    uniqueKey={1706680037316}
    onPress={onClick}
    accessibilityLabel={CurrentLanguage.Language.header.information}
    containerStyle={[styles.circle, containerStyle]}
    touchableStyle={styles.area}
  >
    <SVGView source={SvgAssets.info} fill={useTheme().colors.iconColor} />
  </TouchableRipple>
);

const styles = AppStyleSheet.create({
  circle: { borderRadius: 21 },
  area: { width: 42, height: 42, paddingHorizontal: 0 },
});
