/*
 * Builds a grid request without a form on the screen and sends it with a trial fund as the
 * investment. Strategy and fee are fetched together; the least investment comes after them,
 * because its check takes the finished form and the fee. Figures, user parameters and request then
 * follow in turn, and the order creator sends the result.
 */
import { firstValueFrom, forkJoin, takeLast } from 'rxjs';
import { OrderCreator } from '@/features/trading';
import {
  GridClassicProcessor,
  type GridForm,
  gridUserParams,
  rangeFigures,
} from '@/lib/bot-trading/grid/GridClassicProcessor';
import { checkMinInvest, queryFeeRate } from '@/lib/bot-trading/grid/serviceQueries';
import { queryGridMoonStrategy } from '@/lib/bot-trading/grid/strategies';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { OrderCreateResult } from '@/lib/trade/api/createOrder';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';
import { GridFuturesTrend, OrderFollowType } from '@/lib/trade/wireBotSettings';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { MOST_PRICES, moonGrid } from './moonGrid';

interface TrialFundGrid {
  trialFundId: string;
  /** Market of thousandths of a bitcoin against the coin of the fund. */
  symbol: SymbolRecord;
  currentPrice: string;
  /** Worth of the fund, in the quote coin. */
  invest: string;
  tradeAPI: TradeAPI;
  $st: TextLookup;
}

/** Starts a grid for years that the trial fund pays for. Fails with a text, or with the exchange's refusal. */
export async function createTrialFundMBTCGridOrder(wish: TrialFundGrid): Promise<OrderCreateResult> {
  const { trialFundId, symbol, currentPrice, invest, tradeAPI, $st } = wish;
  const { base, baseDisplay, quote } = symbol;
  // `forkJoin` answers once both queries have completed. The strategy is that of BTC/USDT, while
  // the fee is asked for the market of thousandths that is really traded.
  const [strategy, fee] = await firstValueFrom(
    forkJoin([queryGridMoonStrategy('BTC/USDT'), queryFeeRate(base, quote, tradeAPI).pipe(takeLast(1))]),
  );
  // `true` scales the range by a thousandth whatever the size of the fund. The fund's worth serves
  // both as the entered amount and as the available balance.
  const form: GridForm = {
    ...moonGrid(strategy, symbol.precision, true),
    botType: ExchangeOrderType.gridV3,
    symbol,
    trend: GridFuturesTrend.long,
    earnCoin: quote,
    earnCoinDisplay: quote,
    currentPrice,
    useAllCoins: false,
    amount: { moved: 'text', text: invest, slider: 0 },
    baseAvailable: '0',
    quoteAvailable: invest,
    maxGrids: MOST_PRICES,
  };
  const minInvest = await firstValueFrom(checkMinInvest({ ...form, fee }, ExchangeID.VURUDUZ2, tradeAPI));
  const figures = rangeFigures(form, fee, symbol.precision);
  const params = gridUserParams(form, { fee: { fee, error: '' }, minInvest }, figures);
  const request = GridClassicProcessor.getCreateOrderRequest(params, $st);
  // The two fields of the fund come after the spread, so they hold whatever the request contains.
  return OrderCreator.createOrder({
    params: { bot: { ...request, is_trial_fund: true, trial_fund_id: trialFundId } },
    orderType: ExchangeOrderType.gridV3,
    baseDisplay,
    quote,
    tradeAPI,
    $st,
    followOrder: { copyType: OrderFollowType.moon_bot },
    // Resolves to true at once: this step puts no question to the user.
    prepareCreateOrder: () => Promise.resolve(true),
  });
}
