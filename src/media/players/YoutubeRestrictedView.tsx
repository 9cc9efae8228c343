import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { AppText, TextType } from '../../ui/AppText';
import { AppSVG } from '../../ui/pictures/AppSVG';

/** Shows that YouTube can't be reached from here. */
export function YoutubeRestrictedView() {
  const { video } = CurrentLanguage.Language;
  return (
    <View style={styles.notice}>
      <AppSVG source={SvgAssets.youtubeUnavailable} width={130} height={140} />
      <AppText type={TextType.BOLD}>{video.videoPlayBackUnAvailable}</AppText>
      <AppText type={TextType.SSEMIBOLD} style={styles.text}>
        {video.videoPlayBackUnAvailableInfo}
      </AppText>
    </View>
  );
}

const styles = AppStyleSheet.create({
  notice: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  text: { width: '80%', lineHeight: 14, textAlign: 'center' },
});
