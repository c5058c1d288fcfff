/*
 * Draws the single character 空 in a tab within a stack, which bench/cases/start.ts waits for as
 * the sign that the page is up. The store, the client and the navigators are made while the module
 * loads, so making them is part of the measured start. Nothing here sends a query or changes the
 * state.
 */
import { ApolloClient, HttpLink, InMemoryCache } from '@apollo/client';
import AsyncStorage from '@react-native-async-storage/async-storage';
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { configureStore } from '@reduxjs/toolkit';
import { Text } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Path, Svg } from 'react-native-svg';
import { Provider } from 'react-redux';

const Stack = createNativeStackNavigator();
const Tabs = createBottomTabNavigator();
/**
 * Gives back the state it gets, and `{}` at first, because Redux refuses a reducer whose first
 * state is undefined.
 */
const store = configureStore({ reducer: (state = {}) => state });
export const client = new ApolloClient({
  link: new HttpLink({ uri: '/graphql' }),
  cache: new InMemoryCache(),
});

// Starts one read of the storage without waiting for it, so the first drawing isn't held up by the
// answer.
void AsyncStorage.getItem('token');

const Empty = () => <Text>空</Text>;
/**
 * The path is a square from 5 to 25 in a box of 30, drawn alike whether or not the tab is chosen.
 */
const Icon = () => (
  <Svg width={30} height={30}>
    <Path d="M5 5h20v20H5z" />
  </Svg>
);
const Root = () => (
  <Tabs.Navigator screenOptions={{ headerShown: false, tabBarIcon: Icon }}>
    <Tabs.Screen name="Work" component={Empty} />
  </Tabs.Navigator>
);

/** What the libraries alone cost: the app's navigators, store, client, storage and icons around nothing. */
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
