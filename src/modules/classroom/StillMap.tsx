import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { Circle, Path, Rect, Svg } from '../../ui/svg';

const STREETS = 'M-10 118 L150 96 L232 104 L410 70 M62 -10 L84 170 M232 -10 L214 170 M318 -10 L344 170';
const LANES =
  'M-10 44 L74 38 M78 66 L226 58 M150 96 L158 170 M128 -10 L134 62 M228 40 L410 22 M274 -10 L288 94 M220 138 L410 118';
const RIVER = 'M-10 8 C60 30 96 4 160 20 S280 8 410 -14 L410 -40 L-10 -40Z';

/** A drawing instead of a real map, so that no map service learns where people meet. */
export function StillMap() {
  const { BORDER3, GREY17, PROGRESS_LIGHT_GREEN, WHITE, INFO } = CurrentTheme.Theme;
  return (
    <Svg width="100%" height="100%" viewBox="0 0 400 150" preserveAspectRatio="xMidYMid slice">
      <Rect width={400} height={150} fill={GREY17 || BORDER3} />
      <Path d="M92 108 L206 112 L200 160 L96 160Z" fill={PROGRESS_LIGHT_GREEN} />
      <Circle cx={368} cy={52} r={24} fill={PROGRESS_LIGHT_GREEN} />
      <Path d={RIVER} fill={INFO} opacity={0.22} />
      <Path d={LANES} stroke={WHITE} strokeWidth={4} fill="none" />
      <Path d={STREETS} stroke={WHITE} strokeWidth={9} fill="none" strokeLinejoin="round" />
    </Svg>
  );
}
