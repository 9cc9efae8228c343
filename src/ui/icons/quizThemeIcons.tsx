import { Circle, Path } from '../svg';
import { type DrawnIconProps, FixedSurface, sparkle } from './IconSurface';

const CRATERS = [
  [5, 5.2, 1.7],
  [10.6, 3.4, 1.1],
  [13.8, 7.4, 1.8],
  [8.6, 8.6, 1.3],
  [3.8, 10.4, 1.1],
  [7, 13, 1.6],
  [12.2, 13.2, 1.4],
  [14.8, 11.4, 0.7],
  [10, 15.9, 0.8],
] as const;

export const MoonSvg = ({ fill = '#66757F', ...rest }: DrawnIconProps) => (
  <FixedSurface size={[18, 18]} {...rest}>
    <Circle cx={9} cy={9} r={9} fill={fill} />
    {CRATERS.map(([cx, cy, r]) => (
      <Circle key={`${cx} ${cy}`} cx={cx} cy={cy} r={r} fill="#5B6876" />
    ))}
  </FixedSurface>
);

const RAYS =
  'M9 1v2M9 15v2M1 9h2M15 9h2M3.34 3.34l1.42 1.42M13.24 13.24l1.42 1.42M3.34 14.66l1.42-1.42M13.24 4.76l1.42-1.42';

export const SunSvg = ({ fill = '#FFAC33', ...rest }: DrawnIconProps) => (
  <FixedSurface size={[18, 18]} {...rest}>
    <Circle cx={9} cy={9} r={4} fill={fill} />
    <Path d={RAYS} stroke={fill} strokeWidth={1.8} strokeLinecap="round" />
  </FixedSurface>
);

export const LeftArrowSvg = ({ fill, ...rest }: DrawnIconProps) => (
  <FixedSurface size={[18, 18]} {...rest}>
    <Path d="M8.3 2.8 2.1 9l6.2 6.2 1.3-1.3L5.7 10H16V8H5.7l3.9-3.9z" fill={fill} />
  </FixedSurface>
);

export const LeftStarGroupSvg = (props: DrawnIconProps) => (
  <FixedSurface size={[27, 42]} {...props}>
    <Path d={sparkle(16, 20, 10)} fill="white" />
    <Path d={sparkle(6, 6, 5) + sparkle(22, 5, 3) + sparkle(7, 35, 6)} fill="white" opacity={0.4} />
  </FixedSurface>
);

export const RightStarGroupSvg = (props: DrawnIconProps) => (
  <FixedSurface size={[25, 40]} {...props}>
    <Path d={sparkle(10, 19, 9.5)} fill="white" />
    <Path d={sparkle(19.5, 6, 5) + sparkle(4, 5, 3) + sparkle(18, 34, 5.5)} fill="white" opacity={0.4} />
  </FixedSurface>
);

export const CheckedSvg = ({ fill, ...rest }: DrawnIconProps) => (
  <FixedSurface size={[22, 22]} {...rest}>
    <Path
      d="M11 0a11 11 0 1 0 0 22 11 11 0 0 0 0-22zM5.6 11.8 9.8 16l7.2-7.2-1.6-1.6-5.6 5.6-2.6-2.6z"
      fill={fill}
      fillRule="evenodd"
    />
  </FixedSurface>
);

export const CancelSvg = ({ fill = '#FFF', ...rest }: DrawnIconProps) => (
  <FixedSurface size={[10, 10]} {...rest}>
    <Path d="m1 1 8 8M9 1 1 9" stroke={fill} strokeWidth={1.3} strokeLinecap="round" strokeLinejoin="round" />
  </FixedSurface>
);

export const InfoSvg = ({ fill = '#FFF', ...rest }: DrawnIconProps) => (
  <FixedSurface size={[20, 20]} {...rest}>
    <Path
      d="M10 0a10 10 0 1 0 0 20 10 10 0 0 0 0-20zM10 1.8a8.2 8.2 0 1 1 0 16.4 8.2 8.2 0 0 1 0-16.4z"
      fill={fill}
      fillRule="evenodd"
    />
    <Path d="M9 8.6h2v6.2H9zM10 5.2a1.2 1.2 0 1 0 0 2.4 1.2 1.2 0 0 0 0-2.4z" fill={fill} />
  </FixedSurface>
);
