import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import { Touchable, type TouchableProps } from '../../ui/Touchable';

interface LoginLinkProps extends Pick<TouchableProps, 'testID' | 'uniqueId' | 'generateAutomationId'> {
  title: string;
  onPress: () => void;
  color?: string;
  type?: TextType;
  isUnderlined?: boolean;
}

/** A text link in a sign-in form. */
export const LoginLink = ({
  title,
  onPress,
  color = CurrentTheme.Theme.PRIMARYCOLOR,
  type = TextType.SEMIBOLD,
  isUnderlined = false,
  ...rest
}: LoginLinkProps) => (
  <Touchable touchableNeutral onPress={onPress} accessibilityLabel={title} style={styles.area} {...rest}>
    <AppText type={type} style={[styles.text, { color }, isUnderlined && styles.underlined]}>
      {title}
    </AppText>
  </Touchable>
);

const styles = AppStyleSheet.create({
  area: { alignSelf: 'center', minHeight: 44, justifyContent: 'center', paddingHorizontal: 12 },
  text: { textAlign: 'center' },
  underlined: { textDecorationLine: 'underline' },
});
