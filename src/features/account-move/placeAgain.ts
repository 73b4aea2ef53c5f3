import { $st } from '@/core/i18n/translate';
import { ExchangeSymbolCache } from '@/core/market/ExchangeSymbolCache';
import { changeExchangeSymbolInfo } from '@/core/market/selectedPairs';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { EBuySellView } from '@/features/buy-sell/routes';
import { type WebPageEvent, WebViewEventName } from '@/features/web-page';
import { anything, recordOf, text } from '@/lib/common/readers';
import { convertToExchangeOrder } from '@/lib/trade/orderModel/convertToExchangeOrder';
import type { ExchangeOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { getInnerOrder } from '@/lib/trade/orderModel/innerOrder';
import { OrderFollowType } from '@/lib/trade/wireBotSettings';
import { toast } from '@/ui/overlays/toast';
import { earlierHistoryUrl } from './addresses';
import { MigrateReport } from './MigrateReport';

const readOrder = recordOf({ id: text, orderType: text, originOrderData: anything }, 'id', 'orderType');

/**
 * Reads an order that the web site hands over. The site's own copy has lost all that JSON can't hold, so the services'
 * record is used if the site has sent that along.
 */
export function earlierOrder(data: unknown): ExchangeOrder | undefined {
  const known = readOrder(data);
  if (!known) return undefined;
  const asSent = data as ExchangeOrder;
  return convertToExchangeOrder(known.originOrderData) ?? (getInnerOrder(asSent) ? asSent : undefined);
}

const isListed = ({ base, quote }: ExchangeOrder): boolean => {
  const markets = ExchangeSymbolCache.spot.getCachedSymbolData();
  return !markets || markets.symbolMap.has(`${base}_${quote}`);
};

/** Opens the form for an order or bot of the same type, filled in as the earlier one was. */
function placeAgain(order: ExchangeOrder): void {
  const followOrder = { copyType: OrderFollowType.migrate_reopen, copyFrom: order.id, order };
  if ('exchangeCustomOrder' in order) {
    MigrateReport.reCreateManual();
    if (order.base && !isListed(order)) {
      toast($st('earlier_pair_missing', { pair: `${order.base}/${order.quote}` }));
      return;
    }
    if (order.base && order.quote) changeExchangeSymbolInfo(order);
    navigate('main.BUY_SELL', { viewType: EBuySellView.PRO, routeId: Date.now(), followOrder });
    return;
  }
  MigrateReport.reCreateBot(order.orderType);
  navigate(MainRouterName.CreateBotDetails, {
    botType: order.orderType,
    params: { type: 'createOrder', value: followOrder },
  });
}

/**
 * Opens the form that sets up an earlier order again, when the user asks for that on the web page with these orders.
 */
export function handleRecreateViewOrder({ eventName, data }: WebPageEvent): void {
  if (eventName !== WebViewEventName.reCreateOrder || !readOrder(data)) return;
  const order = earlierOrder(data);
  if (order) placeAgain(order);
  else toast($st('earlier_type_missing'));
}

/** Opens the web page with what an account traded before its move. */
export const openEarlierHistory = (kind: 'bots' | 'manual'): void =>
  navigate(MainRouterName.webview, {
    url: earlierHistoryUrl(kind),
    noCache: true,
    onMessageCallback: handleRecreateViewOrder,
  });
