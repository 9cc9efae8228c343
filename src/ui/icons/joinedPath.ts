import type { LucideIconData } from 'lucide-react-native';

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
  // In a joined path, a relative move would start at the end of the path before it.
  path: ({ d }) => (d.startsWith('m') ? `M0 0${d}` : d),
  circle: ({ cx, cy, r }) => round(Number(cx), Number(cy), Number(r)),
  ellipse: ({ cx, cy, rx, ry }) => round(Number(cx), Number(cy), Number(rx), Number(ry)),
  line: ({ x1, y1, x2, y2 }) => `M${x1} ${y1}L${x2} ${y2}`,
  polyline: ({ points }) => `M${points}`,
  rect: rectangle,
};

/** Joins all parts of an icon into one path: lists draw hundreds of icons, and each element takes time. */
export const joinedPath = (node: LucideIconData['node']) =>
  node.map(([tag, attributes]) => shapes[tag](attributes as Attributes)).join('');
