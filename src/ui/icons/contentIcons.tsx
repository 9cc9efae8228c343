import { Circle, Path, Rect } from '../svg';
import { type DrawnIconProps, ScaledSurface, sparkle } from './IconSurface';

const GREY = '#4D4D4D';
const line = { stroke: GREY, strokeWidth: 1.2, strokeLinecap: 'round', strokeLinejoin: 'round' } as const;

export const SkillsStartSvg = (props: DrawnIconProps) => (
  <ScaledSurface size={[115, 120]} {...props}>
    <Rect x={4} y={12} width={82} height={104} rx={9} fill="#EFA541" />
    <Rect x={12} y={22} width={66} height={86} rx={3} fill="white" />
    <Path d="M31 14a4 4 0 0 1 4-4h3a7.5 7.5 0 0 1 14 0h3a4 4 0 0 1 4 4v10H31z" fill="#7D7D7D" />
    <Rect x={19} y={36} width={13} height={13} rx={3} fill="#6BCA98" />
    <Rect x={19} y={59} width={13} height={13} rx={3} fill="#6BCA98" />
    <Rect x={19} y={82} width={13} height={13} rx={3} fill="#6BCA98" />
    <Path
      d="m22.5 42.5 2.5 2.5 4-4.5M22.5 65.5l2.5 2.5 4-4.5M22.5 88.5l2.5 2.5 4-4.5"
      stroke="white"
      strokeWidth={2}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
    <Path
      d="M40 39.5h28M40 46h18M40 62.5h28M40 69h18M40 85.5h16M40 92h10"
      stroke="#D8D8D8"
      strokeWidth={3.14576}
      strokeLinecap="round"
    />
    <Path d="m98 44 5.5 3-29 53-5.5-3z" fill="#FFC800" />
    <Path d="m103.5 47 5.5 3-29 53-5.5-3z" fill="#FF9B00" />
    <Path d="M98 44l3.4-6.2a4 4 0 0 1 5.5-1.6l4 2.2a4 4 0 0 1 1.5 5.4L109 50z" fill="#E36A65" />
    <Path d="m69 97 11 6-12 10.5z" fill="#FFC293" />
    <Path d="m68.3 108.5 4 2.2-4.3 3.6z" fill="#383838" />
  </ScaledSurface>
);

export const LockSvg = (props: DrawnIconProps) => (
  <ScaledSurface size={[20, 20]} {...props}>
    <Path
      d="M5.5 8.5h9A1.5 1.5 0 0 1 16 10v6.5a1.5 1.5 0 0 1-1.5 1.5h-9A1.5 1.5 0 0 1 4 16.5V10a1.5 1.5 0 0 1 1.5-1.5zM6.5 8.5V5.5a3.5 3.5 0 0 1 7 0v3M10 12v2.5"
      stroke="white"
      strokeWidth={1.5}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </ScaledSurface>
);

export const UsersSvg = (props: DrawnIconProps) => (
  <ScaledSurface size={[18, 13]} {...props}>
    <Path
      d="M6.5 0a3 3 0 1 0 0 6 3 3 0 0 0 0-6zM0 12.2C0 9.3 2.9 7.3 6.5 7.3s6.5 2 6.5 4.9c0 .4-.4.8-.8.8H.8a.8.8 0 0 1-.8-.8z"
      fill={GREY}
    />
    <Path
      d="M12 .8a2.5 2.5 0 1 1-1 4.8 4.3 4.3 0 0 0 0-4.6c.3-.1.7-.2 1-.2zM14.5 13h2.7c.4 0 .8-.4.8-.8 0-2.6-2.5-4.5-5.6-4.6 1.5 1.1 2.4 2.7 2.4 4.6 0 .3-.1.6-.3.8z"
      fill={GREY}
    />
  </ScaledSurface>
);

export const PlaySvg = (props: DrawnIconProps) => (
  <ScaledSurface size={[18, 18]} {...props}>
    <Circle cx={9} cy={9} r={8} {...line} />
    <Path d="M7.3 5.8 12.5 9l-5.2 3.2z" fill={GREY} />
  </ScaledSurface>
);

export const SelfPacedSvg = (props: DrawnIconProps) => (
  <ScaledSurface size={[18, 18]} {...props}>
    <Circle cx={9} cy={4.8} r={3.9} {...line} />
    <Path d="M5.1 4.8h7.8M9 .9c1.9 2.3 1.9 5.5 0 7.8-1.9-2.3-1.9-5.5 0-7.8z" {...line} />
    <Path
      d="M9 12.3C7.2 11 4.5 10.7 1.5 11v5.2c3-.3 5.7 0 7.5 1.2 1.8-1.2 4.5-1.5 7.5-1.2V11c-3-.3-5.7 0-7.5 1.3zM9 12.3v5.1"
      {...line}
    />
  </ScaledSurface>
);

