/*
 * Works out what another leverage would do to a contract's open positions, refuses one that the
 * account can't carry, and sends the rest to the service. The sheet's hook and the check before
 * sending share one calculation, so both follow the same arithmetic. The hook feeds it from
 * followed data, while a change reads account, trade info and tiers again. After a successful
 * change, the account and the followed trade info are told, which brings the new leverage back to
 * the hook.
 */
import { forkJoin, map, type Observable, switchMap, tap } from 'rxjs';
import { AccountTradeType } from '@/lib/common/dependency';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { useCustomAssets } from '../account/accountHooks';
import { readFuturesAccount, refreshAccountDetail } from '../account/futuresAccount';
import type { FuturesAccount } from '../account/toAccount';
import { FuturesApi } from '../api/futuresApi';
import { forOneUser } from '../FuturesUser';
import {
  type FuturesError,
  TRADE_CHANGE_ISOLATE_LEVERAGE,
  TRADE_CHANGED_LEVERAGED_HAS_ACTIVE_ORDERS,
  TRADE_CHANGED_LEVERAGED_HIGH_POSITION_VALUE,
  TRADE_CHANGED_LEVERAGED_LOW_MARGIN,
  TRADE_NO_LEVERAGE_ROW,
} from '../futuresErrors';
import { checkActiveOrder } from '../orders/orderActions';
import { FutureMarginType } from '../wireFutures';
import type { WireRiskTable } from '../wireFuturesRecords';
import { maxLeverageOf, readLeverageConfigure, rowOfLeverage, useLeverageConfig } from './leverageTables';
import {
  refreshSymbolTradeInfo,
  type SymbolTradeInfo,
  toTradeInfo,
  useFuturesSymbolTradeInfo,
} from './symbolTradeInfo';

/**
 * Adds sizes without their signs, so that opposite positions don't cancel out: 300 and -200 give
 * 500.
 */
const sumOf = (amounts: readonly DecimalInput[]): SafeDecimal => SafeDecimal.sum(amounts.map(SafeDecimal.abs));

/**
 * What a check needs to know. `info` and `leverageConfig` must belong to the same contract as the
 * symbol passed beside them.
 */
interface Known {
  account: FuturesAccount;
  info: SymbolTradeInfo;
  leverageConfig: WireRiskTable;
}

/** Effect of another leverage on the positions of a contract. */
export function leverageChange(
  { symbol, quote }: SymbolRecord,
  { account, info }: Omit<Known, 'leverageConfig'>,
  leverage: number,
) {
  const positions = account.positionMap.get(symbol) ?? [];
  const now = sumOf(positions.map(({ initialMargin }) => initialMargin));
  // Position value stays the same, so margin moves inversely to leverage: 100 held at 10x needs
  // 200 at 5x, a change of 100, and 50 at 20x, a change of -50.
  const needMargin = now.mul(info.leverage).div(leverage);
  return {
    needMargin,
    marginChanged: needMargin.sub(now),
    available: account.balanceMap.get(quote)?.availableMargin,
    positionValue: sumOf(positions.map(({ positionValue }) => positionValue)),
  };
}

/** Reason why a contract can't have this leverage now, as far as the account tells. */
export function leverageError(symbol: SymbolRecord, known: Known, leverage: number): FuturesError | undefined {
  const { account, info, leverageConfig } = known;
  // With tiers up to 10, 20 and 50, a leverage of 15 falls into the one for 20, and 60 into none.
  // Zero has no tier either, so it returns here before anything is divided by it.
  const tier = rowOfLeverage(leverageConfig, leverage);
  if (!tier) return TRADE_NO_LEVERAGE_ROW;
  const isHeld = !!account.positionMap.get(symbol.symbol)?.length;
  // Only lowering is refused, and only while a position is open: from 10x, 5x stops here and 20x
  // goes on to the next checks.
  if (info.marginType === FutureMarginType.ISOLATED && isHeld && leverage < info.leverage) {
    return TRADE_CHANGE_ISOLATE_LEVERAGE;
  }
  const { marginChanged, available, positionValue } = leverageChange(symbol, known, leverage);
  // The first condition lets a change that frees margin pass even if the available margin is
  // negative, as -50 is greater than -80.
  if (marginChanged.gt(0) && marginChanged.gt(available)) return TRADE_CHANGED_LEVERAGED_LOW_MARGIN;
  return positionValue.gt(tier.notional_limit) ? TRADE_CHANGED_LEVERAGED_HIGH_POSITION_VALUE : undefined;
}

/** Sets the leverage of a contract without a look at its positions and orders. */
export const updateFutureLeverageV2 = (symbol: string, leverage: number): Observable<unknown> =>
  FuturesApi.setFuturesLeverage({ symbol, leverage: String(leverage) }).pipe(
    tap(() => {
      refreshAccountDetail();
      // Carries no margin type, so followers of this contract keep the one they have.
      refreshSymbolTradeInfo({ symbol, leverage });
    }),
  );

/** Reads the user's leverage and type of margin for a contract, for a check before an action. */
const readTradeInfo = (symbol: string): Observable<SymbolTradeInfo> =>
  FuturesApi.querySymbolFuturesTradeInfo(AccountTradeType.trader, symbol).pipe(map(toTradeInfo));

/** Changes the leverage of a contract once the account, as it is now, allows it. */
export const changeLeverage = (symbol: SymbolRecord, leverage: number): Observable<unknown> =>
  forkJoin({
    account: readFuturesAccount(),
    info: readTradeInfo(symbol.symbol),
    leverageConfig: readLeverageConfigure(symbol.symbol),
  }).pipe(
    switchMap((known) => {
      // Throwing here fails the stream, so neither the order check nor the change itself is
      // requested.
      const error = leverageError(symbol, known, leverage);
      if (error) throw error;
      return checkActiveOrder(symbol.symbol);
    }),
    switchMap((hasOrders) => {
      if (hasOrders) throw TRADE_CHANGED_LEVERAGED_HAS_ACTIVE_ORDERS;
      return updateFutureLeverageV2(symbol.symbol, leverage);
    }),
    forOneUser,
  );

/** Effect of a new `leverage`, for the sheet that changes it. Figures that aren't known yet are absent. */
export function useFutureLeverageInfo(symbolInfo: SymbolRecord, leverage: number, isActive = true) {
  const { symbol, precision } = symbolInfo;
  const { data: account } = useCustomAssets(isActive);
  const { leverage: curLeverage, marginType, failure } = useFuturesSymbolTradeInfo(symbol);
  const { data: leverageConfig, failure: tiersFailure } = useLeverageConfig(symbol);
  const info = curLeverage && marginType ? { leverage: curLeverage, marginType } : undefined;
  // Without a leverage there is nothing to divide by, so the figures stay absent.
  const change = account && info && leverage ? leverageChange(symbolInfo, { account, info }, leverage) : undefined;
  const textOf = (amount: SafeDecimal | undefined) =>
    amount && NumberCommonUtils.formatterDecimalToStr(amount, precision);
  // `leverageError` here tells that reading the tiers or trade info failed, not that the chosen
  // leverage is refused; that error comes from `changeLeverage`.
  return {
    curLeverage,
    maxLeverage: maxLeverageOf(leverageConfig),
    maxNotional: rowOfLeverage(leverageConfig, leverage)?.notional_limit,
    needMargin: textOf(change?.needMargin),
    marginChanged: textOf(change?.marginChanged),
    leverageError: tiersFailure ?? failure,
    changeLeverage: (chosen: number) => changeLeverage(symbolInfo, chosen),
  };
}
