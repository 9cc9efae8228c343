import { createDrawerNavigator } from '@react-navigation/drawer';
import { memo, useEffect, useState } from 'react';
import { AppSwitchDataHelper } from '../../core/editions/AppSwitchDataHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { parseJson } from '../../core/lib/parseJson';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { AppErrorView } from '../../ui/ErrorView';
import { AppDrawerContent } from '../drawer/AppDrawerContent';
import { besideMenu, MenuPlace } from '../drawer/MenuPlace';
import { RouteNames } from '../RouteNames';
import type { ScreenProps } from '../registry';
import { DrawerContext } from './DrawerContext';
import { HomeDrawerItem } from './HomeDrawerItem';
import { useOwnSession } from './useOwnSession';

const Drawer = createDrawerNavigator();
/** Memoised: the menu listens to everything that it shows, and need not re-render whenever a screen opens. */
const Menu = memo(AppDrawerContent);
const NO_PARAMETERS = {};

async function readSwipeRule(): Promise<boolean> {
  const stored = await StorageHelper.getItemOrNull(StorageHelper.keys.keyOnboardingStatus);
  const fields = typeof stored === 'string' ? parseJson(stored) : stored;
  return fields?.[0]?.listItemValue === 'Completed' && fields?.[1]?.listItemValue === 'OSM';
}

/** Whether a swipe opens the menu. For people who are still being onboarded, only its button does. */
function useSwipeRule(): boolean {
  const [isEnabled, setIsEnabled] = useState(true);
  const edition = AppSwitchDataHelper.getWhiteLabelAppConfig().ENV;
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs again for another edition
  useEffect(() => {
    let isMounted = true;
    void readSwipeRule().then((isAllowed) => isMounted && setIsEnabled(isAllowed));
    return () => {
      isMounted = false;
    };
  }, [edition]);
  return isEnabled;
}

/** The signed-in home: the side drawer over the stack of all features. */
export function DrawerNavigator({ navigation, route }: ScreenProps<'DRAWER_HOME_VIEW'>) {
  const isOwnSession = useOwnSession(navigation, route.key);
  const swipeEnabled = useSwipeRule();
  if (!isOwnSession) return null;
  return (
    <DrawerContext.Provider value={route.params ?? NO_PARAMETERS}>
      <Drawer.Navigator
        backBehavior="none"
        drawerContent={({ navigation: drawer }) => (
          <MenuPlace>
            <AppErrorView isForDrawingOnly>
              <Menu navigation={drawer} />
            </AppErrorView>
          </MenuPlace>
        )}
        screenLayout={besideMenu}
        screenOptions={{
          headerShown: false,
          drawerType: 'front',
          drawerPosition: LocalesHelper.isRTL() ? 'right' : 'left',
          swipeEnabled,
          overlayAccessibilityLabel: CurrentLanguage.Language.common.closeText,
        }}
      >
        <Drawer.Screen name={RouteNames.DRAWER_HOME_ITEM} component={HomeDrawerItem} />
      </Drawer.Navigator>
    </DrawerContext.Provider>
  );
}
