import type { ReactNode } from 'react';
import type { SvgAsset } from '../../core/theme/SvgAssets';
import type { Theme } from '../../core/theme/Theme';
import { sparkle } from '../icons/IconSurface';
import { Circle, G, Path, Rect } from '../svg';
import { LOGIN_CURVE } from './LoginCurve';
import { Pug } from './Pug';

interface Artwork {
  size: readonly [width: number, height: number];
  /** Fills whatever size it is given instead of keeping its proportions. */
  isStretched?: boolean;
  /** Points to the start of the line, so it is mirrored in right-to-left layouts. */
  isDirected?: boolean;
  draw: (theme: Theme, fill?: string, stroke?: string) => ReactNode;
}

const roundLine = { strokeLinecap: 'round', strokeLinejoin: 'round', fill: 'none' } as const;

const WAVE = '2457864357985346875324689753246853457896432568975324';
const wave = [...WAVE]
  .map((level, bar) => `M${bar * 6 + 3} ${12 - Number(level)}v${2 * Number(level)}`)
  .join('');

const ROCKET = 'M16 2c6 5 8 12 8 19v19H8V21c0-7 2-14 8-19zM8 29l-6 8v9l6-5M24 29l6 8v9l-6-5M12 40h8l-2 8h-4z';

/** A round mark with a white edge, so that it can be seen on any picture. */
const tag = (color: string, mark: string) => (
  <>
    <Circle cx={12.5} cy={12.5} r={12} fill="white" />
    <Circle cx={12.5} cy={12.5} r={10} fill={color} />
    <Path d={mark} stroke="white" strokeWidth={2.2} {...roundLine} />
  </>
);
const CHECK = 'm8 12.8 3.2 3.2 6-6.5';

