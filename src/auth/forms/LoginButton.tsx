import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { AnimatedView } from '../../ui/AnimatedView';
import { AppButton, type AppButtonProps, ButtonTypes } from '../../ui/AppButton';
import { TextType } from '../../ui/AppText';

export interface LoginButtonProps extends Omit<AppButtonProps, 'title' | 'onPress'> {
  title?: string;
  isSigningIn: boolean;
  /** Doesn't pulse. */
  isStill?: boolean;
  onPress: () => void;
}

/** The button that signs in. It pulses while the sign-in runs. */
export function LoginButton({ isSigningIn, isStill, title, containerStyle, ...props }: LoginButtonProps) {
  const { loginButton, loginButtonInProgress } = CurrentLanguage.Language.loginView;
  return (
    <AnimatedView
      animation={isSigningIn && !isStill ? 'pulse' : undefined}
      duration={1000}
      easing="ease-in-out"
      iterationCount="infinite"
      style={styles.area}
    >
      <AppButton
        buttonNeutral
        type={ButtonTypes.SUCCESS}
        textType={TextType.MBOLD}
        testID="login-button"
        {...props}
        title={isSigningIn ? loginButtonInProgress : (title ?? loginButton)}
        aria-busy={isSigningIn}
        containerStyle={[styles.button, containerStyle]}
      />
    </AnimatedView>
  );
}

const styles = AppStyleSheet.create({
  area: { marginTop: 8 },
  button: { height: 50, borderRadius: 10 },
});
