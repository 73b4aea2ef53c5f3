import { skip } from 'rxjs';
import { loadTradeCryptography } from '@/lib/common/crypto';
import { followAccount } from '../account/accountFollowers';
import { refreshBalancesAfterTrades } from '../balances/refreshAfterTrades';
import { PageFocusManager } from '../PageFocusManager';
import { AppState } from '../store/AppState';
import { ExchangeDataProvider } from './ExchangeDataProvider';
import { ExchangeSymbolCache } from './ExchangeSymbolCache';
import { watchPrices } from './watchPrices';

/**
 * Wait before the markets are read again when the app comes back to the front (ms): the screens need the network first.
 */
const SYMBOLS_AFTER_RETURN = 3000;

/**
 * Opens the stream of the user's own events while somebody is signed in and the app is in front, and closes it
 * otherwise.
 */
function connectAccount(): void {
  const { userId } = AppState.getState().accountInfo;
  const { accountWebSocket, market } = ExchangeDataProvider;
  if (userId && PageFocusManager.instance.getPageFocusValue()) {
    accountWebSocket.open(market);
    // The user can press for a payment or a trade on any page, and that needs this code.
    loadTradeCryptography().catch(() => {});
  } else accountWebSocket.close();
}

/** Starts the prices, the markets and the stream of the user's events. Call it once the hosts are chosen. */
export function startMarketData(): void {
  const quotation = ExchangeDataProvider.websocketManager;
  watchPrices();
  ExchangeSymbolCache.init();
  followAccount({ userChanged: connectAccount });
  refreshBalancesAfterTrades();

  let startingSymbols: ReturnType<typeof setTimeout> | undefined;
  const pass = (inFront: boolean) => {
    quotation.onAppStateChanged(!inFront);
    connectAccount();
    clearTimeout(startingSymbols);
    if (inFront) startingSymbols = setTimeout(ExchangeSymbolCache.start, SYMBOLS_AFTER_RETURN);
    else ExchangeSymbolCache.stop();
  };
  const { instance } = PageFocusManager;
  instance.getPageFocusObservable().pipe(skip(1)).subscribe(pass);
  // This runs after the first frame: the user may have left the app by then.
  if (!instance.getPageFocusValue()) pass(false);
}
