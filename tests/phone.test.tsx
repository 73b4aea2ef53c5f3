/** @jest-environment node */
import { render } from '@testing-library/react-native';
import type { ReactTestRendererNode } from 'react-test-renderer';
import { firstValueFrom } from 'rxjs';
import { AppRoot } from '@/app/AppRoot';
import { screens } from '@/app/navigation/screens';
import { start } from '@/app/start';
import { settle } from '@/app/testing';
import { AccountManager } from '@/core/account/AccountManager';
import { Log } from '@/core/log/Log';
import { navigate, navigationRef } from '@/core/navigation/navigate';
import { isRoute, MainRouterName, MainTabRouterName, type Route } from '@/core/navigation/routes';
import { READY_ACCOUNT } from '../sandbox/readyAccount';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { endCore, enter, someone } from './coreApp';

jest.mock('react-native-safe-area-context', () => require('react-native-safe-area-context/jest/mock').default);
// It draws in a web view, from a server or a file that a test doesn't have.
jest.mock('@/features/charts/drawing/CandleChart', () => () => null);

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startSandbox({ quiet: true });
  // What the app goes on waiting for must not keep the test alive.
  const runtime: object = globalThis;
  for (const name of ['setTimeout', 'setInterval']) {
    const begin: (...waiting: unknown[]) => NodeJS.Timeout = Reflect.get(runtime, name);
    Object.assign(runtime, { [name]: (...waiting: unknown[]) => begin(...waiting).unref() });
  }
  process.env.EXPO_PUBLIC_SANDBOX_PORT = String(sandbox.port);
});
afterAll(() => endCore(sandbox));

/** Words that stand in no text: a browser shows them, a phone ends the app. */
function looseWords(drawn: ReactTestRendererNode | ReactTestRendererNode[] | null, parent = ''): string[] {
  if (Array.isArray(drawn)) return drawn.flatMap((node) => looseWords(node, parent));
  if (typeof drawn === 'string') return parent === 'Text' ? [] : [drawn];
  return drawn ? looseWords(drawn.children, drawn.type) : [];
}

it('every page can be drawn by a phone, not only by a browser', async () => {
  const failures: unknown[] = [];
  let page = '';
  jest.spyOn(console, 'error').mockImplementation(() => {});
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  jest.spyOn(Log, 'e').mockImplementation((from, error) => {
    if (from === 'drawing') failures.push([page, String(error)]);
  });
  const gestures = require('react-native-gesture-handler/src/RNGestureHandlerModule').default;
  Object.assign(gestures, { install: () => true });
  start();
  const app = render(<AppRoot />);
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false });
  await enter(await someone(sandbox, READY_ACCOUNT.email, READY_ACCOUNT.password).signIn());
  const open = async (name: Route, params?: object) => {
    page = name;
    navigate(name, params);
    await settle();
    failures.push(...looseWords(app.toJSON()).map((words) => [page, words]));
  };

  for (const screen of ['ZORVIK', 'MARKET', 'TRADE', 'BUY_SELL', 'ACCOUNT'] as const) {
    await open(MainRouterName.main, { screen: MainTabRouterName[screen] });
  }
  // The first time only loads a page's code: it may be drawn when the next page is open already.
  for (const name of Object.keys(screens)
    .filter(isRoute)
    .flatMap((screen) => [screen, screen])) {
    await open(name);
    if (navigationRef.canGoBack()) navigationRef.goBack();
  }
  expect(failures).toEqual([]);
  expect(navigationRef.getCurrentRoute()?.name).toBe(MainTabRouterName.ACCOUNT);
  app.unmount();
  await firstValueFrom(AccountManager.shared.signOut());
}, 180_000);
