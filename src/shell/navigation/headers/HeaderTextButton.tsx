import type { StyleProp, TextStyle } from 'react-native';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CommonStyles, commonHeaderTintColor } from '../../../core/theme/CommonStyles';
import type { GlyphName } from '../../../core/theme/glyphNames';
import { AppButton } from '../../../ui/AppButton';
import { TextType } from '../../../ui/AppText';

interface HeaderTextButtonProps {
  title: string;
  onPress: (() => void) | undefined;
  testID: string;
  icon?: GlyphName;
  tint?: string;
  textStyle?: StyleProp<TextStyle>;
  isDisabled?: boolean;
  isBusy?: boolean;
}

export function HeaderTextButton(props: HeaderTextButtonProps) {
  const {
    title,
    onPress,
    testID,
    icon,
    tint = commonHeaderTintColor,
    isDisabled = false,
    isBusy = false,
  } = props;
  return (
    <AppButton
      buttonNeutral
      title={title}
      onPress={() => onPress?.()}
      disabled={isDisabled || isBusy || !onPress}
      showSpinner={isBusy}
      spinnerColor={tint}
      image={icon}
      fontIcon={Boolean(icon)}
      size={15}
      tintColor={tint}
      imageStyle={styles.glyph}
      textType={TextType.SEMIBOLD}
      textStyle={[{ color: tint }, props.textStyle]}
      containerStyle={[CommonStyles.hideShadow, styles.box]}
      testID={testID}
    />
  );
}

const styles = AppStyleSheet.create({
  glyph: { marginHorizontal: 4 },
  box: { height: 44, paddingHorizontal: 12, backgroundColor: 'transparent' },
});
