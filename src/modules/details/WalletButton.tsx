import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppButton, type AppButtonProps } from '../../ui/AppButton';

interface WalletButtonProps extends Pick<AppButtonProps, 'title' | 'onPress' | 'disabled'> {
  look: 'filled' | 'outlined' | 'grey';
}

/** One of the buttons that share the foot of a wallet dialog. */
export function WalletButton({ look, disabled, ...button }: WalletButtonProps) {
  const { GREY4, PRIMARYCOLOR, TEXTCOLORTWO, TRANSPARENT, WHITE } = CurrentTheme.Theme;
  const looks = {
    filled: { border: PRIMARYCOLOR, ground: PRIMARYCOLOR, text: WHITE },
    outlined: { border: PRIMARYCOLOR, ground: TRANSPARENT, text: PRIMARYCOLOR },
    grey: { border: GREY4, ground: TRANSPARENT, text: TEXTCOLORTWO },
  };
  const { border, ground, text } = looks[disabled ? 'grey' : look];
  return (
    <AppButton
      buttonNeutral
      disabled={disabled}
      touchableStyle={styles.area}
      containerStyle={[styles.button, { borderColor: border, backgroundColor: ground }]}
      textStyle={{ color: text }}
      {...button}
    />
  );
}

const styles = AppStyleSheet.create({
  area: { flex: 1 },
  button: { paddingHorizontal: 6, borderWidth: 1, elevation: 0, shadowOpacity: 0 },
});
