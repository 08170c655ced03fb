// What the app is measured against: the same navigation (drawer, stack, tabs, stack), one request and a list.
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { registerRootComponent } from 'expo';
import { useEffect, useState } from 'react';
import { ActivityIndicator, FlatList, Pressable, Text, View } from 'react-native';
import { Drawer } from 'react-native-drawer-layout';
import { SafeAreaProvider } from 'react-native-safe-area-context';

/**
 * One navigator object per level: Root holds the tabs, and each tab renders a Stack of its own, so
 * the two tabs keep separate histories.
 */
const Root = createNativeStackNavigator();
const Tabs = createBottomTabNavigator();
const Stack = createNativeStackNavigator();
const noHeader = { headerShown: false };
const noop = () => {};

/**
 * Lets a script in the page open a screen by its route name, without a touch. The ref works only
 * once NavigationContainer has mounted with it.
 */
const navigation = createNavigationContainerRef();
globalThis.pushBaselineScreen = (name) => navigation.navigate(name);

/**
 * The index in each text makes it unique within the list, so the text can be the key: a count of
 * 10 gives "Home row 0" to "Home row 9".
 */
const Rows = ({ name, count }) => (
  <FlatList
    data={Array.from({ length: count }, (_, i) => `${name} row ${i}`)}
    keyExtractor={(row) => row}
    renderItem={({ item }) => <Text style={{ padding: 16 }}>{item}</Text>}
  />
);

/**
 * The answer only decides when the rows replace the spinner; nothing of the user is shown. The
 * empty dependency list keeps it to one request per mount.
 */
function Home() {
  const [user, setUser] = useState();
  useEffect(() => {
    fetch('/1/users/me')
      .then((reply) => reply.json())
      .then(setUser);
  }, []);
  return user ? <Rows name="Home" count={10} /> : <ActivityIndicator />;
}
const Events = () => <Rows name="Events" count={10} />;
const Settings = () => <Rows name="Settings" count={10} />;
const LongList = () => <Rows name="Long" count={500} />;

/**
 * Both tabs share this component, and the tab's own route name picks the first screen. Settings
 * and the long list are in both stacks, so they can be opened from whichever tab is in front.
 */
const TabStack = ({ route }) => (
  <Stack.Navigator screenOptions={noHeader}>
    <Stack.Screen name="first" component={route.name === 'Home' ? Home : Events} />
    <Stack.Screen name="settings" component={Settings} />
    <Stack.Screen name="longList" component={LongList} />
  </Stack.Navigator>
);

/**
 * Position i in routeNames matches state.index, which marks the selected tab. The navigation prop
 * hides the module's container ref of the same name here.
 */
const TabBar = ({ state, navigation }) => (
  <View role="tablist" style={{ flexDirection: 'row' }}>
    {state.routeNames.map((name, i) => (
      <Pressable
        key={name}
        role="tab"
        aria-label={name}
        aria-selected={i === state.index}
        style={{ flex: 1, height: 56 }}
        onPress={() => navigation.navigate(name)}
      >
        <Text>{name}</Text>
      </Pressable>
    ))}
  </View>
);

const TabScreens = () => (
  <Tabs.Navigator screenOptions={noHeader} tabBar={(props) => <TabBar {...props} />}>
    <Tabs.Screen name="Home" component={TabStack} />
    <Tabs.Screen name="Events" component={TabStack} />
  </Tabs.Navigator>
);

// The drawer stays closed and empty: open is fixed, and its handlers do nothing. It is there as a
// layer around the navigation.
registerRootComponent(() => (
  <SafeAreaProvider>
    <Drawer open={false} onOpen={noop} onClose={noop} renderDrawerContent={() => null}>
      <NavigationContainer ref={navigation}>
        <Root.Navigator screenOptions={noHeader}>
          <Root.Screen name="tabs" component={TabScreens} />
        </Root.Navigator>
      </NavigationContainer>
    </Drawer>
  </SafeAreaProvider>
));
