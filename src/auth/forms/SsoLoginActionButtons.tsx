import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { AppButton } from '../../ui/AppButton';
import { TextType } from '../../ui/AppText';
import type { SignOnProvider } from '../types';

interface SsoLoginActionButtonsProps {
  providers: SignOnProvider[];
  onPressSsoLogin: (url: string) => void;
}

/** A button for each company account that an organisation accepts. */
export const SsoLoginActionButtons = ({ providers, onPressSsoLogin }: SsoLoginActionButtonsProps) => (
  <View style={styles.column}>
    {providers.map(({ buttonText, url }) => (
      <AppButton
        key={url}
        buttonNeutral
        textType={TextType.MBOLD}
        title={buttonText}
        onPress={() => onPressSsoLogin(url)}
        containerStyle={styles.button}
        testID="sso-provider"
      />
    ))}
  </View>
);

const styles = AppStyleSheet.create({
  column: { width: '100%', gap: 16 },
  button: { height: 50, borderRadius: 10 },
});
