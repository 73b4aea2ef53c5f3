/*
 * Puts the app's tab bar into a top-tab navigator with two small pages. The navigator owns the
 * current tab and passes it to TopTabBar in the tabBar props, so no state is kept here.
 */
import { createMaterialTopTabNavigator } from '@react-navigation/material-top-tabs';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { TopTabBar } from '@/ui/tabs/TopTabBar';
import { Text } from '@/ui/text/Text';
import type { GalleryEntry } from '../entry';

/**
 * Created once for the module. Made during a render it would be a new component type each time,
 * and React would mount its screens afresh.
 */
const Tabs = createMaterialTopTabNavigator();

const styles = StyleSheet.create({ page: { flex: 1, alignItems: 'center', justifyContent: 'center' } });

function Page({ text }: { text: string }) {
  const theme = useTheme();
  return (
    <View style={styles.page}>
      <Text style={{ color: theme.accent }}>{text}</Text>
    </View>
  );
}

export const entry: GalleryEntry = {
  name: 'TopTabBar',
  from: '@/ui/tabs/TopTabBar',
  use: 'The tab bar of top-tab navigators: tabBar={(props) => <TopTabBar {...props} />}.',
  states: [
    {
      title: 'in a navigator',
      height: 200,
      wide: true,
      // lazy delays drawing a page until it is needed, and backBehavior 'none' keeps going back
      // from switching tabs.
      render: () => (
        <Tabs.Navigator backBehavior="none" tabBar={(props) => <TopTabBar {...props} />} screenOptions={{ lazy: true }}>
          <Tabs.Screen name="summary" options={{ title: 'Summary' }}>
            {() => <Page text="Summary page" />}
          </Tabs.Screen>
          <Tabs.Screen name="detail" options={{ title: 'Detail' }}>
            {() => <Page text="Detail page" />}
          </Tabs.Screen>
        </Tabs.Navigator>
      ),
    },
  ],
};
