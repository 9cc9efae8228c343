import { View } from 'react-native';
import type { SVGViewProps } from './SVGView';
import { useLoaded } from './useLoaded';

const load = async () => (await import('./SVGView')).SVGView;

/** `SVGView` for what comes with the home: it fetches the drawings when the first one is needed. */
export function LateSVGView(props: SVGViewProps) {
  const SVGView = useLoaded(load);
  if (SVGView) return <SVGView {...props} />;
  const { width, height, containerStyle } = props;
  return <View style={[{ width, height } as object, containerStyle]} />;
}
