import { type ComponentRef, createContext, type Ref, useContext } from 'react';
import { ScrollView, type ScrollViewProps } from 'react-native';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { SideScroll } from './SideScroll';

export const InSwipedPage = createContext(false);

/**
 * A row that scrolls sideways, also within tabs that are swiped, which Android would turn instead. Elsewhere it
 * leaves quick flicks up and down to the list around it: `SideScroll` would sometimes take them for its own.
 */
export function RowScroll(props: ScrollViewProps & { ref?: Ref<ComponentRef<typeof ScrollView>> }) {
  const Row = useContext(InSwipedPage) && PlatformHelper.isAndroid() ? SideScroll : ScrollView;
  return <Row horizontal {...props} />;
}
