import { useEffect, useState } from 'react';
import { SafeAreaView } from 'react-native-safe-area-context';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { showFailure } from '../../core/showFailure';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CommonStyles } from '../../core/theme/CommonStyles';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { useSecureWindow } from '../../shell/useSecureWindow';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { FeatureType, PageName, useAutomationIdGenerator } from '../../ui/automation';
import { LoadingMask } from '../../ui/LoadingMask';
import { ScrollView } from '../../ui/lists/ScrollView';
import { BarStyle, StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { afterTerms } from '../signInGates';
import { gateStyles } from './gateStyles';
import { formatTemplateText } from './termsText';
import { addUserFields } from './termsUserFields';

/** The organisation's terms, filled with the person's own data. People have to accept them to continue. */
export function TermsAndConditionsView({ navigation }: ScreenProps) {
  useSecureWindow(RouteNames.TERMS_AND_CONDITIONS);
  const generateAutomationId = useAutomationIdGenerator(FeatureType.LOGIN, PageName.TERMS_AND_CONDITIONS);
  const [isLoading, setLoading] = useState(true);
  const [isLeaving, setLeaving] = useState(false);
  const [user] = useState(AppHelper.getAppUser);
  const settings = ApplicationSettingsHelper;

  useEffect(() => {
    let isShown = true;
    addUserFields(user)
      .catch(() => isShown && showFailure(CurrentLanguage.Language.drawer.failedFetchingAllUDFs))
      .finally(() => isShown && setLoading(false));
    return () => {
      isShown = false;
    };
  }, [user]);

  const accept = () => {
    setLeaving(true);
    void StorageHelper.setItem(
      StorageHelper.keys.keyTermsAndConditions + user.userId,
      AppHelper.termsAndConditionsOpenState,
    );
    void afterTerms(user, navigation);
  };

  if (isLoading) return <LoadingMask />;
  return (
    <SafeAreaView style={[CommonStyles.flex, CommonStyles.bgColor]}>
      <StatusBarConfiguration translucent barStyle={BarStyle.DARK} />
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.terms}>
        <AppText type={TextType.XLBOLD} accessibilityRole="header" style={gateStyles.centered}>
          {settings.getTermsAndConditionsTitle}
        </AppText>
        <AppText type={TextType.MNORMAL} style={gateStyles.centered}>
          {formatTemplateText(settings.getTermsAndConditions, user).map(({ text, isBold }, index) => (
            <AppText key={index} type={isBold ? TextType.MSEMIBOLD : TextType.MNORMAL} trimSpaces={false}>
              {text}
            </AppText>
          ))}
        </AppText>
      </ScrollView>
      <AppButton
        buttonNeutral
        title={settings.getTermsAndConditionsButtonText}
        textType={TextType.BOLD}
        onPress={accept}
        disabled={isLeaving}
        uniqueId="1706005873506"
        generateAutomationId={generateAutomationId}
        touchableStyle={styles.accept}
        containerStyle={gateStyles.button}
      />
    </SafeAreaView>
  );
}

const styles = AppStyleSheet.create({
  terms: {
    flexGrow: 1,
    justifyContent: 'center',
    gap: 24,
    padding: 24,
    maxWidth: 640,
    alignSelf: 'center',
  },
  accept: { margin: 24, alignSelf: 'center', width: '86%', maxWidth: 392 },
});
