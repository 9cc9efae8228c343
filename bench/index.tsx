import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { createDrawerNavigator } from '@react-navigation/drawer';
import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { registerRootComponent } from 'expo';
import { Text, TextInput } from 'react-native';

// The barest app with the same navigators: what the app is measured against.
const Root = createStackNavigator();
const Drawer = createDrawerNavigator();
const Main = createStackNavigator();
const Tabs = createBottomTabNavigator();

const Login = ({ navigation }: any) => (
  <>
    <TextInput testID="bare-login" />
    <Text testID="bare-sign-in" onPress={() => navigation.replace('Home')}>
      Sign in
    </Text>
  </>
);
const Home = () => <Text testID="bare-home">Home</Text>;
const TabScreens = () => (
  <Tabs.Navigator>
    <Tabs.Screen name="First" component={Home} />
    <Tabs.Screen name="Second" component={Home} />
  </Tabs.Navigator>
);
const MainScreens = () => (
  <Main.Navigator>
    <Main.Screen name="Tabs" component={TabScreens} />
  </Main.Navigator>
);
const DrawerScreens = () => (
  <Drawer.Navigator>
    <Drawer.Screen name="Main" component={MainScreens} />
  </Drawer.Navigator>
);

registerRootComponent(() => (
  <NavigationContainer>
    <Root.Navigator>
      <Root.Screen name="Login" component={Login} />
      <Root.Screen name="Home" component={DrawerScreens} />
    </Root.Navigator>
  </NavigationContainer>
));