export const ModulesSvg = (props: DrawnIconProps) => (
  <ScaledSurface size={[18, 13]} box={[18, 18]} {...props}>
    <Path d="m6.8 3.9 8.3 2.2a1.2 1.2 0 0 1 .8 1.5l-2 7.6a1.2 1.2 0 0 1-1.5.8l-6.6-1.8" {...line} />
    <Path
      d="M3.3 2.4h6.4c.7 0 1.2.5 1.2 1.2v9.2c0 .7-.5 1.2-1.2 1.2H3.3c-.7 0-1.2-.5-1.2-1.2V3.6c0-.7.5-1.2 1.2-1.2z"
      {...line}
      transform="rotate(-8 6.5 8.2)"
    />
  </ScaledSurface>
);

export const ClockSvg = (props: DrawnIconProps) => (
  <ScaledSurface size={[16, 16]} {...props}>
    <Circle cx={8} cy={8} r={7} {...line} />
    <Path d="M8 4v4l2.7 1.7" {...line} />
  </ScaledSurface>
);

export const HourGlassSvg = (props: DrawnIconProps) => (
  <ScaledSurface size={[14, 20]} box={[14, 18]} {...props}>
    <Path
      d="M1.5 1h11M1.5 17h11M2.8 1v2.8c0 2.3 4.2 3.2 4.2 5.2s-4.2 2.9-4.2 5.2V17M11.2 1v2.8C11.2 6.1 7 7 7 9s4.2 2.9 4.2 5.2V17"
      {...line}
    />
  </ScaledSurface>
);

export const MicrophoneSvg = (props: DrawnIconProps) => (
  <ScaledSurface size={[20, 20]} {...props}>
    <Path d="M10 1.5a3 3 0 0 1 3 3v5a3 3 0 0 1-6 0v-5a3 3 0 0 1 3-3z" fill={GREY} />
    <Path d="M4.5 9.5a5.5 5.5 0 0 0 11 0M10 15v3M7 18h6" {...line} strokeWidth={1.4} />
  </ScaledSurface>
);

export const TickSvg = (props: DrawnIconProps) => (
  <ScaledSurface size={[16, 14]} {...props}>
    <Path
      d="m2 7.5 4 4 8-9"
      stroke="#3AB876"
      strokeWidth={1.5}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </ScaledSurface>
);

/** A signpost to new skills: a bulb among cards. */
export const ExploreSvg = (props: DrawnIconProps) => (
  <ScaledSurface size={[127, 88]} {...props}>
    <Path d="M12 78h104" stroke="#D8E3E6" strokeWidth={3} strokeLinecap="round" />
    <Rect x={10} y={30} width={34} height={42} rx={5} fill="#DCEBEE" transform="rotate(-10 27 51)" />
    <Rect x={83} y={30} width={34} height={42} rx={5} fill="#DCEBEE" transform="rotate(10 100 51)" />
    <Path
      d="m18 47 16-2.8M20 56l10-1.8M94 44.5l16 2.8M92.5 54l10 1.8"
      stroke="#9DBFC6"
      strokeWidth={3}
      strokeLinecap="round"
    />
    <Circle cx={63.5} cy={38} r={24} fill="#F2B84B" />
    <Path d="M55 58h17v8a5 5 0 0 1-5 5h-7a5 5 0 0 1-5-5z" fill="#52646D" />
    <Path
      d="M57 37l6.5 6 6.5-6M63.5 43v15"
      stroke="white"
      strokeWidth={3}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
    <Path d={sparkle(25, 14, 7) + sparkle(103, 13, 8) + sparkle(114, 25, 4)} fill="#2C6A9B" />
  </ScaledSurface>
);

export const RecommendedTagSvg = (props: DrawnIconProps) => (
  <ScaledSurface size={[20, 20]} {...props}>
    <Path d="M5 1.5h10v17l-5-4-5 4z" fill="#5D38DF" />
    <Path d={sparkle(10, 7.5, 4)} fill="white" />
  </ScaledSurface>
);

export const SkillsRecommendationSvg = (props: DrawnIconProps) => (
  <ScaledSurface size={[20, 20]} {...props}>
    <Path
      d="M7 14c0-2-3-3.3-3-7a6 6 0 0 1 12 0c0 3.7-3 5-3 7zM7.5 16.5h5M8.5 19h3"
      {...line}
      strokeWidth={1.5}
    />
    <Path d={sparkle(10, 7.5, 3.5)} fill="#F2B84B" />
  </ScaledSurface>
);
