import type { LucideIconData } from 'lucide-react-native';
import { Path } from '../svg';
import { joinedPath } from './joinedPath';

/** On a grid of 24 by 24: an outline icon, the same filled, or the path of a solid shape. */
export type IconDrawing = LucideIconData | { filled: LucideIconData } | string;

const paths = new Map<LucideIconData, string>();

function pathOf(icon: LucideIconData) {
  let path = paths.get(icon);
  if (path === undefined) {
    path = joinedPath(icon.node);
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
