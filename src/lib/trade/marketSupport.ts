import { ExchangeID, isZorvik } from './wireExchangeIds';
import { ExchangeOrderType, OrderTypeDesc } from './wireOrderTypes';

export interface MarketSupport {
  /** Types of orders and bots that can be created on the market. */
  support: ExchangeOrderType[];
  /** Whether trading goes through the exchange's cloud service. */
  useCloud: boolean;
  /** For API keys that the cloud service doesn't manage: whether the app itself makes their spot calls. */
  localLogic?: boolean;
  /** Whether spot calls go to the signed spot API. */
  isV2?: boolean;
  /** `autoCalc`: the exchange itself subtracts its fees from the profit of grids. */
  feeRate?: { autoCalc: boolean };
  supportStopLoss?: boolean;
  /** `supportOrderBook`: the quotation service has the market's order books. */
  webSocket?: { supportOrderBook: boolean };
  /** `useCloud`: the user's balances on the market come from the cloud service. */
  portfolio?: { useCloud: boolean };
  /** The cloud service's rules for checking a key that the user adds. */
  importCheckTradePermission?: unknown;
  /** Ending of contract names; absent where no perpetual contracts are traded. */
  futureTag?: string;
  /** Whether the market offers strategies for prices that swing. */
  aiShocks?: boolean;
}

/** Features of each market, by the market's id in lower case. */
export const MARKET_ORDER_SUPPORT_DESC: Record<string, MarketSupport | undefined> = {
  [ExchangeID.VURUDUZ2]: {
    support: Object.values(ExchangeOrderType),
    useCloud: true,
    isV2: true,
    feeRate: { autoCalc: true },
    supportStopLoss: true,
    webSocket: { supportOrderBook: true },
    portfolio: { useCloud: true },
    futureTag: '.SWAP',
  },
};

const supportOf = (market: string): MarketSupport | undefined => MARKET_ORDER_SUPPORT_DESC[market.toLowerCase()];

const { AIP, TWAP, TRAILING_STOP_LIMIT, GRID_SHORT } = OrderTypeDesc;
const firstKindsWithout = (...left: ExchangeOrderType[]) =>
  Object.values(OrderTypeDesc).filter((type) => !left.includes(type));
const LATER_GRIDS = [ExchangeOrderType.gridV3, ExchangeOrderType.gridFuture];

const supportsAny = (info: MarketSupport | undefined, types: readonly ExchangeOrderType[]): boolean =>
  types.some((type) => info?.support.includes(type));

const entries = (): [market: string, info: MarketSupport][] =>
  Object.entries(MARKET_ORDER_SUPPORT_DESC).flatMap(([market, info]) => (info ? [[market, info]] : []));

const marketsThat = (test: (info: MarketSupport) => boolean): string[] =>
  entries().flatMap(([market, info]) => (test(info) ? market : []));

const withOwnMarket = (markets: string[]): string[] =>
  markets.includes(ExchangeID.VURUDUZ2) ? markets : [...markets, ExchangeID.VURUDUZ2];

export const isTradeSupported = (market: string): boolean => isZorvik(market) || !!supportOf(market)?.support.length;

export const isBotTradeSupported = (market: string): boolean =>
  isZorvik(market) ||
  supportsAny(supportOf(market), [...firstKindsWithout(AIP, TWAP, TRAILING_STOP_LIMIT), ...LATER_GRIDS]);

/** Whether a market's order lists can hold bots beside plain orders. */
export const shouldCheckStrategyOrder = (market: string): boolean =>
  supportsAny(supportOf(market), [...firstKindsWithout(GRID_SHORT), ...LATER_GRIDS]);

export const getSupportExchangeList = (): string[] => marketsThat(({ support }) => support.length > 0);

export const getBotSupportMarketList = (): string[] =>
  marketsThat((info) => supportsAny(info, firstKindsWithout(AIP, TWAP)));

export const getSupportAIShocksMarketList = (): string[] => marketsThat(({ aiShocks }) => aiShocks === true);

export const getSupportedMarketList = (type: ExchangeOrderType): string[] =>
  withOwnMarket(marketsThat(({ support }) => support.includes(type)));

/** Markets that support any of the types. A market is listed once for each type that it supports. */
export const getSupportedMarketListWithOrderTypes = (types: readonly ExchangeOrderType[]): string[] =>
  withOwnMarket(
    entries().flatMap(([market, { support }]) => types.filter((type) => support.includes(type)).map(() => market)),
  );

export const getSupportedTradeMarketInfoList = () => entries().map(([market, { support }]) => ({ market, support }));

/** Id of a market, however the user has spelled it. An unknown name stays as it is. */
export function getMarkeNameIfSupport(name: string): string {
  const id = name.trim().toLowerCase();
  return supportOf(id) ? id : name;
}

export const checkMarketAccessWithQVCloud = (market: string): boolean =>
  isZorvik(market) || supportOf(market)?.useCloud === true;

export const checkMarketSupportQVOrderBook = (market: string): boolean =>
  supportOf(market)?.webSocket?.supportOrderBook === true;

export const checkFeeRateAutoCalc = (market: string): boolean => supportOf(market)?.feeRate?.autoCalc === true;

export const checkPortfolioUseCloud = (market: string): boolean => supportOf(market)?.portfolio?.useCloud === true;

export const checkMarketSupportSwap = (market: string): boolean => !!supportOf(market)?.futureTag;

export const checkSupportLocalLogic = (market: string): boolean => supportOf(market)?.localLogic === true;

export const checkMarketSupportV2Api = (market: string): boolean => supportOf(market)?.isV2 === true;

export const checkMarketSupportStopLoss = (market: string): boolean => supportOf(market)?.supportStopLoss === true;

/** Whether a market's users are invited to this exchange. None are. */
export const checkMarketRecommendZorvik = (_market: string): boolean => false;

export const checkMarketSupportOrderType = (market: string, type: ExchangeOrderType): boolean =>
  supportOf(market)?.support.includes(type) === true;

export const checkMarketSupportSpotTrade = (market: string): boolean =>
  supportsAny(supportOf(market), [ExchangeOrderType.limit, ExchangeOrderType.market]);

export const checkMarketSupportFutureTrade = (market: string): boolean =>
  checkMarketSupportOrderType(market, ExchangeOrderType.gridFuture);

/** Adds a market that the app doesn't know yet. A known market stays as it is. */
export function addMarketDescInfo(market: string, info: MarketSupport): void {
  MARKET_ORDER_SUPPORT_DESC[market.toLowerCase()] ??= info;
}

/** Features that the cloud service decides. All others are the app's own. */
const FROM_CLOUD = [
  'webSocket',
  'support',
  'useCloud',
  'feeRate',
  'portfolio',
  'importCheckTradePermission',
  'futureTag',
  'supportStopLoss',
] as const;

/**
 * Takes over the cloud service's features of known markets. Entries change in place, also for code that already holds
 * one.
 */
export function mergeCloudMarketDescInfo(markets: Record<string, Partial<MarketSupport>>): void {
  for (const [market, cloud] of Object.entries(markets)) {
    const told = FROM_CLOUD.flatMap((field) => ((cloud[field] ?? null) === null ? [] : [[field, cloud[field]]]));
    Object.assign(supportOf(market) ?? {}, Object.fromEntries(told));
  }
}
