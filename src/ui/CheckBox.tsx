import { type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { ImageAssets } from '../core/theme/ImageAssets';
import { AppText, TextType } from './AppText';
import { AppView } from './AppView';
import type { AutomationProps } from './automation';
import { Tooltip } from './dialogs/Tooltip';
import { AppImage } from './pictures/AppImage';
import { Touchable } from './Touchable';

interface AppCheckBoxProps extends AutomationProps {
  isChecked: boolean;
  /** Called with the value from before the press; the caller stores the new one. */
  onPress: (isChecked: boolean) => void;
  isIndeterminate?: boolean;
  /** False draws a radio button instead of a check box. */
  multiSelectOptionEnabled?: boolean;
  checkBoxColor?: string;
  disableCheckBoxColor?: string;
  disabled?: boolean;
  leftText?: string;
  leftTextType?: TextType;
  leftTextStyle?: StyleProp<TextStyle>;
  leftView?: ReactNode;
  rightText?: string;
  rightTextType?: TextType;
  rightTextStyle?: StyleProp<TextStyle>;
  rightView?: ReactNode;
  /** The left label may take two lines. */
  useMultilineForCheckbox?: boolean;
  /** The right label may take two lines. */
  numberOfLines?: boolean;
  checkedImage?: ReactNode;
  unCheckedImage?: ReactNode;
  showAnimation?: boolean;
  /** Plays the entry animation again at every change. */
  animate?: boolean;
  /** Shown in a tooltip behind an info icon. */
  infoMessage?: string;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  /** For boxes whose label is drawn elsewhere. */
  accessibilityLabel?: string;
}

function Mark(props: AppCheckBoxProps) {
  const { isChecked, multiSelectOptionEnabled = true, showAnimation = true, animate = false } = props;
  const { NEUTRALCOLOR, PALEGREY } = CurrentTheme.Theme;
  const { disableCheckBoxColor = PALEGREY, checkBoxColor = NEUTRALCOLOR } = props;
  const color = props.disabled ? disableCheckBoxColor : checkBoxColor;
  if (props.isIndeterminate) {
    return (
      <AppImage
        source={ImageAssets.checkIndeterminate}
        renderOnlyIcon
        pictureStyles={[styles.indeterminate, { tintColor: color }]}
      />
    );
  }
  const image = isChecked ? props.checkedImage : props.unCheckedImage;
  if (image) return image;

  const [checked, unChecked, size] = multiSelectOptionEnabled
    ? [ImageAssets.checkedSVG, ImageAssets.unCheckedSVG, 24]
    : [ImageAssets.radioSelectedSVG, ImageAssets.radioUnSelectedSVG, 22];
  const [animation, duration] = isChecked ? (['fadeIn', 1500] as const) : (['bounceIn', 1000] as const);
  return (
    <Entry
      key={animate ? String(isChecked) : undefined}
      animate={showAnimation}
      animation={animation}
      duration={duration}
    >
      <AppImage
        fontIcon
        renderOnlyIcon
        source={isChecked ? checked : unChecked}
        size={size}
        tintColor={color}
      />
    </Entry>
  );
}

interface EntryProps {
  animate: boolean;
  animation: 'fadeIn' | 'bounceIn';
  duration: number;
  children: ReactNode;
}

/** Keeps the animation of its first render: a changed one would play at each press and delay the new mark. */
function Entry({ animate, animation, duration, children }: EntryProps) {
  const [first] = useState({ animation, duration });
  return (
    <AppView animate={animate} {...first}>
      {children}
    </AppView>
  );
}

function Info({ message }: { message: string }) {
  const [isVisible, setVisible] = useState(false);
  return (
    <View style={styles.info}>
      <Tooltip
        isVisible={isVisible}
        onClose={() => setVisible(false)}
        text={message}
        textType={TextType.XSMEDIUM}
        numberOfLines={5}
      >
        <AppImage
          fontIcon
          source={ImageAssets.information}
          size={20}
          accessibilityLabel={CurrentLanguage.Language.common.infoText}
          touchBounds={{ top: 8, bottom: 8, left: 8, right: 4 }}
          onPress={() => setVisible(true)}
        />
      </Tooltip>
    </View>
  );
}

/** A check box or radio button with its label. */
export function AppCheckBox(props: AppCheckBoxProps) {
  const { isChecked = false, onPress, disabled = false, leftText, rightText, infoMessage = '' } = props;
  const label = props.accessibilityLabel ?? [leftText, rightText].filter(Boolean).join(' ');
  return (
    <Touchable
      accessibilityRole={props.multiSelectOptionEnabled === false ? 'radio' : 'checkbox'}
      aria-checked={props.isIndeterminate ? 'mixed' : isChecked}
      accessibilityLabel={[label, infoMessage].filter(Boolean).join('. ')}
      onPress={() => onPress(isChecked)}
      disabled={disabled}
      uniqueId={props.uniqueId}
      generateAutomationId={props.generateAutomationId}
      testID={props.testID}
      style={props.style}
    >
      <View style={styles.row}>
        {props.leftView ??
          (leftText ? (
            <AppText
              type={props.leftTextType}
              numberOfLines={props.useMultilineForCheckbox ? 2 : 1}
              style={[styles.leftText, props.leftTextStyle]}
            >
              {leftText}
            </AppText>
          ) : null)}
        {infoMessage !== '' && <Info message={infoMessage} />}
        <Mark {...props} isChecked={isChecked} />
        {props.rightView ??
          (rightText ? (
            <AppText
              type={props.rightTextType}
              numberOfLines={props.numberOfLines ? 2 : 1}
              style={[styles.rightText, props.rightTextStyle]}
            >
              {rightText}
            </AppText>
          ) : null)}
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  leftText: { flex: 1, marginEnd: 5 },
  rightText: { flex: 1, marginStart: 10 },
  info: { marginEnd: 3 },
  indeterminate: { width: 24, height: 24 },
});
