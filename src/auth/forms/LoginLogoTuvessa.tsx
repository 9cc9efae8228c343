import { useWindowDimensions, View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { AnimatedView } from '../../ui/AnimatedView';
import { SVGView } from '../../ui/pictures/SVGView';
import { Circle, Defs, Path, Pattern, Rect, Svg } from '../../ui/svg';
import { useSideBySide } from '../sideBySide';

const HEIGHT = 219;

const Ground = ({ width }: { width: number }) => (
  <Svg width={width} height={HEIGHT} style={styles.ground}>
    <Defs>
      <Pattern id="tuvessaDots" width={28} height={28} patternUnits="userSpaceOnUse">
        <Circle cx={4} cy={4} r={2} fill="#4285F6" opacity={0.18} />
        <Path d="M16 18h6M19 15v6" stroke="#4285F6" strokeWidth={1.5} opacity={0.14} />
      </Pattern>
    </Defs>
    <Rect width={width} height={HEIGHT} fill="url(#tuvessaDots)" />
  </Svg>
);

/** The banner of the Tuvessa edition, with an animated pug. */
export function LoginLogoTuvessa() {
  const windowWidth = useWindowDimensions().width;
  const width = useSideBySide() ? windowWidth / 2 : windowWidth;
  return (
    <View style={[styles.banner, { width }]}>
      <Ground width={width} />
      <AnimatedView animation="pulse" duration={4000} easing="ease-in-out" iterationCount="infinite">
        <SVGView source={SvgAssets.pugVIEW} width={254} height={254} />
      </AnimatedView>
    </View>
  );
}

const styles = AppStyleSheet.create({
  banner: {
    height: HEIGHT,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    backgroundColor: '#EEF7FF',
    pointerEvents: 'none',
  },
  ground: { position: 'absolute', top: 0, start: 0 },
});
