import { useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CommonStyles } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { SvgAssets } from '../../core/theme/SvgAssets';
import type { ScreenProps } from '../../shell/registry';
import { AppButton, ButtonTypes } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { BottomBar } from '../../ui/BottomBar';
import { readingColumn } from '../../ui/columns';
import { ScrollView } from '../../ui/lists/ScrollView';
import { AppImage } from '../../ui/pictures/AppImage';
import { SVGView } from '../../ui/pictures/SVGView';
import { BarStyle, StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { useSidePadding } from '../../ui/useSidePadding';
import { openCertificate } from '../openCertificate';

/** Offers the certificate for a module that the learner has just completed. */
export function ModuleCertificateView({ navigation, route }: ScreenProps<'MODULE_CERTIFICATE_VIEW'>) {
  const [showSpinner, setShowSpinner] = useState(false);
  const { top, bottom } = useSafeAreaInsets();
  const sidePadding = useSidePadding();
  const { common, module } = CurrentLanguage.Language;
  const { PRIMARYCOLOR, WHITE } = CurrentTheme.Theme;
  const goBack = () => navigation.goBack();

  const downloadCertificate = async () => {
    setShowSpinner(true);
    await openCertificate(route.params!.moduleData.moduleId);
    setShowSpinner(false);
  };

  return (
    <View style={[styles.page, { paddingTop: top + 10, paddingBottom: bottom }, sidePadding]}>
      <StatusBarConfiguration androidBgColor={PRIMARYCOLOR} barStyle={BarStyle.LIGHT} />
      <AppImage
        fontIcon
        source={ImageAssets.cancelSVG}
        size={20}
        tintColor={WHITE}
        onPress={goBack}
        containerStyle={[CommonStyles.topBarButtonContainer, styles.close]}
        accessibilityLabel={common.closeText}
        testID="certificate-close"
      />
      <ScrollView contentContainerStyle={styles.content}>
        <SVGView source={SvgAssets.moduleCompletionVIEW} width={169} height={209} />
        <AppText type={TextType.LNORMAL} style={styles.message}>
          {fillTerms(module.downloadCertificateMessage)}
        </AppText>
        <AppButton
          buttonNeutral
          title={module.downloadCertificateText}
          showSpinner={showSpinner}
          spinnerColor={PRIMARYCOLOR}
          disabled={showSpinner}
          onPress={downloadCertificate}
          containerStyle={styles.download}
          textStyle={styles.downloadText}
          testID="certificate-download"
        />
      </ScrollView>
      <BottomBar isBare style={readingColumn}>
        <AppButton
          buttonNeutral
          type={ButtonTypes.SUCCESS}
          title={module.goBack}
          onPress={goBack}
          containerStyle={styles.back}
          testID="certificate-back"
        />
      </BottomBar>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: Theme.PRIMARYCOLOR },
  close: { alignSelf: 'flex-end', marginEnd: 6 },
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 24, padding: 24 },
  message: { maxWidth: 420, textAlign: 'center', color: Theme.WHITE },
  download: { backgroundColor: Theme.WHITE },
  downloadText: { color: Theme.PRIMARYCOLOR },
  back: { height: 47, borderRadius: 0 },
});
