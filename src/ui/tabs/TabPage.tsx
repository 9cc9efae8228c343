import { useIsFocused } from '@react-navigation/native';
import { type ComponentRef, type ReactElement, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import type { AppNavigation } from '../../core/Navigation';
import { outOfReach } from '../outOfReach';
import { useNoClickAfterDrag } from '../useNoClickAfterDrag';
import { useSwipedTab } from './useSwipedTab';

interface TabLayoutProps {
  children: ReactElement;
  navigation: AppNavigation;
  route: { key: string; name: string; params?: object };
}

const Page = ({ children, isInFront }: { children: ReactElement; isInFront: boolean }) => (
  <View {...outOfReach(!isInFront)} style={styles.page}>
    {children}
  </View>
);

const TabPage = ({ children }: TabLayoutProps) => <Page isInFront={useIsFocused()}>{children}</Page>;

/** As far as the pager lets a page be drawn before it follows. */
const SWIPE_START = 12;

function SwipedTabPage({ children, navigation, route }: TabLayoutProps) {
  const content = useRef<ComponentRef<typeof View>>(null);
  useNoClickAfterDrag(content, SWIPE_START);
  return (
    <Page isInFront={useSwipedTab(navigation, route)}>
      <View ref={content} style={styles.page}>
        {children}
      </View>
    </Page>
  );
}

/** The `screenLayout` of every navigator with tabs to swipe between: only the tab in front can be reached. */
export const tabPage = (props: TabLayoutProps) => <SwipedTabPage {...props} />;

/** The same for tabs that are only pressed. */
export const pressedTabPage = (props: TabLayoutProps) => <TabPage {...props} />;

const styles = StyleSheet.create({ page: { flex: 1 } });
