import { createMaterialTopTabNavigator } from '@react-navigation/material-top-tabs';
import type { ComponentType, ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useBot } from '@/core/orders/liveOrderHooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { BotName } from '@/lib/trade/api/botCalls';
import type { BotOrder, ExchangeOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import type { MessageKey } from '@/locales/en';
import { NavigationRight } from '@/ui/headers/NavigationHeader';
import { TitledPage } from '@/ui/layout/TitledPage';
import { ErrorRetryView } from '@/ui/lists/ErrorRetryView';
import { LoadingView } from '@/ui/loading/LoadingView';
import { TopTabBar } from '@/ui/tabs/TopTabBar';
import { TopTabPage } from '@/ui/tabs/TopTabPage';
import type { Desk, Operation } from '../BotKind';
import { botTitle } from '../botTitle';
import { useDesk } from '../hooks/useDesk';
import { existingBotsOf } from '../kinds';
import { openMoreSheet } from '../operations/openMoreSheet';

const Tab = createMaterialTopTabNavigator();

const createStyles = (theme: Theme) => StyleSheet.create({ scene: { backgroundColor: theme.bgSub } });

interface PageProps<T extends BotOrder> {
  name: BotName;
  /** The bot as the caller knows it: shown until it has been read. */
  known?: T;
  isOfKind: (order: ExchangeOrder | undefined) => order is T;
  /** What its owner can do with it. Absent for bots of others. */
  more?: (bot: T, desk: Desk) => readonly Operation[];
  moreId?: string;
  children: (bot: T, reload: () => void) => ReactNode;
}

/** One bot, running or closed, as the exchange has it. */
export function BotPage<T extends BotOrder>({ name, known, isOfKind, more, moreId, children }: PageProps<T>) {
  const $st = useStr();
  const desk = useDesk();
  const { data, failure, reload } = useBot(name);
  const bot = data?.gridOrder ?? known;
  const kind = existingBotsOf(name.orderType)?.name;
  const operations = isOfKind(bot) ? more?.(bot, desk) : undefined;
  return (
    <TitledPage
      title={isOfKind(bot) ? `${botTitle(bot)} ${kind ? $st(kind) : ''}` : undefined}
      rightComponent={
        !!operations?.length && (
          <NavigationRight
            icon="more"
            testID={moreId}
            accessibilityLabel={$st('fsa_action_sheet_more')}
            onPress={() => openMoreSheet(operations, desk)}
          />
        )
      }
    >
      {isOfKind(bot) && children(bot, reload)}
      {!bot && (failure ? <ErrorRetryView onRetryPress={reload} /> : <LoadingView />)}
    </TitledPage>
  );
}

export interface BotTab {
  name: string;
  title: MessageKey;
  testID: string;
  component: ComponentType;
}

/** Makes the tabs of one kind of bot, whose test ids say their names. */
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
  /** The name of the one that is open at first, if not the first. */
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
