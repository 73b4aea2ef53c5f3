import { catchError, firstValueFrom, map, of } from 'rxjs';

import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { MarketTradingProcessor } from '@/lib/bot-trading/manual/MarketTradingProcessor';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { MarketParam } from '@/lib/trade/api/orderRequest';
import type { ExchangeOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';
import { TradeUtils } from '@/lib/trade/TradeUtils';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { SelectorSheet } from '@/ui/sheets/SelectorSheet';
import type { AppSheet } from '@/ui/sheets/StackBottomSheet';

/** How far an order may move the price before it is called large. */
const OFFSET_RATE = 0.1;
const PIECES = 20;
/** Time between two pieces, in seconds. */
const PIECE_INTERVAL = 10;

/**
 * Whether an order is large for the order book. If the order book doesn't come in time, the order isn't called large.
 */
const isLarge = ({ side, spending, amount }: MarketParam, price: number, symbol: SymbolRecord): Promise<boolean> =>
  firstValueFrom(
    ProgressHud.during(MarketTradingProcessor.queryWarningMaxAmount(symbol, side, price, OFFSET_RATE)).pipe(
      map(({ maxAmount }) => (spending ? new SafeDecimal(spending).div(price) : new SafeDecimal(amount)).gt(maxAmount)),
      catchError(() => of(false)),
    ),
  );

/** The order as one that a bot places in small pieces. The bot's form begins with it. */
const inPieces = ({ base, quote, side, spending, amount }: MarketParam): ExchangeOrder | undefined =>
  TradeUtils.convertToExchangeOrder({
    qv_order_type: ExchangeOrderType.twap,
    base,
    quote,
    qv_order_data: { side, total_volume: String(spending ?? amount), total_times: PIECES, interval: PIECE_INTERVAL },
  });

interface Options {
  symbol: SymbolRecord;
  sheet: AppSheet;
  $st: TextLookup;
  onSelectLimit: () => void;
}

/**
 * Whether the order book can take an order. For one that is too large the user is offered better ways: to name a price,
 * or to let a bot buy in small steps.
 */
export async function checkMarketTradingCost(
  order: MarketParam,
  price: number,
  { symbol, sheet, $st, onSelectLimit }: Options,
): Promise<boolean> {
  if (!(await isLarge(order, price, symbol))) return true;
  const { limit, twap } = ExchangeOrderType;
  const choice = await firstValueFrom(
    SelectorSheet({
      appSheet: sheet,
      title: $st('manual_trade_market_big_amount_tips_title'),
      content: $st('manual_trade_market_big_amount_tips_content'),
      items: [
        { key: limit, name: $st('manual_trade_market_big_amount_limit_order') },
        { key: twap, name: $st('manual_trade_market_big_amount_twap_bot') },
      ],
      defaultKey: twap,
    }),
  );
  if (choice === limit) onSelectLimit();
  if (choice === twap) {
    const params = { type: 'createOrder' as const, value: { order: inPieces(order) } };
    navigate(MainRouterName.CreateBotDetails, { botType: twap, pair: symbol, params });
  }
  return false;
}
