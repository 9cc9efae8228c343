import { Image, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import { AppText, TextType } from '../../../ui/AppText';
import { SVGView } from '../../../ui/pictures/SVGView';
import { FOOTER } from './useLadder';

export const SLOTS = 3;
export const SLOT_WIDTH = 72;

interface LifelineRocketsProps {
  lifeLinesAvailable: number;
  /** Distance of the flying rocket from its own slot. */
  flightX: SharedValue<number>;
  flightY: SharedValue<number>;
  bottom: number;
  isInActive: boolean;
}

/** A rocket for each try that is left. The first of them flies. */
export function LifelineRockets(props: LifelineRocketsProps) {
  const { lifeLinesAvailable, flightX, flightY, bottom } = props;
  const flight = useAnimatedStyle(
    () => ({ transform: [{ translateX: flightX.get() }, { translateY: flightY.get() }] }),
    [flightX, flightY],
  );
  const flying = SLOTS - lifeLinesAvailable;
  return (
    <View style={[styles.footer, { height: FOOTER + bottom }, props.isInActive && styles.inactive]}>
      <View style={styles.tries}>
        <View style={styles.badge}>
          <AppText type={TextType.SSEMIBOLD} style={styles.text}>
            {lifeLinesAvailable}
          </AppText>
        </View>
        <AppText type={TextType.SNORMAL} style={styles.text}>
          {CurrentLanguage.Language.mySkills.adaptiveAssessment.triesLeft}
        </AppText>
      </View>
      <View style={styles.slots}>
        {Array.from({ length: SLOTS }, (_, slot) => (
          <View key={slot} style={styles.slot}>
            <SVGView source={SvgAssets.rocketOutlineSvg} width={32} height={54} stroke={Theme.WHITE} />
            {slot > flying && <Image source={ImageAssets.unskilledIcon} style={styles.rocket} />}
            {slot === flying && (
              <Animated.Image source={ImageAssets.unskilledIcon} style={[styles.rocket, flight]} />
            )}
          </View>
        ))}
      </View>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  footer: { alignItems: 'center', backgroundColor: '#344b80' },
  inactive: { borderBottomEndRadius: 30 },
  tries: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 20 },
  badge: {
    width: 24,
    height: 24,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#5D38DF',
  },
  text: { color: Theme.WHITE },
  slots: { position: 'absolute', top: 74, flexDirection: 'row' },
  slot: { width: SLOT_WIDTH, height: 56, alignItems: 'center' },
  rocket: { position: 'absolute', top: 0, start: 20, width: 32, height: 56 },
});
