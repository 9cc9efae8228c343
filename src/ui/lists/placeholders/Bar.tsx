import type { ViewStyle } from 'react-native';
import { AppShimmerPlaceholder } from './AppShimmerPlaceholder';

interface BarProps {
  width: number;
  height: number;
  radius?: number;
  style?: ViewStyle;
}

export const Bar = ({ width, height, radius = 4, style }: BarProps) => (
  <AppShimmerPlaceholder width={width} style={[{ height, borderRadius: radius }, style]} />
);

export const RoundBar = ({ size }: { size: number }) => <Bar width={size} height={size} radius={size / 2} />;
