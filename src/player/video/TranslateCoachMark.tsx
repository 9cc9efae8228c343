import { StyleSheet, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { ColorHelper } from '../../core/theme/ColorHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import { useInsets } from '../../ui/useInsets';
import { useSidePadding } from '../../ui/useSidePadding';
import { HEADER_HEIGHT } from '../frame/ActivityHeader';

/** The distance from the end of the header to the middle of the globe icon. */
const TO_GLOBE = { alone: 24, besideOptions: 64 };
const TIP = 8;

/** A hint that points at the globe icon in the header. */
export function TranslateCoachMark({ isBesideOptions }: { isBesideOptions: boolean }) {
  const { top } = useInsets();
  const end = (isBesideOptions ? TO_GLOBE.besideOptions : TO_GLOBE.alone) - TIP;
  return (
    <View style={[styles.cover, useSidePadding()]} testID="video-coach-mark">
      <View style={[styles.tip, { marginTop: top + HEADER_HEIGHT + 6, marginEnd: end }]} />
      <View style={styles.bubble}>
        <AppText type={TextType.SEMIBOLD} style={styles.text}>
          {CurrentLanguage.Language.video.translateHint}
        </AppText>
      </View>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  cover: {
    ...StyleSheet.absoluteFill,
    alignItems: 'flex-end',
    backgroundColor: ColorHelper(Theme.BLACK).alpha(0.5).css(),
    pointerEvents: 'none',
  },
  tip: {
    width: 0,
    height: 0,
    borderLeftWidth: TIP,
    borderRightWidth: TIP,
    borderBottomWidth: TIP,
    borderLeftColor: 'transparent',
    borderRightColor: 'transparent',
    borderBottomColor: Theme.WHITE,
  },
  bubble: { marginEnd: 12, padding: 14, borderRadius: 10, backgroundColor: Theme.WHITE },
  text: { color: Theme.TEXTCOLOR },
});
