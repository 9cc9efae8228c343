import { Svg, type SvgProps } from '../svg';

/** Width, height and `fill` replace the icon's own. All other props go to the SVG element. */
export interface DrawnIconProps extends Omit<SvgProps, 'fill'> {
  fill?: string;
}

interface SurfaceProps extends DrawnIconProps {
  size: readonly [width: number, height: number];
}

/** Draws its artwork at 1:1 in the top-left corner, whatever the size. */
export function FixedSurface({ size, width = size[0], height = size[1], ...rest }: SurfaceProps) {
  return <Svg width={width} height={height} {...rest} fill="none" />;
}

interface ScaledSurfaceProps extends SurfaceProps {
  box?: readonly [width: number, height: number];
}

/** Scales its artwork to the size. A given `fill` changes nothing. */
export function ScaledSurface({
  size,
  box = size,
  width = size[0],
  height = size[1],
  ...rest
}: ScaledSurfaceProps) {
  return <Svg width={width} height={height} viewBox={`0 0 ${box[0]} ${box[1]}`} {...rest} fill="none" />;
}

/** A four-pointed star. */
export const sparkle = (x: number, y: number, r: number) =>
  `M${x} ${y - r}Q${x} ${y} ${x + r} ${y}Q${x} ${y} ${x} ${y + r}Q${x} ${y} ${x - r} ${y}Q${x} ${y} ${x} ${y - r}z`;
