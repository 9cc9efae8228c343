import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { AppButton } from '../../../ui/AppButton';
import { AppText, TextType } from '../../../ui/AppText';
import { IndicatorSize, LoadingMask } from '../../../ui/LoadingMask';
import { AppImage } from '../../../ui/pictures/AppImage';
import { Touchable } from '../../../ui/Touchable';

export function SurveyPanel({ onPress }: { onPress: () => void }) {
  const { module } = CurrentLanguage.Language;
  return (
    <View style={[styles.panel, styles.survey]}>
      <AppImage
        fontIcon
        renderOnlyIcon
        source={ImageAssets.survey}
        size={22}
        tintColor={CurrentTheme.Theme.PRIMARYCOLOR}
      />
      <AppText type={TextType.SMEDIUM} style={styles.text}>
        {fillTerms(module.postSurveyAvailableText)}
      </AppText>
      <AppButton
        buttonNeutral
        textType={TextType.SSEMIBOLD}
        title={fillTerms(module.takeSurveyText)}
        onPress={onPress}
        containerStyle={styles.button}
      />
    </View>
  );
}

export function CertificateBanner({ isBusy, onPress }: { isBusy: boolean; onPress: () => void }) {
  const { WHITE } = CurrentTheme.Theme;
  const text = fillTerms(CurrentLanguage.Language.module.certificateAvailableText);
  return (
    <Touchable
      disabled={isBusy}
      onPress={onPress}
      accessibilityLabel={text}
      aria-busy={isBusy}
      testID="classroom-certificate"
      style={[styles.panel, styles.certificate]}
    >
      <AppImage fontIcon renderOnlyIcon source={ImageAssets.certificate} size={22} tintColor={WHITE} />
      {isBusy ? (
        <LoadingMask size={IndicatorSize.SMALL} color={WHITE} style={styles.busy} />
      ) : (
        <AppText type={TextType.SSEMIBOLD} numberOfLines={2} style={[styles.text, { color: WHITE }]}>
          {text}
        </AppText>
      )}
    </Touchable>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  panel: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 56,
    paddingVertical: 10,
    paddingHorizontal: 16,
  },
  survey: { backgroundColor: Theme.WHITE, borderBottomWidth: 1, borderColor: Theme.BORDER2 },
  certificate: { backgroundColor: Theme.SUCCESS },
  text: { flex: 1, color: Theme.TEXTCOLOR },
  button: { height: 36, paddingVertical: 0, paddingHorizontal: 14, elevation: 0, shadowOpacity: 0 },
  busy: { flex: 1, backgroundColor: Theme.TRANSPARENT },
});
