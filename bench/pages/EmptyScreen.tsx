import { ApolloClient, HttpLink, InMemoryCache } from '@apollo/client';
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { configureStore } from '@reduxjs/toolkit';
import { Text } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';

const Stack = createNativeStackNavigator();
const Tabs = createBottomTabNavigator();
const store = configureStore({ reducer: (state = {}) => state });
export const client = new ApolloClient({
  link: new HttpLink({ uri: '/graphql' }),
  cache: new InMemoryCache(),
});

const Empty = () => <Text>空</Text>;
const Root = () => (
  <Tabs.Navigator>
    <Tabs.Screen name="Work" component={Empty} />
  </Tabs.Navigator>
);

/** What the libraries alone cost: the app's navigators, store and client around nothing. */
export const EmptyScreen = () => (
  <SafeAreaProvider>
    <Provider store={store}>
      <NavigationContainer>
        <Stack.Navigator screenOptions={{ headerShown: false }}>
          <Stack.Screen name="Root" component={Root} />
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>
  </SafeAreaProvider>
);
