import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import { Touchable } from '../../ui/Touchable';

interface PillTabsProps {
  labels: string[];
  active: number;
  onChange: (index: number) => void;
}

/** Second-level tabs, below those of the screen. */
export const PillTabs = ({ labels, active, onChange }: PillTabsProps) => (
  <View style={styles.row} accessibilityRole="tablist">
    {labels.map((label, index) => (
      <Touchable
        key={label}
        onPress={() => onChange(index)}
        accessibilityRole="tab"
        aria-selected={index === active}
        style={[styles.pill, index === active && styles.active]}
      >
        <AppText type={TextType.SEMIBOLD} style={index === active ? styles.activeText : styles.text}>
          {label}
        </AppText>
      </Touchable>
    ))}
  </View>
);

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: 10,
    paddingHorizontal: 16,
    paddingTop: 12,
    paddingBottom: 4,
  },
  pill: {
    maxWidth: '100%',
    minHeight: 36,
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderRadius: 18,
    backgroundColor: Theme.GREY17,
  },
  active: { backgroundColor: Theme.PRIMARYCOLOR },
  text: { color: Theme.BLACK },
  activeText: { color: Theme.WHITE },
});
