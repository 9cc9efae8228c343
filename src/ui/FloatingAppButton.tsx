import { type ImageStyle, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import type { AutomationProps } from './automation';
import { useBottomBar } from './bottomBars';
import { AppImage, type AppImageProps } from './pictures/AppImage';
import { Spinner } from './Spinner';
import { Touchable } from './Touchable';

interface FloatingAppButtonProps extends AutomationProps {
  source: AppImageProps['source'];
  onPress?: () => void;
  fontIcon?: boolean;
  size?: number;
  tintColor?: string;
  disabled?: boolean;
  /** The action is running: a spinner replaces the icon, and the button cannot be pressed. */
  isBusy?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  pictureStyles?: StyleProp<ImageStyle>;
  /** What pressing it does, for screen readers. */
  accessibilityLabel?: string;
  testID?: string;
}

/** A screen's main action, in its bottom corner. Snackbars appear above it. */
export function FloatingAppButton(props: FloatingAppButtonProps) {
  const { source, fontIcon, size, tintColor = CurrentTheme.Theme.BACKGROUNDCOLOR, pictureStyles } = props;
  return (
    <Touchable
      {...useBottomBar()}
      onPress={() => props.onPress?.()}
      disabled={props.disabled || props.isBusy}
      accessibilityLabel={props.accessibilityLabel}
      testID={props.testID}
      uniqueId={props.uniqueId}
      generateAutomationId={props.generateAutomationId}
      style={[styles.circle, props.containerStyle]}
    >
      {props.isBusy ? (
        <Spinner color={tintColor} />
      ) : (
        <AppImage
          renderOnlyIcon
          source={source}
          fontIcon={fontIcon}
          size={size}
          tintColor={tintColor}
          pictureStyles={fontIcon ? pictureStyles : [picture, { tintColor }, pictureStyles]}
        />
      )}
    </Touchable>
  );
}

const { picture } = StyleSheet.create({ picture: { width: 25, height: 25, resizeMode: 'contain' } });

const styles = AppStyleSheet.create({
  circle: {
    position: 'absolute',
    bottom: 10,
    end: 10,
    width: 50,
    height: 50,
    borderRadius: 25,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: CurrentTheme.Theme.PRIMARYCOLOR,
    elevation: 6,
    ios: {
      shadowColor: CurrentTheme.Theme.BLACK,
      shadowOpacity: 0.25,
      shadowRadius: 5,
      shadowOffset: { width: 0, height: 2 },
    },
  },
});
