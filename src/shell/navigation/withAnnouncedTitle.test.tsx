import { createMaterialTopTabNavigator } from '@react-navigation/material-top-tabs';
import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, render } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { announce } from '../../platform/announce';
import { withAnnouncedTitle } from './withAnnouncedTitle';

vi.mock('../../platform/announce', () => ({ announce: vi.fn() }));

const Stack = createStackNavigator();
const Tabs = createMaterialTopTabNavigator();
const Empty = () => null;
const TeamTabs = () => (
  <Tabs.Navigator>
    <Tabs.Screen name="Members" component={Empty} />
    <Tabs.Screen name="Modules" component={Empty} />
  </Tabs.Navigator>
);

it('phones say the title of each screen whenever it comes to the front, and of tabs none', () => {
  const navigation = createNavigationContainerRef<any>();
  render(
    <NavigationContainer ref={navigation}>
      <Stack.Navigator screenLayout={withAnnouncedTitle}>
        <Stack.Screen name="Home" component={Empty} options={{ title: '' }} />
        <Stack.Screen name="Team" component={TeamTabs} options={{ title: 'Offshore crew' }} />
        <Stack.Screen name="Module" component={Empty} options={{ title: '' }} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  const said = (step: () => void) => {
    vi.mocked(announce).mockClear();
    act(step);
    return vi.mocked(announce).mock.calls.flat();
  };
  const open = (name: string) => said(() => navigation.navigate(name));
  expect(open('Team')).toEqual(['Offshore crew']);
  expect(open('Modules')).toEqual([]);
  expect(open('Module')).toEqual([]);
  expect(said(() => navigation.goBack())).toEqual(['Offshore crew']);
});
