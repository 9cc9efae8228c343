import { Circle, Defs, G, LinearGradient, Path, Stop } from '../svg';
import { type DrawnIconProps, FixedSurface } from './IconSurface';

// Pieces of confetti, one path for each colour. The dots are lines without length that have round ends.
const LEFT = [
  'M10 14h.01M44 40l3 3M8 96h.01M38 138h.01',
  'M30 8h.01M50 70h.01M14 58l4-2M26 112h.01',
  'M20 30l5 4M42 92l-4 4M12 130l4 3',
  'M46 20h.01M6 74l3 4M32 62h.01M48 118h.01',
  'M34 46h.01M22 82h.01M40 104l4 1M24 142h.01',
];
const RIGHT = [
  'M46 12h.01M12 40l-3 3M48 94h.01M18 136h.01M28 60h.01',
  'M26 10l4 3M42 58l-4-2M10 108h.01M44 128l-4 3',
  'M10 22h.01M50 72l-3 4M20 80h.01M30 114l4 2',
  'M36 32l-5 4M14 94l4 4M36 144h.01',
];

interface ConfettiProps {
  icon: DrawnIconProps;
  pieces: string[];
  colors: string[];
}

const Confetti = ({ icon, pieces, colors }: ConfettiProps) => (
  <FixedSurface size={[56, 149]} {...icon}>
    <G opacity={0.7} strokeWidth={4.5} strokeLinecap="round">
      {colors.map((color, index) => (
        <Path key={pieces[index]} d={pieces[index]} stroke={color} />
      ))}
    </G>
  </FixedSurface>
);

export const ScoreCardLeftElementDarkSvg = (props: DrawnIconProps) => (
  <Confetti icon={props} pieces={LEFT} colors={['#F1F1F2', '#E6E6E7', '#8D47FA', '#A360FA', '#BBBCBF']} />
);
export const ScoreCardLeftElementLightSvg = (props: DrawnIconProps) => (
  <Confetti icon={props} pieces={LEFT} colors={['#C4C4C4', '#BDBDBD', '#B8D825', '#3AD87E', '#A0A0A0']} />
);
export const ScoreCardFailLeftElementSvg = (props: DrawnIconProps) => (
  <Confetti icon={props} pieces={LEFT} colors={['#F1F1F2', '#E6E6E7', '#E3362A', '#E22D29', '#BBBCBF']} />
);
export const ScoreCardRightElementLightSvg = (props: DrawnIconProps) => (
  <Confetti icon={props} pieces={RIGHT} colors={['#A8A9AD', '#C1D820', '#3CD87C']} />
);
export const ScoreCardRightElementDarkSvg = (props: DrawnIconProps) => (
  <Confetti icon={props} pieces={RIGHT} colors={['#BBBCBF', '#A25EFA', '#6E37F4', '#A25FFA']} />
);
export const ScoreCardFailRightElementSvg = (props: DrawnIconProps) => (
  <Confetti icon={props} pieces={RIGHT} colors={['#BBBCBF', '#F0823C', '#E23029', '#F1843C']} />
);

interface GradientProps {
  icon: DrawnIconProps;
  id: string;
  colors: readonly [from: string, to: string];
  /** Runs from the top right to the bottom left instead of from left to right. */
  slanted?: boolean;
}

const Gradient = ({ id, colors: [from, to], slanted = false }: Omit<GradientProps, 'icon'>) => (
  <Defs>
    <LinearGradient id={id} x1={slanted ? 1 : 0} y1={0} x2={slanted ? 0 : 1} y2={slanted ? 1 : 0}>
      <Stop offset={0} stopColor={from} />
      <Stop offset={1} stopColor={to} />
    </LinearGradient>
  </Defs>
);

const ScoreDisc = ({ icon, ...gradient }: GradientProps) => (
  <FixedSurface size={[150, 150]} {...icon}>
    <Gradient {...gradient} />
    <Circle cx={75} cy={75} r={75} fill={`url(#${gradient.id})`} />
  </FixedSurface>
);

const ScoreRing = ({ icon, ...gradient }: GradientProps) => (
  <FixedSurface size={[166, 166]} {...icon}>
    <Gradient {...gradient} />
    <Circle cx={83} cy={83} r={81} stroke={`url(#${gradient.id})`} strokeWidth={4} />
  </FixedSurface>
);

export const ScoreCardCircleLightSvg = (props: DrawnIconProps) => (
  <ScoreDisc icon={props} id="scoreDiscLight" colors={['#02AAB0', '#00CDAC']} />
);
export const ScoreCardCircleDarkSvg = (props: DrawnIconProps) => (
  <ScoreDisc icon={props} id="scoreDiscDark" colors={['#9646F2', '#5F1EE1']} slanted />
);
export const ScoreCardFailCircleSvg = (props: DrawnIconProps) => (
  <ScoreDisc icon={props} id="scoreDiscFail" colors={['#EF7B3A', '#E63535']} slanted />
);
export const ScoreCardCircleBorderLightSvg = (props: DrawnIconProps) => (
  <ScoreRing icon={props} id="scoreRingLight" colors={['#23DD86', '#9FD723']} />
);
export const ScoreCardCircleBorderDarkSvg = (props: DrawnIconProps) => (
  <ScoreRing icon={props} id="scoreRingDark" colors={['#5815F3', '#E453F5']} />
);
export const ScoreCardFailCircleBorderSvg = (props: DrawnIconProps) => (
  <ScoreRing icon={props} id="scoreRingFail" colors={['#F0813B', '#E83E30']} />
);

export const ScoreCardTickSvg = (props: DrawnIconProps) => (
  <FixedSurface size={[84, 53]} {...props}>
    <Path d="M7 26 30 46 77 7" stroke="white" strokeWidth={12} strokeLinecap="round" strokeLinejoin="round" />
  </FixedSurface>
);
