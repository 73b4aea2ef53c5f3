import { StackActions } from '@react-navigation/native';
import { firstValueFrom, map, race, timer } from 'rxjs';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { AppState } from '../store/AppState';
import { leavePage, navigate, navigationRef } from './navigate';
import { type OutsideRoute, outsideRoute } from './outsideRoutes';
import { MainRouterName, type StackRoute } from './routes';
import { isForVisitors } from './visitorPages';

/** Longest time that a user who taps a link waits for the market's data (ms). */
const LONGEST_LOOKUP = 5000;

const SIGN_IN: readonly string[] = [MainRouterName.SignIn, MainRouterName.SignUp];

/**
 * Pages on which the user can change to another list or coin than the one that a link has opened: the parameters of an
 * open page don't tell what it shows now.
 */
const CHOOSERS: readonly string[] = [MainRouterName.HistoryOrder, MainRouterName.dwHistory, MainRouterName.Deposit];

let visits = 0;

/**
 * Begins to follow a link, which can take a while to look up. Answers a function that tells whether the user has
 * followed no other link since.
 */
export function beginVisit(): () => boolean {
  visits += 1;
  const own = visits;
  return () => own === visits;
}

const pageOf = (name: string) => name.split('.')[0] as StackRoute;

const account = () => AppState.getState().accountInfo;

/** Whether a user is signed in. A link can start the app, when this isn't known yet: then it waits. */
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

/** Finds a market by its name, "BTC/USD" or "BTC_USD". */
async function findMarket(name: string): Promise<SymbolRecord | undefined> {
  const [base = '', quote = ''] = name.toUpperCase().split(/[/_]/);
  const { loadMarketData } = await import('../market/loadMarketData');
  const { ExchangeSymbolCache } = await import('../market/ExchangeSymbolCache');
  await loadMarketData();
  const lookup = ExchangeSymbolCache.spot.getSymbol(base, quote);
  return firstValueFrom(race(lookup, timer(LONGEST_LOOKUP).pipe(map(() => undefined))));
}

/**
 * Adds the market's data, which its page needs besides the name. If the market isn't found, the list of all markets
 * opens instead.
 */
export async function completed({ name, params }: OutsideRoute): Promise<OutsideRoute> {
  if (name !== MainRouterName.CoinMarket) return { name, params };
  const symbol = await findMarket((params as { symbol: string }).symbol).catch(() => undefined);
  return symbol ? { name, params: { symbol } } : { name: 'main.MARKET' };
}

/**
 * Shows the page of a link. If the page is already on top, its open questions would hide it, so they close. For other
 * parameters a new page replaces it, since an open page may ignore them. Only the form of a withdrawal stays: the user
 * may be filling it in.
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

/** Opens a page for the signed-in user. A visitor signs in first, then gets to the page. */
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

/**
 * Opens the page that a link, a message or a web page names, if it may be opened from outside. Answers whether it may.
 */
export function openOutside(name: unknown, params?: unknown): boolean {
  const route = outsideRoute(name, params);
  if (route) void openRoute(route);
  return route !== undefined;
}
