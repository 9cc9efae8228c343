import { loadable } from './loadable';
import { registry, type SharedViewName } from './registry';

interface SharedViewProps {
  name: SharedViewName;
  /** Nothing instead of a busy indicator while its code loads. */
  isQuiet?: boolean;
  [property: string]: any;
}

/** A view that another feature lends; nothing while no feature does. */
export function SharedView({ name, isQuiet, ...props }: SharedViewProps) {
  const load = registry.views()[name];
  if (!load) return null;
  const View = loadable<any>(load, { isQuiet });
  return <View {...props} />;
}
