import type { StyleProp, ViewStyle } from 'react-native';
import { CommonStyles, commonHeaderTintColor } from '../../../core/theme/CommonStyles';
import type { GlyphName } from '../../../core/theme/glyphNames';
import type { AutomationProps } from '../../../ui/automation';
import { AppImage } from '../../../ui/pictures/AppImage';
import { Touchable } from '../../../ui/Touchable';

export interface HeaderIconProps extends AutomationProps {
  icon: GlyphName;
  /** What a press does, for screen readers. */
  label: string;
  /** Without a handler, the icon is shown but disabled. */
  onPress: (() => void) | undefined;
  testID: string;
  size?: number;
  tint?: string;
  isDisabled?: boolean;
  isBusy?: boolean;
  /** For arrows and the like, which are mirrored in right-to-left layouts. */
  isDirected?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** An icon in a header that can be pressed. */
export function HeaderIcon(props: HeaderIconProps) {
  const { icon, label, onPress, testID, size = 24, tint = commonHeaderTintColor, isBusy = false } = props;
  const isDisabled = props.isDisabled || isBusy || !onPress;
  return (
    <Touchable
      onPress={() => onPress?.()}
      disabled={isDisabled}
      borderLessRipple
      testID={testID}
      accessibilityLabel={label}
      aria-busy={isBusy}
      style={[CommonStyles.topBarButtonContainer, props.style]}
    >
      <AppImage
        source={icon}
        fontIcon
        renderOnlyIcon
        size={size}
        tintColor={tint}
        showSpinner={isBusy}
        spinnerColor={tint}
        directionSense={props.isDirected}
        uniqueId={props.uniqueId}
        generateAutomationId={props.generateAutomationId}
      />
    </Touchable>
  );
}
