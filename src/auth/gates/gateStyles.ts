import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';

const { Theme } = CurrentTheme;

/** Styles of the steps around the login form, such as one-time codes and terms. */
export const gateStyles = AppStyleSheet.create({
  form: {
    flexGrow: 1,
    justifyContent: 'center',
    gap: 20,
    padding: 24,
    width: '100%',
    maxWidth: 440,
    alignSelf: 'center',
  },
  centered: { textAlign: 'center' },
  picture: { alignItems: 'center' },
  button: { height: 50, borderRadius: 10 },
  underlined: { borderBottomWidth: 2, borderBottomColor: Theme.PRIMARYCOLOR },
  // The line below the field already shows the focus; browsers would draw an outline as well.
  input: { height: 52, color: Theme.TEXTCOLOR, ...({ outlineStyle: 'none' } as object) },
  box: {
    color: Theme.TEXTCOLOR,
    backgroundColor: Theme.WHITE,
    borderWidth: 1.5,
    borderColor: Theme.GREY12,
    borderRadius: 10,
  },
});