/** Vector pictures drawn for this app. */
export const artwork: { readonly [Name in SvgAsset]?: Artwork } = {
  pugVIEW: { size: [200, 200], draw: (theme) => <Pug theme={theme} /> },

  // Login and media
  loginCurve: {
    size: [375, 130],
    isStretched: true,
    draw: ({ WHITE }, fill = WHITE) => <Path d={LOGIN_CURVE} fill={fill} />,
  },
  audioSeekBar: {
    size: [312, 24],
    isStretched: true,
    draw: ({ PRIMARYCOLOR }, fill = PRIMARYCOLOR) => (
      <Path d={wave} stroke={fill} strokeWidth={2.5} strokeLinecap="round" />
    ),
  },
  QuorbiaIcon: {
    size: [40, 40],
    draw: ({ PRIMARYCOLOR }) => (
      <>
        <Circle cx={20} cy={20} r={20} fill={PRIMARYCOLOR} />
        <Path
          d="M11 17v6M15.5 13v14M20 9.5v21M24.5 14v12M29 17.5v5"
          stroke="white"
          strokeWidth={2.5}
          {...roundLine}
        />
      </>
    ),
  },

  // Skills
  launcherSvg: {
    size: [65, 100],
    draw: ({ WHITE }) => (
      <G stroke={WHITE} strokeWidth={2.5} {...roundLine}>
        <Path
          d="M8 100V4h14v96M8 20l14 16L8 52l14 16L8 84l14 16M22 20 8 36l14 16L8 68l14 16L8 100"
          opacity={0.55}
        />
        <Path d="M22 16h20M22 42h20" />
        <Path d="M26 62h38M32 62v38M58 62v38M32 82l26-20" />
      </G>
    ),
  },
  rocketOutlineSvg: {
    size: [32, 54],
    draw: ({ GREY }, _fill, stroke = GREY) => (
      <Path d={ROCKET} stroke={stroke} strokeWidth={1.5} strokeDasharray="3 2.5" {...roundLine} />
    ),
  },
  subtract: {
    size: [190, 190],
    draw: ({ WHITE }, fill = WHITE) => (
      <>
        <Circle cx={95} cy={95} r={95} fill={fill} opacity={0.08} />
        <Circle cx={95} cy={95} r={76} fill={fill} opacity={0.1} />
        <Circle cx={95} cy={95} r={57} fill={fill} opacity={0.12} />
      </>
    ),
  },
  learnerRating: {
    size: [28, 36],
    draw: ({ PRIMARYCOLOR }, fill = PRIMARYCOLOR) => (
      <>
        <Path d="M14 0a14 14 0 0 1 14 14c0 9-14 22-14 22S0 23 0 14A14 14 0 0 1 14 0z" fill={fill} />
        <Circle cx={14} cy={10.5} r={4} fill="white" />
        <Path d="M6.5 20.5a7.5 6 0 0 1 15 0z" fill="white" />
      </>
    ),
  },
  bannerSvg: { size: [10, 7], draw: ({ GREY }, fill = GREY) => <Path d="M0 0h10v7z" fill={fill} /> },

  // Approvals and journeys
  approverNameInitial: {
    size: [32, 32],
    draw: ({ PRIMARYCOLOR }, _fill, stroke = PRIMARYCOLOR) => (
      <Circle cx={16} cy={16} r={15} stroke={stroke} strokeWidth={1.5} fill="none" />
    ),
  },
  /** The tail at the left edge of a speech bubble. */
  rightArrowView: {
    size: [10, 16],
    isDirected: true,
    draw: ({ PRIMARYCOLOR }, fill = PRIMARYCOLOR) => <Path d="M10 0v16L0 8z" fill={fill} />,
  },
  flagView: {
    size: [28, 32],
    draw: ({ NEUTRALCOLOR }) => (
      <>
        <Path d="M3 2v29" stroke={NEUTRALCOLOR} strokeWidth={2.5} {...roundLine} />
        <Path d="M4 3h22v15H4z" fill="white" stroke={NEUTRALCOLOR} strokeWidth={1} />
        <Path
          d="M4 3h5.5v5H4zM15 3h5.5v5H15zM9.5 8H15v5H9.5zM20.5 8H26v5h-5.5zM4 13h5.5v5H4zM15 13h5.5v5H15z"
          fill={NEUTRALCOLOR}
        />
      </>
    ),
  },
  badge: {
    size: [64, 76],
    draw: ({ PRIMARYCOLOR }) => (
      <>
        <Path d="m16 42-6 32 12-6 8 8 4-30zM48 42l6 32-12-6-8 8-4-30z" fill={PRIMARYCOLOR} />
        <Circle cx={32} cy={29} r={28} fill="#F2B84B" />
        <Circle cx={32} cy={29} r={21} fill="#FFF1D2" />
        <Path d="m32 15 4.3 8.8 9.7 1.4-7 6.8 1.7 9.6L32 37l-8.7 4.6L25 32l-7-6.8 9.7-1.4z" fill="#EA9A1F" />
      </>
    ),
  },
  downloadCertificate: {
    size: [81, 60],
    draw: ({ PRIMARYCOLOR }) => (
      <>
        <Rect x={2} y={4} width={77} height={48} rx={4} fill="white" />
        <Rect x={6} y={8} width={69} height={40} rx={2} stroke="#F2B84B" strokeWidth={1.5} fill="none" />
        <Path d="M22 18h37M16 27h30M16 34h22" stroke={PRIMARYCOLOR} strokeWidth={3} {...roundLine} />
        <Path d="m56 38-2 19 6-4 6 4-2-19z" fill={PRIMARYCOLOR} />
        <Circle cx={60} cy={36} r={8} fill="#F2B84B" />
      </>
    ),
  },

  // Leaderboard
  sparkTwo: { size: [24, 24], draw: () => <Path d={sparkle(12, 12, 12)} fill="#FBE3A6" /> },
  sparkThree: {
    size: [32, 28],
    draw: () => <Path d={sparkle(11, 15, 11) + sparkle(25, 7, 6) + sparkle(27, 22, 4)} fill="#FBE3A6" />,
  },

  // Notifications and marks
  bellSvg: {
    size: [120, 120],
    draw: ({ PRIMARYCOLOR }) => (
      <>
        <Circle cx={60} cy={60} r={58} fill={PRIMARYCOLOR} opacity={0.1} />
        <Path
          d="M60 22a6 6 0 0 1 6 6v1c12 3 19 13 19 26 0 17 4 23 9 28a3 3 0 0 1-2 5H28a3 3 0 0 1-2-5c5-5 9-11 9-28 0-13 7-23 19-26v-1a6 6 0 0 1 6-6z"
          fill={PRIMARYCOLOR}
        />
        <Path d="M50 92h20a10 10 0 0 1-20 0z" fill={PRIMARYCOLOR} />
        <Path d="M45 55c0-8 4-14 10-17" stroke="white" strokeWidth={3.5} opacity={0.5} {...roundLine} />
      </>
    ),
  },
  warningTriangle: {
    size: [44, 40],
    draw: () => (
      <>
        <Path
          d="M18.5 4 2.6 32a4 4 0 0 0 3.5 6h31.8a4 4 0 0 0 3.5-6L25.5 4a4 4 0 0 0-7 0z"
          fill="#F2B84B"
          stroke="white"
          strokeWidth={2}
        />
        <Path d="M22 14v10M22 30.5v.1" stroke="#33240A" strokeWidth={4} {...roundLine} />
      </>
    ),
  },
  checkBoxCircleFilled: { size: [25, 25], draw: ({ PRIMARYCOLOR }, fill = PRIMARYCOLOR) => tag(fill, CHECK) },
  newSearchChecked: { size: [25, 25], draw: ({ PRIMARYCOLOR }, fill = PRIMARYCOLOR) => tag(fill, CHECK) },
  newSearchRemoveIcon: { size: [25, 25], draw: ({ ALERT }, fill = ALERT) => tag(fill, 'm9 9 7 7M16 9l-7 7') },
  newSearchUnChecked: {
    size: [25, 25],
    draw: ({ GREY }, _fill, stroke = GREY) => (
      <>
        <Circle cx={12.5} cy={12.5} r={12} fill="white" />
        <Circle cx={12.5} cy={12.5} r={9.5} stroke={stroke} strokeWidth={1.5} fill="none" />
      </>
    ),
  },
};
