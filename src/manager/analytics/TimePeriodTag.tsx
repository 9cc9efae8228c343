import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import { Touchable } from '../../ui/Touchable';

interface TimePeriodTagProps {
  label: string;
  selected: boolean;
  onPress: () => void;
  disabled?: boolean;
}

/** One of several choices. */
export const TimePeriodTag = ({ label, selected, onPress, disabled = false }: TimePeriodTagProps) => (
  <Touchable
    accessibilityRole="radio"
    aria-checked={selected}
    disabled={disabled}
    onPress={onPress}
    style={[styles.tag, selected && styles.selected]}
  >
    <AppText type={TextType.SEMIBOLD} style={selected ? styles.selectedText : styles.text}>
      {label}
    </AppText>
  </Touchable>
);

const { Theme } = CurrentTheme;
const GROUND = '#F3F2F3';

const styles = AppStyleSheet.create({
  tag: {
    minHeight: 40,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 4,
    borderWidth: 1,
    borderColor: GROUND,
    backgroundColor: GROUND,
  },
  selected: { borderColor: Theme.PRIMARYCOLOR, backgroundColor: Theme.PRIMARYCOLOR },
  text: { color: Theme.TEXTCOLOR },
  selectedText: { color: Theme.WHITE },
});
