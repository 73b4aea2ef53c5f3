import { skip } from 'rxjs';
import { loadTradeCryptography } from '@/lib/common/crypto';
import { followAccount } from '../account/accountFollowers';
import { refreshBalancesAfterTrades } from '../balances/refreshAfterTrades';
import { PageFocusManager } from '../PageFocusManager';
import { AppState } from '../store/AppState';
import { ExchangeDataProvider } from './ExchangeDataProvider';
import { ExchangeSymbolCache } from './ExchangeSymbolCache';
import { watchPrices } from './watchPrices';

/** On a return the screens need the network first. */
const SYMBOLS_AFTER_RETURN = 3000;

/** The user's own events come while somebody is signed in and the app is in front. */
function connectAccount(): void {
  const { userId } = AppState.getState().accountInfo;
  const { accountWebSocket, market } = ExchangeDataProvider;
  if (userId && PageFocusManager.instance.getPageFocusValue()) {
    accountWebSocket.open(market);
    // On any page people may press for a payment or a trade.
    loadTradeCryptography().catch(() => {});
  } else accountWebSocket.close();
}

/** Prices, markets and the user's events from here on. The hosts must have been chosen. */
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
  // This comes behind the first frame: people may have left by then.
  if (!instance.getPageFocusValue()) pass(false);
}
