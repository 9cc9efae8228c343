import { View } from 'react-native';
import { progressProps } from './progressProps';
import { Circle, Path, Svg } from './svg';

interface ProgressPieProps {
  size?: number;
  /** 0 to 1. */
  progress?: number;
  color?: string;
  unfilledColor?: string;
  borderWidth?: number;
}

/** A wedge from 12 o'clock on, clockwise. */
function getPiePath(center: number, radius: number, share: number): string {
  if (share <= 0) return '';
  const top = `${center} ${center - radius}`;
  // SVG draws no arc that ends where it begins, so the full circle ends just before that.
  if (share >= 1) return `M ${top} A ${radius} ${radius} 0 1 1 ${center - 0.01} ${center - radius} Z`;
  const angle = share * 2 * Math.PI - Math.PI / 2;
  const end = `${center + radius * Math.cos(angle)} ${center + radius * Math.sin(angle)}`;
  return `M ${center} ${center} L ${top} A ${radius} ${radius} 0 ${share > 0.5 ? 1 : 0} 1 ${end} Z`;
}

/** A fraction as a slice of a disc. */
export function ProgressPie({
  size = 40,
  progress = 0,
  color = '#000',
  unfilledColor = 'transparent',
  borderWidth = 0,
}: ProgressPieProps) {
  const center = size / 2;
  const radius = Math.max(0, center - borderWidth);
  const share = Number.isFinite(progress) ? Math.min(Math.max(progress, 0), 1) : 0;
  const path = getPiePath(center, radius, share);
  return (
    <View style={{ width: size, height: size }} {...progressProps(share)}>
      <Svg width={size} height={size}>
        <Circle cx={center} cy={center} r={radius} fill={unfilledColor} />
        {path !== '' && <Path d={path} fill={color} />}
      </Svg>
    </View>
  );
}
