import { type StyleProp, useWindowDimensions, View, type ViewStyle } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { Touchable } from '../Touchable';

interface BottomSheetHeaderProps {
  toggleSnapPoint: () => void;
  containerStyle?: StyleProp<ViewStyle>;
  snapPointStyle?: StyleProp<ViewStyle>;
  /** What a press does, for screen readers. Only needed if it does not change the sheet's height. */
  accessibilityLabel?: string;
}

/** The strip at the top of a sheet, to drag the sheet by. */
export function BottomSheetHeader({
  toggleSnapPoint,
  containerStyle,
  snapPointStyle,
  accessibilityLabel = CurrentLanguage.Language.common.resizeText,
}: BottomSheetHeaderProps) {
  const { width } = useWindowDimensions();
  return (
    <Touchable
      noFeedback
      onPress={toggleSnapPoint}
      accessibilityLabel={accessibilityLabel}
      style={[styles.strip, containerStyle]}
    >
      <View style={[styles.bar, { width: width * 0.075 }, snapPointStyle]} />
    </Touchable>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  strip: {
    width: '100%',
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    borderTopStartRadius: 40,
    borderTopEndRadius: 40,
    backgroundColor: Theme.WHITE,
  },
  bar: { height: 4, borderRadius: 4, backgroundColor: Theme.LIGHTGREY2 },
});
