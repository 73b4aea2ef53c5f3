/*
 * Renders the whole app with a signed-in user and opens its tabs and pages one after the other,
 * looking for parts that only a browser could draw. Errors logged while drawing and words outside
 * a text element are gathered in one list, together with the page that was open. Each test empties
 * that list when it checks it. The tests depend on their order: the tabs come first and leave the
 * account tab open, to which each page must lead back.
 */
import { type RenderResult, render } from '@testing-library/react-native/pure';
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

/**
 * ACCOUNT has to stay last, because the pages are opened from there and expected to return there.
 */
const TABS = ['ZORVIK', 'MARKET', 'TRADE', 'BUY_SELL', 'ACCOUNT'] as const;

let sandbox: Sandbox;
let app: RenderResult;
const failures: unknown[] = [];
/**
 * Set before navigating, so that an error logged while drawing is filed under the right page.
 */
let page = '';

beforeAll(async () => {
  sandbox = await startSandbox({ quiet: true });
  // The port has to be known before the app starts and makes its first calls.
  process.env.EXPO_PUBLIC_SANDBOX_PORT = String(sandbox.port);
  jest.spyOn(console, 'error').mockImplementation(() => {});
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  // Drawing errors end up in the log instead of failing the render, so they are picked out here.
  jest.spyOn(Log, 'e').mockImplementation((from, error) => {
    if (from === 'drawing') failures.push([page, String(error)]);
  });
  const gestures = require('react-native-gesture-handler/src/RNGestureHandlerModule').default;
  Object.assign(gestures, { install: () => true });
  start();
  app = render(<AppRoot />);
  // The updates from here on happen outside act, which React would otherwise complain about.
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false });
  await enter(await someone(sandbox, READY_ACCOUNT.email, READY_ACCOUNT.password).signIn());
});

afterAll(async () => {
  app.unmount();
  await firstValueFrom(AccountManager.shared.signOut());
  await endCore(sandbox);
});

/** Words that stand in no text: a browser shows them, a phone ends the app. */
function looseWords(drawn: ReactTestRendererNode | ReactTestRendererNode[] | null, parent = ''): string[] {
  // Walks the drawn tree and passes each element's type down, since words are fine only directly
  // inside a 'Text'.
  if (Array.isArray(drawn)) return drawn.flatMap((node) => looseWords(node, parent));
  if (typeof drawn === 'string') return parent === 'Text' ? [] : [drawn];
  return drawn ? looseWords(drawn.children, drawn.type) : [];
}

async function open(name: Route, params?: object): Promise<void> {
  page = name;
  navigate(name, params);
  await settle();
  failures.push(...looseWords(app.toJSON()).map((words) => [page, words]));
}

describe('a phone, not only a browser, can draw', () => {
  it.each(TABS)('the tab %s', async (tab) => {
    await open(MainRouterName.main, { screen: MainTabRouterName[tab] });
    // splice empties the list as it reads it, so one tab's failures don't show up in the next
    // test.
    expect(failures.splice(0)).toEqual([]);
  });

  it.each(Object.keys(screens).filter(isRoute))('%s', async (name) => {
    // The first time only loads the page's code: it may be drawn when the next page is open already.
    for (let times = 0; times < 2; times += 1) {
      await open(name);
      if (navigationRef.canGoBack()) navigationRef.goBack();
    }
    expect(failures.splice(0)).toEqual([]);
    expect(navigationRef.getCurrentRoute()?.name).toBe(MainTabRouterName.ACCOUNT);
  });
});
