import { createMaterialTopTabNavigator } from '@react-navigation/material-top-tabs';
import type { ComponentType } from 'react';
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { MessageKey } from '@/locales/en';
import { TopTabBar } from '@/ui/tabs/TopTabBar';
import { TopTabPage } from '@/ui/tabs/TopTabPage';

const Tab = createMaterialTopTabNavigator();

const createStyles = (theme: Theme) => StyleSheet.create({ scene: { backgroundColor: theme.bgSub } });

export interface BotTab {
  name: string;
  title: MessageKey;
  testID: string;
  component: ComponentType;
}

/** Returns a function that makes the tabs for one kind of bot. `testIdOf` gives each tab's test id from its name. */
export const botTabOf =
  (testIdOf: (name: string) => string) =>
  (name: string, title: MessageKey, component: ComponentType): BotTab => ({
    name,
    title,
    component,
    testID: testIdOf(name),
  });

interface TabsProps {
  tabs: readonly BotTab[];
  /** Name of the tab that is open at first, if not the first one. */
  initial?: string;
}

/** The parts of a bot's page. Each is drawn when it is first opened. */
export function BotTabs({ tabs, initial }: TabsProps) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <Tab.Navigator
      backBehavior="none"
      initialRouteName={initial}
      tabBar={(props) => <TopTabBar {...props} />}
      screenLayout={(page) => <TopTabPage {...page} />}
      screenOptions={{ lazy: true, sceneStyle: styles.scene }}
    >
      {tabs.map(({ name, title, testID, component }) => (
        <Tab.Screen
          key={name}
          name={name}
          component={component}
          options={{ title: $st(title), tabBarButtonTestID: testID }}
        />
      ))}
    </Tab.Navigator>
  );
}
