import type { ReactNode } from 'react';
import { View } from 'react-native';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { deviceInfo } from '../../../platform/device';
import { AppText, TextType } from '../../../ui/AppText';
import { CARD_RADIUS } from '../../../ui/raisedCard';
import { Touchable } from '../../../ui/Touchable';
import { ProgressBar } from './ProgressBar';
import { rowStyles } from './rowStyles';

interface ModuleCardProps {
  name: string;
  /** Fills the start of the card. */
  picture: ReactNode;
  /** Shown under the name. */
  children?: ReactNode;
  /** Below picture and details, over the whole width. */
  footer?: ReactNode;
  /** Buttons beside the name. */
  controls?: ReactNode[];
  /** In percent; without it, there is no progress bar. */
  completion?: number;
  onPress: () => void;
  disabled?: boolean;
  isLocked?: boolean;
}

const CONTROL_WIDTH = 30;

/** A module as a row of a list. */
export function ModuleCard(props: ModuleCardProps) {
  const { name, picture, children, footer, completion, onPress, disabled, isLocked } = props;
  const isCutByParts = deviceInfo.isBrowser && (Boolean(footer) || completion !== undefined);
  const controls = (props.controls ?? []).filter(Boolean);
  return (
    <View style={[rowStyles.card, styles.card]}>
      <Touchable
        rippleInForeground
        noFeedback={isLocked}
        onPress={onPress}
        disabled={disabled}
        style={[rowStyles.press, isCutByParts && styles.uncut]}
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
        {completion !== undefined && (
          <ProgressBar percentage={completion} style={isCutByParts && styles.foot} />
        )}
      </Touchable>
      {/* Outside the pressable area: screen readers don't find a button inside another one. */}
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
  /**
   * On phones, the ripple requires a clip around the whole card. Browsers paint a long list much faster if
   * only picture and progress bar are clipped, which alone reach the corners. A picture that reaches the
   * bottom corner still requires the whole clip.
   */
  uncut: { overflow: 'visible' },
  // The progress bar is lower than the card's rounded corners, so the clip begins above it.
  foot: { clipPath: `inset(-${CARD_RADIUS}px 0 0 round 0 0 ${CARD_RADIUS}px ${CARD_RADIUS}px)` } as object,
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
