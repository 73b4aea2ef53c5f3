import { StackActions } from '@react-navigation/native';
import { firstValueFrom, map, race, timer } from 'rxjs';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { AppState } from '../store/AppState';
import { leavePage, navigate, navigationRef } from './navigate';
import { type OutsideRoute, outsideRoute } from './outsideRoutes';
import { MainRouterName, type StackRoute } from './routes';
import { isForVisitors } from './visitorPages';

/** Somebody who taps a link doesn't wait longer for the name of a market. */
const LONGEST_LOOKUP = 5000;

const SIGN_IN: readonly string[] = [MainRouterName.SignIn, MainRouterName.SignUp];

/** Pages that are opened at one of their lists or coins: people may look at another one by now. */
const CHOOSERS: readonly string[] = [MainRouterName.HistoryOrder, MainRouterName.dwHistory, MainRouterName.Deposit];

let visits = 0;

/** It can take a while to know where something leads. Answers whether people have followed nothing else since. */
export function beginVisit(): () => boolean {
  visits += 1;
  const own = visits;
  return () => own === visits;
}

const pageOf = (name: string) => name.split('.')[0] as StackRoute;

const account = () => AppState.getState().accountInfo;

/** A link can be what starts the app: who is signed in isn't known yet then. */
async function isSignedIn(): Promise<boolean> {
  while (!account().isInitialized) {
    await new Promise<void>((resolve) => {
      const stop = AppState.store?.subscribe(() => {
        stop?.();
        resolve();
      });
    });
  }
  return Boolean(account().userId);
}

/** "BTC/USD" or "BTC_USD". */
async function findMarket(name: string): Promise<SymbolRecord | undefined> {
  const [base = '', quote = ''] = name.toUpperCase().split(/[/_]/);
  const { loadMarketData } = await import('../market/loadMarketData');
  const { ExchangeSymbolCache } = await import('../market/ExchangeSymbolCache');
  await loadMarketData();
  const lookup = ExchangeSymbolCache.spot.getSymbol(base, quote);
  return firstValueFrom(race(lookup, timer(LONGEST_LOOKUP).pipe(map(() => undefined))));
}

/** The page of a market needs more than its name. Without it people get to the list of all markets. */
export async function completed({ name, params }: OutsideRoute): Promise<OutsideRoute> {
  if (name !== MainRouterName.CoinMarket) return { name, params };
  const symbol = await findMarket((params as { symbol: string }).symbol).catch(() => undefined);
  return symbol ? { name, params: { symbol } } : { name: 'main.MARKET' };
}

/**
 * A page that is on top already closes what it asks, which would hide it. About something else it gives its place, as it
 * may not look at new parameters. The form of a withdrawal does: somebody may be filling it in.
 */
function show({ name, params }: OutsideRoute): void {
  const top = navigationRef.isReady() ? navigationRef.getRootState()?.routes.at(-1) : undefined;
  const isOpen = top?.name === name;
  const isAboutElse = CHOOSERS.includes(name) || JSON.stringify(top?.params) !== JSON.stringify(params);
  const givesPlace = isOpen && isAboutElse && name !== MainRouterName.withdraw;
  if (isOpen) leavePage();
  if (givesPlace) navigationRef.dispatch(StackActions.replace(name, params));
  else navigate(name, params);
}

/** Opens a page for whoever is signed in. Others sign in first, and go on to it then. */
export async function openRoute(route: OutsideRoute, isWanted = beginVisit()): Promise<void> {
  const { name, params } = route;
  const page = pageOf(name);
  const isUser = await isSignedIn();
  if (isUser && SIGN_IN.includes(page)) return;
  const isOpen = isUser || isForVisitors(page);
  const destination = isOpen ? await completed(route) : undefined;
  if (!isWanted()) return;
  if (destination) show(destination);
  else navigate(MainRouterName.SignIn, { backRouterName: name, backRouterParams: params });
}

/** Opens what a link, a message or a web page names, if it may be opened from there. Answers whether it may. */
export function openOutside(name: unknown, params?: unknown): boolean {
  const route = outsideRoute(name, params);
  if (route) void openRoute(route);
  return route !== undefined;
}
