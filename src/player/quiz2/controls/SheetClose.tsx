import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import { SVGView } from '../../../ui/pictures/SVGView';
import { Touchable } from '../../../ui/Touchable';
import { useTheme } from '../theme/ThemeProvider';

/** The round close button in a sheet's head. */
export function SheetClose({ onPress }: { onPress: () => void }) {
  const { colors } = useTheme();
  return (
    <Touchable
      onPress={onPress}
      hitSlop={{ top: 8, bottom: 8, left: 8, right: 8 }}
      accessibilityLabel={CurrentLanguage.Language.common.closeText}
      style={[styles.circle, { backgroundColor: colors.background }]}
      testID="quiz-sheet-close"
    >
      <SVGView source={SvgAssets.cancel} fill={colors.iconColor} />
    </Touchable>
  );
}

const styles = AppStyleSheet.create({
  circle: { width: 30, height: 30, borderRadius: 16, alignItems: 'center', justifyContent: 'center' },
});
