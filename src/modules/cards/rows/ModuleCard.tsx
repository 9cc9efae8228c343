import type { ReactNode } from 'react';
import { View } from 'react-native';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../../ui/AppText';
import { Touchable } from '../../../ui/Touchable';
import { ProgressBar } from './ProgressBar';
import { rowStyles } from './rowStyles';

interface ModuleCardProps {
  name: string;
  /** Fills the start of the card. */
  picture: ReactNode;
  /** Under the name. */
  children?: ReactNode;
  /** Below picture and details, over the whole width. */
  footer?: ReactNode;
  /** Buttons beside the name. */
  controls?: ReactNode[];
  /** Without it there is no progress bar. */
  completion?: number;
  onPress: () => void;
  disabled?: boolean;
  isLocked?: boolean;
}

const CONTROL_WIDTH = 30;

/** A module as a row of a list. */
export function ModuleCard(props: ModuleCardProps) {
  const { name, picture, children, footer, completion, onPress, disabled, isLocked } = props;
  const controls = (props.controls ?? []).filter(Boolean);
  return (
    <View style={[rowStyles.card, styles.card]}>
      <Touchable
        rippleInForeground
        noFeedback={isLocked}
        onPress={onPress}
        disabled={disabled}
        style={rowStyles.press}
      >
        <View style={styles.top}>
          {picture}
          <View style={[styles.details, isLocked && rowStyles.dimmed]}>
            <AppText
              type={TextType.SEMIBOLD}
              numberOfLines={2}
              style={[rowStyles.name, { paddingEnd: controls.length * CONTROL_WIDTH }]}
            >
              {name}
            </AppText>
            {children}
          </View>
        </View>
        {footer}
        {completion !== undefined && <ProgressBar percentage={completion} />}
      </Touchable>
      {/* Beside the pressable area: screen readers do not find a button inside another one. */}
      {controls.length > 0 && (
        <View style={styles.controls}>
          {controls.map((control, index) => (
            <View key={index} style={styles.control}>
              {control}
            </View>
          ))}
        </View>
      )}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: { marginHorizontal: 12, marginVertical: 6 },
  top: { flexDirection: 'row', minHeight: 92 },
  details: { flex: 1, gap: 8, paddingVertical: 12, paddingHorizontal: 12 },
  controls: { position: 'absolute', top: 8, end: 4, flexDirection: 'row', pointerEvents: 'box-none' },
  control: {
    width: CONTROL_WIDTH,
    height: CONTROL_WIDTH,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Theme.TRANSPARENT,
    pointerEvents: 'box-none',
  },
});
