import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { ImageAssets } from '../core/theme/ImageAssets';
import { AppText, type TextType } from './AppText';
import { AppView } from './AppView';
import { CachedImage } from './pictures/CachedImage';
import { Touchable } from './Touchable';

export interface RadioChoice {
  label?: string;
  /** Shown without a `label`. */
  text?: string;
  isSelected?: boolean;
  disabled?: boolean;
}

interface AppRadioButtonGroupProps<Choice extends RadioChoice> {
  radioButtonsData: readonly Choice[] | null | undefined;
  /** Called with the changed list, which the caller has to pass back as `radioButtonsData`. */
  onChange: (choices: Choice[]) => void;
  variant?: 'default' | 'dateFilter';
  radioButtonColor?: string;
  /** Greys the radio buttons; they can still be chosen. */
  disabled?: boolean;
  isIndeterminate?: boolean;
  animate?: boolean;
  isRightSidedText?: boolean;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  textType?: TextType;
  automationIdPrefix?: string;
}

export function AppRadioButtonGroup<Choice extends RadioChoice>(props: AppRadioButtonGroupProps<Choice>) {
  const { radioButtonsData: choices, onChange, variant, isIndeterminate = false, animate = false } = props;
  if (!choices?.length) return null;
  const { PALEGREY, PRIMARYCOLOR, ACCENTCOLOR } = CurrentTheme.Theme;
  const isDateFilter = variant === 'dateFilter';

  const pictureOf = (isSelected: boolean) => {
    if (isIndeterminate) return ImageAssets.checkIndeterminate;
    return isSelected ? ImageAssets.radioSelected : ImageAssets.radioUnSelected;
  };
  const colorOf = (isSelected: boolean) => {
    if (props.disabled) return PALEGREY;
    return isDateFilter && isSelected ? PRIMARYCOLOR : (props.radioButtonColor ?? ACCENTCOLOR);
  };
  return (
    <View role="radiogroup">
      {choices.map((choice, index) => {
        const { label, text, isSelected = false } = choice;
        const choose = () => onChange(choices.map((one, at) => ({ ...one, isSelected: at === index })));
        const entry = isSelected
          ? { animation: 'fadeIn' as const, duration: 1500 }
          : { animation: 'bounceIn' as const, duration: 0 };
        return (
          <Touchable
            key={index}
            onPress={choose}
            disabled={choice.disabled === true}
            accessibilityRole="radio"
            aria-checked={isSelected}
            style={[
              styles.row,
              isDateFilter && styles.dateRow,
              props.isRightSidedText && styles.reversed,
              props.style,
            ]}
          >
            <AppView
              key={String(isSelected)}
              animate={!isIndeterminate || animate}
              {...(!isIndeterminate && entry)}
            >
              <CachedImage
                source={pictureOf(isSelected)}
                style={[styles.mark, { tintColor: colorOf(isSelected) }]}
                testID={props.automationIdPrefix && `${props.automationIdPrefix}-${index}-radiobutton-image`}
              />
            </AppView>
            <AppText
              type={props.textType}
              style={[styles.text, isDateFilter && styles.dateText, props.textStyle]}
            >
              {label || text}
            </AppText>
          </Touchable>
        );
      })}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  dateRow: { paddingVertical: 12, paddingHorizontal: 10 },
  reversed: { flexDirection: 'row-reverse' },
  mark: { width: 20, height: 20 },
  text: { flexShrink: 1, marginHorizontal: 10 },
  dateText: { fontSize: 14, color: Theme.BLACK },
});
