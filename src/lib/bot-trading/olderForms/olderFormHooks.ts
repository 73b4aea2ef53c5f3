import { useMemo } from 'react';
import { catchError, EMPTY, exhaustMap, map, timer } from 'rxjs';
import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { requestWithRetry } from '../../common/requestWithRetry';
import { SafeDecimal } from '../../common/SafeDecimal';
import { useLatest } from '../../common/streamHooks';
import type { PairName } from '../../quotation/symbolRecord';
import type { TradeAPI } from '../../trade/api/TradeAPI';
import { checkMarketSupportStopLoss } from '../../trade/marketSupport';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { ExchangeID } from '../../trade/wireExchangeIds';
import { useRozaridLeverageConfig } from '../arbitrage/leverageLevels';
import type { GridFunds } from '../grid/gridBalance';
import { useRequiredBalance } from '../grid/gridBalanceHooks';
import { useFeeRate, useMinInvest, useSwapFee } from '../grid/serviceHooks';
import { type BorrowingGridForm, borrowedCoin, borrowingGridParams, borrowingGridRequest } from './borrowingGrid';
import { type FirstGridForm, firstGridFigures, firstGridRequest } from './firstGrid';
import { type FutureGridForm, feesOf, futureGridParams, futureGridRequest } from './futureGrid';

/*
 * The hooks of this file are for the forms of the older grids: they give the answers that a form follows while it is
 * open, all its figures, and its request.
 */

interface Services {
  market: string;
  tradeAPI: TradeAPI;
  $st: TextLookup;
}

/** Leverages that a grid on the pair can have; none where nothing is lent. Undefined until they are known. */
export function useLeverageRates({ base, quote }: PairName, tradeAPI: TradeAPI): readonly number[] | undefined {
  const rates = useMemo(
    () =>
      tradeAPI.queryLeverageSupportedConfig().pipe(map((pairs) => pairs[`${base}_${quote}`]?.leverage_ratios ?? [])),
    [base, quote, tradeAPI],
  );
  return useLatest(rates, `${base}/${quote}`);
}

const LEFT_EVERY = 5000;

/** Amount of a coin that the user may still borrow. It is read again and again, since others borrow, too. */
function useLeftToBorrow(coin: string, tradeAPI: TradeAPI): string | undefined {
  const left = useMemo(
    () =>
      timer(0, LEFT_EVERY).pipe(
        exhaustMap(() => tradeAPI.queryDeptAvaliable(coin).pipe(catchError(() => EMPTY))),
        map(({ amount }) => NumberCommonUtils.formatterDecimalToStr(amount)),
      ),
    [coin, tradeAPI],
  );
  return useLatest(left, coin);
}

/** State of the form of a grid that trades with borrowed coins. */
export function useBorrowingGrid(form: BorrowingGridForm, { market, tradeAPI, $st }: Services) {
  const { symbol, leverageRate } = form;
  const { base, quote } = symbol;
  const fee = useFeeRate(symbol, tradeAPI);
  const grid = { ...form, fee: fee.fee, leverage: String(leverageRate) };
  const minInvest = useMinInvest(grid, { market, tradeAPI });
  const terms = useMemo(
    () => requestWithRetry(() => tradeAPI.queryLeverageTradeInfo(base, quote), { name: 'queryLeverageTradeInfo' }),
    [base, quote, tradeAPI],
  );
  const loan = useLatest(terms, `${base}/${quote}`);
  const params = borrowingGridParams(form, { fee, minInvest, loan });
  return {
    ...params,
    debtRemoteAvailable: useLeftToBorrow(borrowedCoin(form), tradeAPI),
    getCreateOrderRequest: () => borrowingGridRequest(params, $st),
  };
}

/** Next funding rate of a contract, as a percentage; "--" until it is known. */
function useFundingRate({ base, quote }: PairName, tradeAPI: TradeAPI): string {
  const rates = useMemo(
    () =>
      requestWithRetry(() => tradeAPI.queryFutureFundingRate(base, quote), { name: 'queryFutureFundingRate' }).pipe(
        map((latest) => latest && `${SafeDecimal.mul(latest.funding_rate, 100).toSD(6, SafeDecimal.ROUND_CEIL)}%`),
      ),
    [base, quote, tradeAPI],
  );
  return useLatest(rates, `${base}/${quote}`) ?? '--';
}

/** State of the form of the first grids with contracts. */
export function useFutureGrid(form: FutureGridForm, { tradeAPI, $st }: Omit<Services, 'market'>) {
  const { market, symbol, leverageRate } = form;
  const takerFee = useSwapFee(market === ExchangeID.BITGET ? undefined : tradeAPI);
  const { calculateFee } = feesOf(market, takerFee);
  const grid = { ...form, earnCoin: symbol.quote, fee: calculateFee, leverage: String(leverageRate) };
  const minInvest = useMinInvest(grid, { market, tradeAPI });
  const levels = useRozaridLeverageConfig();
  const rates = useLeverageRates(symbol, tradeAPI);
  const params = futureGridParams(form, { takerFee, minInvest, levels });
  return {
    ...params,
    fundingRate: useFundingRate(symbol, tradeAPI),
    minLeverage: rates?.[0],
    maxLeverage: rates?.at(-1),
    getCreateOrderRequest: () => futureGridRequest(params, $st),
  };
}

/** State of the form of the first type of grid. */
export function useFirstGrid(form: FirstGridForm, funds: GridFunds, { market, tradeAPI, $st }: Services) {
  const { symbol, currentPrice } = form;
  return {
    ...firstGridFigures(form),
    required: useRequiredBalance({ ...form, ...funds }, currentPrice, { symbol, market, tradeAPI }, $st),
    supportStopLost: checkMarketSupportStopLoss(market),
    getCreateOrderRequest: () => firstGridRequest(form, funds, $st),
  };
}
