import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppButton, type AppButtonProps } from '../AppButton';

interface BoxButtonProps
  extends Pick<
    AppButtonProps,
    'title' | 'subject' | 'onPress' | 'disabled' | 'showSpinner' | 'touchableStyle' | 'testID'
  > {
  /** `filled` for the main action of a dialog, `outlined` for the other one, `grey` to leave a form. */
  look?: 'filled' | 'outlined' | 'grey';
}

/** A button at the bottom of a box. Several share its row. */
export function BoxButton({ look = 'filled', disabled, ...button }: BoxButtonProps) {
  const { GREY4, GREY7, PRIMARYCOLOR, TEXTCOLORTWO, TRANSPARENT, WHITE } = CurrentTheme.Theme;
  const looks = {
    filled: { border: PRIMARYCOLOR, ground: PRIMARYCOLOR, text: WHITE },
    outlined: { border: PRIMARYCOLOR, ground: TRANSPARENT, text: PRIMARYCOLOR },
    grey: { border: GREY4, ground: TRANSPARENT, text: TEXTCOLORTWO },
  };
  const disabledLook = look === 'filled' ? { border: GREY7, ground: GREY7, text: WHITE } : looks.grey;
  const { border, ground, text } = disabled ? disabledLook : looks[look];
  return (
    <AppButton
      buttonNeutral
      disabled={disabled}
      touchableStyle={styles.area}
      containerStyle={[styles.button, { borderColor: border, backgroundColor: ground }]}
      textStyle={{ color: text }}
      spinnerColor={text}
      {...button}
    />
  );
}

/** The style of a row of `BoxButton`s. Buttons that do not fit go into the next line. */
export const boxButtonRow = { flexDirection: 'row', flexWrap: 'wrap', gap: 8 } as const;

const styles = AppStyleSheet.create({
  area: { flexGrow: 1, flexBasis: 88 },
  button: { flexGrow: 1, paddingHorizontal: 6, borderWidth: 1, elevation: 0, shadowOpacity: 0 },
});
