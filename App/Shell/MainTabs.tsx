/*
 * Draws the tab bar that stays at the bottom of the stack, with one screen for each entry of a
 * single table. The key of an entry is at once its route name, the name of its picture and its
 * React key, so renaming one also changes what `navigate` has to be told. Every tab is wrapped in
 * the guard, so one that fails while drawing leaves the bar usable.
 */
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import type { ComponentType } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { TabPicture, type TabPictureName } from '@/Images/TabPicture';
import { Colors } from '@/Theme/Themes';
import { guarded } from './ScreenGuard';

/**
 * A function instead of the component, so that a tab's module is required when the navigator asks
 * for it, not while this module loads.
 */
type Tab = { title: string; getComponent: () => ComponentType<any> };

/** The tabs from left to right. */
const tabs: Record<TabPictureName, Tab> = {
  DashboardTab: {
    title: '大盘',
    getComponent: () => require('@/Screens/Dashboard/DashboardTab').DashboardTab,
  },
  Customer: { title: '通讯', getComponent: () => require('@/Screens/Contacts/ContactsTab').ContactsTab },
  Work: { title: '工作', getComponent: () => require('./Work/Work').Work },
  TodoList: { title: '待办', getComponent: () => require('@/Screens/Todos/List/TodoList').TodoList },
  Setting: { title: '我的', getComponent: () => require('./Setting/Setting').Setting },
};

/**
 * Created once, outside the component: a new navigator at each render would be a new component
 * type, and React would mount all tabs afresh.
 */
const { Navigator, Screen } = createBottomTabNavigator();

/** The home of a signed-in user. */
export function MainTabs() {
  const { bottom } = useSafeAreaInsets();
  // With `backBehavior` none, going back never leads from one tab to another.
  return (
    <Navigator
      initialRouteName="Work"
      backBehavior="none"
      screenLayout={guarded}
      screenOptions={{
        headerShown: false,
        animation: 'none',
        tabBarActiveTintColor: Colors.primary,
        tabBarInactiveTintColor: Colors.description,
        tabBarLabelPosition: 'below-icon',
        tabBarLabelStyle: { fontSize: 11 },
        tabBarStyle: {
          height: 60 + bottom,
          backgroundColor: Colors.snow,
          borderTopWidth: 0,
          boxShadow: '0 -2px 8px rgba(0, 0, 0, 0.06)',
        },
      }}
    >
      {Object.entries(tabs).map(([name, { title, getComponent }]) => (
        <Screen
          key={name}
          name={name}
          getComponent={getComponent}
          options={{
            title,
            // The dashboard's picture stands for itself, in the middle of the bar.
            ...(name === 'DashboardTab' && { tabBarLabel: '', tabBarIconStyle: { marginTop: 10 } }),
            tabBarAccessibilityLabel: title,
            // `Object.entries` widens the keys to string, hence the cast.
            tabBarIcon: ({ focused }) => <TabPicture name={name as TabPictureName} selected={focused} />,
          }}
        />
      ))}
    </Navigator>
  );
}
