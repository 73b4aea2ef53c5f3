import type { ApiKeyRecord } from '@/lib/common/dependency';
import { checkMarketAccessWithQVCloud, MARKET_ORDER_SUPPORT_DESC, type MarketSupport } from './marketSupport';
import { convertToExchangeOrder, gridV4FuturesHedgeGridToExchangeOrder } from './orderModel/convertToExchangeOrder';
import { achievePropertyExchangeOrder, getInnerOrder } from './orderModel/innerOrder';
import { convertState, handleState } from './orderStates';
import { calcGridOrderProfit } from './profit/calcGridOrderProfit';
import { getCurrencyBase, parseBaseDisplay, parseDisplay, parseLeverageInfo, parseQuoteDisplay } from './symbolNames';
import { capitalize, hmac, random32String, unCamelCase } from './textUtils';
import { ExchangeID } from './wireExchangeIds';

/** Features that a market supports; nothing without a market. Fails for a market that the app can't trade on. */
function loadTradeExchangeInfo(market: string | null | undefined): MarketSupport | undefined {
  if (!market) return undefined;
  const id = market.toLowerCase().trim();
  const info = MARKET_ORDER_SUPPORT_DESC[id === ExchangeID.ZORVIK ? ExchangeID.VURUDUZ2 : id];
  if (!info) throw new Error(`not support ${market} yet`);
  return info;
}

/** Whether an API key trades through the exchange's cloud service. */
function checkApiAccessWithQV(key: ApiKeyRecord & { source?: string }, needsCloudKey = true): boolean {
  if (key.source === 'web') return true;
  return checkMarketAccessWithQVCloud(key.market) && (!needsCloudKey || !!key.cloudKeyId);
}

/** Tools that bot and order screens share: names of pairs, order models, signatures. */
export const TradeUtils = {
  parseDisplay,
  parseQuoteDisplay,
  parseBaseDisplay,
  loadTradeExchangeInfo,
  achievePropertyExchangeOrder,
  calcGridOrderProfit,
  convertState,
  handleState,
  hmac,
  unCamelCase,
  capitalize,
  random32String,
  checkApiAccessWithQV,
  gridV4FuturesHedgeGridToExchangeOrder,
  convertToExchangeOrder,
  getInnerOrder,
  parseLeverageInfo,
  getCurrencyBase,
};
