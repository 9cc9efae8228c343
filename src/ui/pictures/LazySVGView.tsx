import { View } from 'react-native';
import type { SVGViewProps } from './SVGView';
import { useLoaded } from './useLoaded';

const load = async () => (await import('./SVGView')).SVGView;

/**
 * `SVGView` for screens that load with the home: the drawings are loaded only when the first one is needed.
 */
export function LazySVGView(props: SVGViewProps) {
  const SVGView = useLoaded(load);
  if (SVGView) return <SVGView {...props} />;
  const { width, height, containerStyle } = props;
  return <View style={[{ width, height } as object, containerStyle]} />;
}
