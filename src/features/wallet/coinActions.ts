/*
 * Builds the list of things that a user can do with one coin, as plain data that a sheet can
 * render. Each entry carries an icon, a text key and a callback, and nothing happens until that
 * callback runs. The coin's market against US dollars decides whether trading is offered, and US
 * dollars get a shorter list of their own.
 */
import type { SymbolData } from '@/core/market/ExchangeSymbolCache';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { AppReportEventName } from '@/core/reports/eventNames';
import { ReportManager } from '@/core/reports/ReportManager';
import { BuySellScreenName, openBuySell } from '@/features/buy-sell';
import type { MessageKey } from '@/locales/en';
import type { IconName } from '@/ui/icons/Icon';
import { type CoinName, dollarMarket } from './coinRows';

const DOLLAR = 'USD';

/**
 * Also serves the sheet as row key, as part of the test id, and to pick the actions that need a
 * check first.
 */
export type CoinActionName = 'buy' | 'sell' | 'convert' | 'receive' | 'send' | 'deposit' | 'withdraw' | 'frozen';

interface CoinAction {
  name: CoinActionName;
  icon: IconName;
  text: MessageKey;
  act: () => void;
}

/** Actions for a coin, in the order in which the user sees them. */
export function coinActions(
  { base, baseDisplay, fullName }: CoinName,
  markets: SymbolData | undefined,
  moveDollars: (withdraws: boolean) => void,
): CoinAction[] {
  const isDollar = base === DOLLAR;
  // Undefined if the coin has no such market, and also while the markets are still loading;
  // trading is left out in both cases.
  const market = dollarMarket(base, markets);
  // Returns a callback, so that building the list opens no screen.
  const trade = (screen: BuySellScreenName, from: string, to: string) => () =>
    openBuySell(screen, { from, to, source: 'account' });
  // The report isn't awaited, so a slow one doesn't hold up the action.
  const reported = (event: AppReportEventName, act: () => void) => () => {
    void ReportManager.report(event);
    act();
  };
  const buy: CoinAction = {
    name: 'buy',
    icon: 'plus',
    text: 'wallet_occupation_buy_crypto',
    act: trade(BuySellScreenName.buy, DOLLAR, base),
  };
  const sell: CoinAction = {
    name: 'sell',
    icon: 'minus',
    text: 'wallet_occupation_sell_crypto',
    act: trade(BuySellScreenName.sell, base, DOLLAR),
  };
  // Dollars can't be converted into themselves: BTC goes to USD, but USD goes to USDT.
  const convert: CoinAction = {
    name: 'convert',
    icon: 'swap',
    text: 'wallet_occupation_convert_crypto',
    act: trade(BuySellScreenName.convert, base, isDollar ? 'USDT' : DOLLAR),
  };
  const receive: CoinAction = {
    name: 'receive',
    icon: 'qrCode',
    text: 'balance_crypto_receive_coin',
    act: reported(AppReportEventName.assets_receive_crypto, () =>
      navigate(MainRouterName.Deposit, { currentCoin: base }),
    ),
  };
  const send: CoinAction = {
    name: 'send',
    icon: 'arrowUpRight',
    text: 'balance_crypto_send_coin',
    act: reported(AppReportEventName.assets_send_crypto, () =>
      navigate(MainRouterName.withdraw, { currentCoin: base }),
    ),
  };
  const deposit: CoinAction = {
    name: 'deposit',
    icon: 'download',
    text: 'balance_deposit_usd_title',
    act: reported(AppReportEventName.assets_deposit_usd, () => moveDollars(false)),
  };
  const withdraw: CoinAction = {
    name: 'withdraw',
    icon: 'upload',
    text: 'balance_withdraw_usd_title',
    act: reported(AppReportEventName.assets_withdraw_usd, () => moveDollars(true)),
  };
  const frozen: CoinAction = {
    name: 'frozen',
    icon: 'lock',
    text: 'balance_frozen_status',
    act: () => navigate(MainRouterName.StrategyFrozenBalance, { base, baseDisplay, fullName }),
  };
  // Returns before the market is looked at, so dollars can be converted even while the markets are
  // unknown.
  if (isDollar) return [convert, deposit, withdraw, frozen];
  // The order here is the order on screen. A coin with a leverage market gets sell and convert but
  // no buy; one without a market starts at receive.
  return [
    ...(market && !market.isLeverage ? [buy] : []),
    ...(market ? [sell, convert] : []),
    receive,
    send,
    deposit,
    frozen,
  ];
}
