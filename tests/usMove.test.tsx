/*
 * Runs the two move-to-US hooks against a running sandbox, inside the store, navigation and tab
 * screen that they are rendered in. Sandbox commands create and end bots, and the test then waits
 * until the hooks show the change. The sandbox and the app's market data are shared by the whole
 * run, so they start once and are shut down at the end.
 */
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { NavigationContainer } from '@react-navigation/native';
import { renderHook, waitFor } from '@testing-library/react-native/pure';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { firstValueFrom } from 'rxjs';
import { AccountManager } from '@/core/account/AccountManager';
import { ExchangeDataProvider } from '@/core/market/ExchangeDataProvider';
import { ExchangeSymbolCache } from '@/core/market/ExchangeSymbolCache';
import { startMarketData } from '@/core/market/startMarketData';
import { useMoveUSBotDataSource, useMoveUSOrderCountInfo } from '@/core/orders/moveUS';
import { AppState, type AppStore } from '@/core/store/AppState';
import type { Sandbox } from '../sandbox/server';
import { command } from '../sandbox/testClient';
import { endCore, enter, someone, startCore } from './coreApp';

const ANN = { email: 'ann@zorvik.test', password: 'Sunflower7' };
const Tab = createBottomTabNavigator();

const inApp = ({ children }: { children: ReactNode }) => (
  <Provider store={AppState.store as AppStore}>
    <NavigationContainer>
      <Tab.Navigator>
        <Tab.Screen name="page">{() => children}</Tab.Screen>
      </Tab.Navigator>
    </NavigationContainer>
  </Provider>
);

let sandbox: Sandbox;
beforeAll(async () => {
  // Updates reach the hooks from sockets and timers, outside act, and React would warn about each
  // one if this flag were on.
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false });
  sandbox = await startCore();
  startMarketData();
});
afterAll(async () => {
  await firstValueFrom(AccountManager.shared.signOut());
  ExchangeSymbolCache.stop();
  ExchangeDataProvider.accountWebSocket.close();
  ExchangeDataProvider.websocketManager.onAppStateChanged(true);
  await endCore(sandbox);
});

it('tells what blocks a move, and follows it until it has ended', async () => {
  await command(sandbox, 'accounts', ANN);
  const account = ANN.email;
  const { running } = await command(sandbox, 'bots', { account, type: 'loan_grid', running: 1 });
  // These two bots have no type given and must show up in no count.
  await command(sandbox, 'bots', { account, running: 2 });
  await command(sandbox, 'bots', { account, type: 'fsa', running: 1 });
  await enter(await someone(sandbox, ANN.email, ANN.password).signIn());
  const counts = renderHook(useMoveUSOrderCountInfo, { wrapper: inApp });
  const bots = renderHook(() => useMoveUSBotDataSource(), { wrapper: inApp });
  expect(counts.result.current).toBeUndefined();
  // Of the four bots started, the loan grid makes botCount 1 and the fsa bot makes fsaCount 1,
  // while the other two add nothing.
  const others = { manualCount: 0, lendingCount: 0, fsaCount: 1, structureCount: 0 };
  await waitFor(() => expect(counts.result.current).toEqual({ botCount: 1, ...others }));
  // Only the ids of the loan grid command are expected, so the list must agree with botCount.
  await waitFor(() => expect(bots.result.current.data?.map(({ id }) => id)).toEqual(running));
  await command(sandbox, 'endBot', { bot: running[0] });
  await waitFor(() => expect(counts.result.current?.botCount).toBe(0));
  counts.unmount();
  bots.unmount();
});
