import { loadable } from './loadable';
import { registry, type SharedViewName, type SharedViews } from './registry';

type SharedViewProps<Name extends SharedViewName> = SharedViews[Name] & {
  name: Name;
  /** Shows nothing, instead of a busy indicator, while the view's code loads. */
  isQuiet?: boolean;
};

/** A view that another feature provides; nothing when no feature does. */
export function SharedView<Name extends SharedViewName>({ name, isQuiet, ...props }: SharedViewProps<Name>) {
  const load = registry.views()[name];
  if (!load) return null;
  const View = loadable<any>(load, { isQuiet });
  return <View {...props} />;
}
