import { View } from 'react-native';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { AnimatedView } from '../../../ui/AnimatedView';
import { AppText, TextType } from '../../../ui/AppText';
import { Touchable } from '../../../ui/Touchable';
import { useTheme } from '../theme/ThemeProvider';

interface RadioButtonProps {
  item: { label: string; value: string };
  isSelected: boolean;
  onSelect: (value: string) => void;
}

const GROW = { 0: { transform: [{ scale: 0 }] }, 1: { transform: [{ scale: 1 }] } };

export function RadioButton({ item, isSelected, onSelect }: RadioButtonProps) {
  const { successColor, textColor } = useTheme().colors;
  const color = isSelected ? successColor : textColor;
  return (
    <Touchable
      touchableNeutral
      onPress={() => onSelect(item.value)}
      accessibilityRole="radio"
      aria-checked={isSelected}
      style={styles.row}
      testID={`themed-quiz-language-${item.value}`}
    >
      <View style={[styles.ring, { borderColor: color }]}>
        {isSelected && (
          <AnimatedView
            animation={GROW}
            duration={300}
            easing="ease-out"
            style={[styles.dot, { backgroundColor: color }]}
          />
        )}
      </View>
      <AppText type={TextType.SNORMAL} style={{ color: textColor }}>
        {item.label}
      </AppText>
    </Touchable>
  );
}

const styles = AppStyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44 },
  ring: {
    width: 18,
    height: 18,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderRadius: 9,
  },
  dot: { width: 9, height: 9, borderRadius: 5 },
});
