import { createMaterialTopTabNavigator } from '@react-navigation/material-top-tabs';
import { useContext } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { ScreenProps } from '../../shell/registry';
import { AppTabBar } from '../../ui/tabs/AppTabBar';
import { swipedTabs } from '../../ui/tabs/TabPage';
import { tabPagerStyle } from '../../ui/tabs/tabPagerStyle';
import { BuzzTabItem } from './BuzzTabItem';
import { type BuzzTabName, buzzTabs } from './buzzTabs';
import { MultiTypeBuzzTabContext } from './MultiTypeBuzzTabContext';

const Tab = createMaterialTopTabNavigator();

/** The feed with the kind of post that its tab stands for. */
function TypedFeed(props: ScreenProps) {
  const names = useContext(MultiTypeBuzzTabContext);
  const tab = buzzTabs.find(({ name }) => name === props.route.name);
  if (!tab) return null;
  const { buzzType, nameKey } = tab;
  const screenProps = { buzzType, buzzName: names[nameKey] ?? '', typeMeta: names[`${nameKey}Meta`] ?? '' };
  return <BuzzTabItem {...props} screenProps={screenProps} />;
}

/** One feed for each kind of post. */
export function MultiTypeBuzzNavigator({ allowedTabs }: { allowedTabs: BuzzTabName[] }) {
  const names = useContext(MultiTypeBuzzTabContext);
  const ground = { backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR };
  return (
    <Tab.Navigator
      backBehavior="none"
      style={tabPagerStyle}
      {...swipedTabs}
      screenOptions={{ lazy: false, sceneStyle: ground }}
      tabBar={(props) =>
        allowedTabs.length === 1 ? null : <AppTabBar {...props} tabBarContainerStyle={ground} />
      }
    >
      {buzzTabs
        .filter(({ name }) => allowedTabs.includes(name))
        .map(({ name, nameKey }) => (
          <Tab.Screen
            key={name}
            name={name}
            component={TypedFeed as any}
            options={{
              title: names[nameKey] || fillTerms(CurrentLanguage.Language.terms.buzz),
            }}
          />
        ))}
    </Tab.Navigator>
  );
}
