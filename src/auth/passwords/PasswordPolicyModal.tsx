import { LinearGradient } from 'expo-linear-gradient';
import { ScrollView, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppText, TextType } from '../../ui/AppText';
import { AppModalBox } from '../../ui/dialogs/AppModalBox';
import { AppImage } from '../../ui/pictures/AppImage';

interface PasswordPolicyModalProps {
  showModal: boolean;
  onCloseModal: () => void;
  passwordComplexityRules: string[];
}

/** The organisation's rules for a password. */
export function PasswordPolicyModal(props: PasswordPolicyModalProps) {
  const { showModal, onCloseModal, passwordComplexityRules } = props;
  const { APP_GRADIENT, BLACK, WHITE } = CurrentTheme.Theme;
  return (
    <AppModalBox
      isOpen={showModal}
      position="center"
      swipeToClose={false}
      backdropPressToClose={false}
      backButtonClose
      backdropColor={BLACK}
      backdropOpacity={0.5}
      onClosed={onCloseModal}
      style={styles.card}
    >
      <LinearGradient colors={APP_GRADIENT} start={{ x: 0, y: 1 }} end={{ x: 1, y: 0 }} style={styles.header}>
        <AppText type={TextType.MBOLD} numberOfLines={1} accessibilityRole="header" style={styles.title}>
          {CurrentLanguage.Language.login.passwordPolicy}
        </AppText>
        <AppImage
          fontIcon
          source={ImageAssets.cancelSVG}
          size={16}
          tintColor={WHITE}
          onPress={onCloseModal}
          containerStyle={styles.close}
          testID="password-policy-close"
        />
      </LinearGradient>
      <ScrollView style={styles.list} contentContainerStyle={styles.rules}>
        {passwordComplexityRules.map((rule, index) => (
          <View key={index} style={styles.rule}>
            <AppText numberOfLines={1} style={styles.number}>{`${index + 1}.`}</AppText>
            <AppText numberOfLines={2} style={styles.text}>
              {rule}
            </AppText>
          </View>
        ))}
      </ScrollView>
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: {
    width: '90%',
    maxWidth: 440,
    maxHeight: '80%',
    overflow: 'hidden',
    borderRadius: 4,
    backgroundColor: Theme.BACKGROUNDCOLOR,
  },
  header: { flexDirection: 'row', alignItems: 'center', minHeight: 41, paddingStart: 12 },
  title: { flex: 1, color: Theme.WHITE },
  close: { width: 41, height: 41, alignItems: 'center', justifyContent: 'center' },
  list: { flexGrow: 0 },
  rules: { gap: 13, paddingHorizontal: 12, paddingTop: 13, paddingBottom: 16 },
  rule: { flexDirection: 'row', gap: 4 },
  number: { minWidth: 15 },
  text: { flex: 1 },
});
