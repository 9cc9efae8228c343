import { LinearGradient } from 'expo-linear-gradient';
import { View } from 'react-native';
import { AppHelper } from '../../../core/AppHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { ColorHelper } from '../../../core/theme/ColorHelper';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { loadable } from '../../../shell/loadable';
import { AppText, TextType } from '../../../ui/AppText';
import { CachedImage } from '../../../ui/pictures/CachedImage';
import { Touchable } from '../../../ui/Touchable';
import { type Banner, MaxHeightOfBanner } from '../../dashboard/getBanners';

export function getBannerText({ localeSettings, mobileText, text }: Banner): string {
  const own = localeSettings?.[CurrentLanguage.languageKey];
  return (own ? own.mobileText : mobileText || text) ?? '';
}

// Loaded on demand: few banners have rich text, and the HTML view is large.
const HtmlView = loadable(async () => (await import('../../../ui/HtmlView')).HtmlView, { isQuiet: true });

const Caption = ({ text }: { text: string }) =>
  AppHelper.isRichText(text) ? (
    <HtmlView html={text} textStyle={{ color: CurrentTheme.Theme.WHITE }} style={styles.richText} />
  ) : (
    <AppText type={TextType.MEDIUM} numberOfLines={2} style={styles.text}>
      {text}
    </AppText>
  );

/** A picture with its text over a shade; pressable when it leads somewhere. */
export function BannerPage({ banner, onPress }: { banner: Banner; onPress: () => void }) {
  const text = getBannerText(banner);
  const shade = ColorHelper(CurrentTheme.Theme.DEFAULT);
  const clear = shade.alpha(0).css();
  return (
    <Touchable
      onPress={onPress}
      disabled={Object.keys(banner.actionConfig ?? {}).length === 0}
      rippleInForeground
      accessibilityLabel={text ? undefined : banner.title}
      style={styles.page}
    >
      <CachedImage
        source={{ uri: banner.mobileImageUrl || banner.imageUrl }}
        resizeMode="cover"
        style={styles.picture}
      />
      {text !== '' && (
        <>
          <LinearGradient colors={[clear, clear, shade.css()]} locations={[0, 0.5, 1]} style={styles.shade} />
          <View style={styles.caption}>
            <Caption text={text} />
          </View>
        </>
      )}
    </Touchable>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { width: '100%', height: MaxHeightOfBanner, backgroundColor: Theme.PLACEHOLDER_BACKGROUND },
  picture: { width: '100%', height: '100%' },
  shade: { position: 'absolute', top: 0, bottom: 0, left: 0, right: 0 },
  caption: { position: 'absolute', bottom: 10, start: 20, end: 20 },
  text: { textAlign: 'center', color: Theme.WHITE },
  richText: { alignSelf: 'flex-end' },
});
