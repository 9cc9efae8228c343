import type { LucideIconData } from 'lucide-react-native';
import { Path } from '../svg';

/** On a grid of 24 by 24: an outline icon, the same filled, or the path of a solid shape. */
export type IconDrawing = LucideIconData | { filled: LucideIconData } | string;

type Attributes = Record<string, string>;

const round = (cx: number, cy: number, rx: number, ry = rx) =>
  `M${cx - rx} ${cy}a${rx} ${ry} 0 1 0 ${2 * rx} 0a${rx} ${ry} 0 1 0 ${-2 * rx} 0z`;

function rectangle({ x, y, width, height, rx, ry }: Attributes) {
  const r = Number(rx ?? ry ?? 0);
  const [across, down] = [Number(width) - 2 * r, Number(height) - 2 * r];
  const corner = (dx: number, dy: number) => `a${r} ${r} 0 0 1 ${dx} ${dy}`;
  return `M${Number(x) + r} ${y}h${across}${corner(r, r)}v${down}${corner(-r, r)}h${-across}${corner(-r, -r)}v${-down}${corner(r, -r)}z`;
}

const shapes: Record<string, (attributes: Attributes) => string> = {
  // A path may start with a relative move, which counts from the end of the path before it.
  path: ({ d }) => `M0 0${d}`,
  circle: ({ cx, cy, r }) => round(Number(cx), Number(cy), Number(r)),
  ellipse: ({ cx, cy, rx, ry }) => round(Number(cx), Number(cy), Number(rx), Number(ry)),
  line: ({ x1, y1, x2, y2 }) => `M${x1} ${y1}L${x2} ${y2}`,
  polyline: ({ points }) => `M${points}`,
  rect: rectangle,
};

const paths = new Map<LucideIconData, string>();

/** All parts of an icon in one path: lists draw hundreds of them, and each element costs. */
function pathOf(icon: LucideIconData) {
  let path = paths.get(icon);
  if (path === undefined) {
    path = icon.node.map(([tag, attributes]) => shapes[tag](attributes as Attributes)).join('');
    paths.set(icon, path);
  }
  return path;
}

interface IconPathProps {
  drawing: IconDrawing;
  color: string;
  strokeWidth?: number;
  transform?: string;
}

export function IconPath({ drawing, color, strokeWidth = 2, transform }: IconPathProps) {
  if (typeof drawing === 'string') {
    return <Path d={drawing} fill={color} fillRule="evenodd" transform={transform} />;
  }
  const isFilled = 'filled' in drawing;
  return (
    <Path
      d={pathOf(isFilled ? drawing.filled : drawing)}
      fill={isFilled ? color : 'none'}
      fillRule="evenodd"
      stroke={color}
      strokeWidth={strokeWidth}
      strokeLinecap="round"
      strokeLinejoin="round"
      transform={transform}
    />
  );
}
