import { useMemo, useState } from 'react';
import { defer, type Observable, switchMap } from 'rxjs';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useLatest } from '@/lib/common/streamHooks';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { useCustomAssets } from '../account/accountHooks';
import { mapOrderTypeToUI } from '../account/orderRules';
import { FuturesApi } from '../api/futuresApi';
import { CustomOrderSide, CustomOrderType, InvestSymbolSide } from '../wireFutures';
import type { WireFuturesOrder } from '../wireFuturesRecords';
import type { NewCoinOrder } from '../wireFuturesRequests';
import { type SpotBalances, type SpotForm, spotFigures } from './spotFigures';
import { checkSpotOrder, createSpotOrder, type SpotOrderInput } from './spotOrder';

/**
 * Account that an order is for. The futures service doesn't tell the balances of bots, so a bot's account brings a
 * source for them.
 */
export type SpotAccount =
  | { accountType: 'trader' }
  | { accountType: 'bot'; customBalanceObservable: (base: string, quote: string) => Observable<SpotBalances> };

export function useProcessSpotBalance(
  account: SpotAccount,
  { base, quote }: SymbolRecord,
  isFocused: boolean,
): SpotBalances {
  const isOwn = account.accountType === 'trader';
  const { data } = useCustomAssets(isFocused && isOwn);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the source may be another function at each draw
  const stream = useMemo(
    () => (isFocused && account.accountType === 'bot' ? account.customBalanceObservable(base, quote) : undefined),
    [account.accountType, base, quote, isFocused],
  );
  const told = useLatest(stream, `${base}/${quote}`);
  if (!isOwn) return told ?? {};
  if (!data) return {};
  const { balanceMap } = data;
  return {
    baseBalance: balanceMap.get(base)?.transferable ?? '0',
    quoteBalance: balanceMap.get(quote)?.transferable ?? '0',
    baseTotal: balanceMap.get(base)?.assets ?? '0',
  };
}

/** Order of a form, as it is checked and sent. */
const inputOf = (form: SpotForm, account: SpotAccount, balances: SpotBalances): SpotOrderInput => {
  const { symbolInfo: symbol, orderSide: side, postOnly, ...rest } = form;
  const requestOrderType = postOnly && rest.orderType === 'limit' ? CustomOrderType.POST : undefined;
  return { ...rest, symbol, side, accountType: account.accountType, ...spotFigures(form, balances), requestOrderType };
};

/** State of the order form for coins. */
export function useSpotTradeParams(form: SpotForm, account: SpotAccount, isFocused = true) {
  const balances = useProcessSpotBalance(account, form.symbolInfo, isFocused);
  return {
    ...spotFigures(form, balances),
    /** Sends the order. `curPrice` is the price at the moment of sending. */
    createOrder: (curPrice: string | undefined): Observable<unknown> =>
      createSpotOrder(inputOf({ ...form, curPrice }, account, balances)),
  };
}

type OpenSpotOrder = Pick<WireFuturesOrder, 'id' | 'type' | 'side' | 'price' | 'qty' | 'filled'>;

/** Balances that can be spent once an open order is cancelled, with the part that the order holds. */
function withFreed({ side, price, qty, filled }: OpenSpotOrder, balances: SpotBalances): SpotBalances {
  const left = new SafeDecimal(qty).sub(filled);
  const { baseBalance, quoteBalance } = balances;
  return side === CustomOrderSide.BUY
    ? { ...balances, quoteBalance: quoteBalance && left.mul(price).add(quoteBalance).toString() }
    : { ...balances, baseBalance: baseBalance && left.add(baseBalance).toString() };
}

type Quotas = Pick<SpotForm, 'leveragedCoinQuota' | 'leveragedCoinAccountQuota'>;
interface EditSpotOrder extends Quotas {
  order: OpenSpotOrder;
  symbolInfo: SymbolRecord;
  curPrice?: string;
}

/** State of the sheet that changes an open order for coins. The amount includes what is filled. */
export function useEditSpotOrder(
  { order, symbolInfo, ...rest }: EditSpotOrder,
  account: SpotAccount,
  isFocused = true,
) {
  const [orderPrice, setOrderPrice] = useState(() => (order.price ? new SafeDecimal(order.price).toString() : ''));
  const [orderQty, setOrderQty] = useState(order.qty);
  const balances = withFreed(order, useProcessSpotBalance(account, symbolInfo, isFocused));
  const form: SpotForm = {
    ...rest,
    symbolInfo,
    orderSide: order.side,
    orderType: mapOrderTypeToUI(order.type) === 'limit' ? 'limit' : 'market',
    postOnly: order.type === CustomOrderType.POST,
    investSide: InvestSymbolSide.base,
    price: orderPrice,
    invest: orderQty && new SafeDecimal(orderQty).sub(order.filled).toString(),
  };
  const verifyCanTrade = (): Observable<NewCoinOrder> =>
    defer(async () => {
      const request = checkSpotOrder(inputOf(form, account, balances));
      return { ...request, amount: new SafeDecimal(order.filled).add(request.amount).toString() };
    });
  const figures = spotFigures(form, balances);
  return {
    ...figures,
    canBuy: figures.canBuy && new SafeDecimal(order.filled).add(figures.canBuy).toString(),
    orderPrice,
    setOrderPrice,
    orderQty,
    setOrderQty,
    checkUserModify: () => !new SafeDecimal(orderQty).eq(order.qty) || !new SafeDecimal(orderPrice).eq(order.price),
    modifyOrder: (): Observable<unknown> =>
      verifyCanTrade().pipe(switchMap((request) => FuturesApi.modifyCustomOrder({ order_id: order.id, ...request }))),
  };
}
