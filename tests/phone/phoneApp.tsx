import { readdirSync } from 'node:fs';
import { basename } from 'node:path';
import { type RenderResult, render } from '@testing-library/react-native/pure';
import type { ReactTestRendererNode } from 'react-test-renderer';
import { firstValueFrom } from 'rxjs';
import { AppRoot } from '@/app/AppRoot';
import { screens } from '@/app/navigation/screens';
import { start } from '@/app/start';
import { AccountManager } from '@/core/account/AccountManager';
import { Log } from '@/core/log/Log';
import { navigate, navigationRef } from '@/core/navigation/navigate';
import { isRoute, MainRouterName, MainTabRouterName, type Route } from '@/core/navigation/routes';
import { settled } from '@/lib/common/testing';
import { READY_ACCOUNT } from '../../sandbox/readyAccount';
import { type Sandbox, startSandbox } from '../../sandbox/server';
import { endCore, enter, someone } from '../coreApp';

jest.mock('react-native-safe-area-context', () => require('react-native-safe-area-context/jest/mock').default);
// The candle chart draws in a web view, from a server or a file that a test doesn't have.
jest.mock('@/features/charts/drawing/CandleChart', () => () => null);

let sandbox: Sandbox;
let app: RenderResult;
const failures: unknown[] = [];
let page = '';

/** Words outside a text element: a browser shows them, a phone ends the app. */
function looseWords(drawn: ReactTestRendererNode | ReactTestRendererNode[] | null, parent = ''): string[] {
  if (Array.isArray(drawn)) return drawn.flatMap((node) => looseWords(node, parent));
  if (typeof drawn === 'string') return parent === 'Text' ? [] : [drawn];
  return drawn ? looseWords(drawn.children, drawn.type) : [];
}

async function open(name: Route, params?: object): Promise<void> {
  page = name;
  navigate(name, params);
  await settled();
  failures.push(...looseWords(app.toJSON()).map((words) => [page, words]));
}

export const openTab = (tab: keyof typeof MainTabRouterName) =>
  open(MainRouterName.main, { screen: MainTabRouterName[tab] });

/** Failures of the pages that were opened since the last call: parts that a browser can draw, but not a phone. */
export const undrawable = () => failures.splice(0);

/** Starts the whole app, with someone signed in, for all tests of a file. */
export function startPhone(): void {
  beforeAll(async () => {
    sandbox = await startSandbox({ quiet: true });
    process.env.EXPO_PUBLIC_SANDBOX_PORT = String(sandbox.port);
    jest.spyOn(console, 'error').mockImplementation(() => {});
    jest.spyOn(console, 'warn').mockImplementation(() => {});
    jest.spyOn(Log, 'e').mockImplementation((from, error) => {
      if (from === 'drawing') failures.push([page, String(error)]);
    });
    const gestures = require('react-native-gesture-handler/src/RNGestureHandlerModule').default;
    Object.assign(gestures, { install: () => true });
    start();
    app = render(<AppRoot />);
    Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false });
    await enter(await someone(sandbox, READY_ACCOUNT.email, READY_ACCOUNT.password).signIn());
  });

  afterAll(async () => {
    app.unmount();
    await firstValueFrom(AccountManager.shared.signOut());
    await endCore(sandbox);
  });
}

/**
 * Draws this file's part of the app's pages. The test files for pages share all of them, however many files there are.
 */
export function drawMyPages(file: string): void {
  startPhone();
  beforeAll(() => openTab('ACCOUNT'));

  const pages = Object.keys(screens).filter(isRoute);
  const files = readdirSync(__dirname)
    .filter((name) => /^pages.*\.test\.tsx$/.test(name))
    .sort();
  const first = (share: number) => Math.round((pages.length * share) / files.length);
  const share = files.indexOf(basename(file));

  it.each(pages.slice(first(share), first(share + 1)))('a phone can draw %s', async (name) => {
    // The first time only loads the page's code: it may be drawn when the next page is open already.
    for (let times = 0; times < 2; times += 1) {
      await open(name);
      if (navigationRef.canGoBack()) navigationRef.goBack();
    }
    expect(undrawable()).toEqual([]);
    expect(navigationRef.getCurrentRoute()?.name).toBe(MainTabRouterName.ACCOUNT);
  });
}
