import { type NavigationAction, useIsFocused } from '@react-navigation/native';
import { type ComponentRef, type ReactElement, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import type { AppNavigation } from '../../core/Navigation';
import { deviceInfo } from '../../platform/device';
import { inertWhen } from '../inertWhen';
import { InSwipedPage } from '../lists/RowScroll';
import { useNoClickAfterDrag } from '../useNoClickAfterDrag';
import { useSwipedTab } from './useSwipedTab';

interface FocusRule {
  shouldActionChangeFocus: (action: NavigationAction) => boolean;
}

interface TabLayoutProps {
  children: ReactElement;
  navigation: AppNavigation;
  route: { key: string; name: string; params?: object };
}

const Page = ({ children, isInFront }: { children: ReactElement; isInFront: boolean }) => (
  <View {...inertWhen(!isInFront)} style={styles.page}>
    {children}
  </View>
);

const TabPage = ({ children }: TabLayoutProps) => <Page isInFront={useIsFocused()}>{children}</Page>;

/** How far a finger moves before the pager follows it, in pixels. */
const SWIPE_START = 12;

function SwipedTabPage({ children, navigation, route }: TabLayoutProps) {
  const content = useRef<ComponentRef<typeof View>>(null);
  useNoClickAfterDrag(content, SWIPE_START);
  return (
    <Page isInFront={useSwipedTab(navigation, route)}>
      <View ref={content} style={styles.page}>
        <InSwipedPage value>{children}</InSwipedPage>
      </View>
    </Page>
  );
}

/** For every navigator whose tabs can be swiped. Only the tab in front can be used by keyboard and screen readers. */
export const swipedTabs = {
  screenLayout: (props: TabLayoutProps) => <SwipedTabPage {...props} />,
  /**
   * Phones report a swiped tab only once it rests. That report, which names its navigator as the target, must
   * not close what was opened in the meantime.
   */
  UNSTABLE_router: ({ shouldActionChangeFocus }: FocusRule): FocusRule => ({
    shouldActionChangeFocus: (action) =>
      (deviceInfo.isBrowser || action.target === undefined) && shouldActionChangeFocus(action),
  }),
};

/** The `screenLayout` of navigators whose tabs can only be pressed. */
export const pressedTabPage = (props: TabLayoutProps) => <TabPage {...props} />;

const styles = StyleSheet.create({ page: { flex: 1 } });
