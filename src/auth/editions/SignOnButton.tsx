import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppButton, type AppButtonProps } from '../../ui/AppButton';
import { TextType } from '../../ui/AppText';

interface SignOnButtonProps {
  title: string;
  onPress: () => void;
  ground?: string;
  color?: string;
  type?: TextType;
  isUppercase?: boolean;
  numberOfLines?: number;
  /** Shown before the title, in its own colours. */
  image?: AppButtonProps['image'];
  testID?: string;
}

/** A button for a sign-on outside the form. It stays enabled while a sign-in runs. */
export const SignOnButton = ({
  ground = CurrentTheme.Theme.PRIMARYCOLOR,
  color = CurrentTheme.Theme.WHITE,
  isUppercase,
  type = TextType.BOLD,
  ...props
}: SignOnButtonProps) => (
  <AppButton
    buttonNeutral
    touchableNeutral
    testID="sign-on"
    {...props}
    textType={type}
    textUppercase={isUppercase}
    textStyle={{ color }}
    imageStyle={styles.image}
    containerStyle={[styles.button, { backgroundColor: ground }]}
    touchableStyle={styles.area}
  />
);

const styles = AppStyleSheet.create({
  area: { width: '100%' },
  image: { width: 20, height: 20, tintColor: undefined },
  button: { minHeight: 50, height: 'auto', borderRadius: 10 },
});
