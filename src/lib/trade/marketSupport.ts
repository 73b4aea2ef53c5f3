import { ExchangeID, isZorvik } from './wireExchangeIds';
import { ExchangeOrderType, OrderTypeDesc } from './wireOrderTypes';

export interface MarketSupport {
  /** The order and bot types that can be created on the market. */
  support: ExchangeOrderType[];
  /** Trading goes through the exchange's cloud service. */
  useCloud: boolean;
  /** Spot calls of keys outside the cloud run on this side. */
  localLogic?: boolean;
  /** Spot calls go to the signed spot API. */
  isV2?: boolean;
  /** The exchange itself counts its fees in the profit of grids. */
  feeRate?: { autoCalc: boolean };
  supportStopLoss?: boolean;
  /** The quotation service has its order books. */
  webSocket?: { supportOrderBook: boolean };
  /** What users have there comes from the cloud service. */
  portfolio?: { useCloud: boolean };
  /** Of a key that somebody adds: what the cloud service says of how it is checked. */
  importCheckTradePermission?: unknown;
  /** Set where perpetual contracts are traded. */
  futureTag?: string;
  /** It offers strategies for prices that swing. */
  aiShocks?: boolean;
}

/** What each market supports, by its id in lower case. */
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

/** Whether its lists can hold anything beside plain orders. */
export const shouldCheckStrategyOrder = (market: string): boolean =>
  supportsAny(supportOf(market), [...firstKindsWithout(GRID_SHORT), ...LATER_GRIDS]);

export const getSupportExchangeList = (): string[] => marketsThat(({ support }) => support.length > 0);

export const getBotSupportMarketList = (): string[] =>
  marketsThat((info) => supportsAny(info, firstKindsWithout(AIP, TWAP)));

export const getSupportAIShocksMarketList = (): string[] => marketsThat(({ aiShocks }) => aiShocks === true);

export const getSupportedMarketList = (type: ExchangeOrderType): string[] =>
  withOwnMarket(marketsThat(({ support }) => support.includes(type)));

/** A market stands there once for each of the types that it supports. */
export const getSupportedMarketListWithOrderTypes = (types: readonly ExchangeOrderType[]): string[] =>
  withOwnMarket(
    entries().flatMap(([market, { support }]) => types.filter((type) => support.includes(type)).map(() => market)),
  );

export const getSupportedTradeMarketInfoList = () => entries().map(([market, { support }]) => ({ market, support }));

/** The id that somebody has typed in a spelling of their own; what is no market stays as it is. */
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

/** No market leads people on to this exchange. */
export const checkMarketRecommendZorvik = (_market: string): boolean => false;

export const checkMarketSupportOrderType = (market: string, type: ExchangeOrderType): boolean =>
  supportOf(market)?.support.includes(type) === true;

export const checkMarketSupportSpotTrade = (market: string): boolean =>
  supportsAny(supportOf(market), [ExchangeOrderType.limit, ExchangeOrderType.market]);

export const checkMarketSupportFutureTrade = (market: string): boolean =>
  checkMarketSupportOrderType(market, ExchangeOrderType.gridFuture);

/** For a market that the app doesn't know; what it knows stays. */
export function addMarketDescInfo(market: string, info: MarketSupport): void {
  MARKET_ORDER_SUPPORT_DESC[market.toLowerCase()] ??= info;
}

/** What the cloud service decides of a market. The rest is the app's own. */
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

/** Takes over what the cloud service tells of the markets that the app knows. Whoever holds an entry sees it change. */
export function mergeCloudMarketDescInfo(markets: Record<string, Partial<MarketSupport>>): void {
  for (const [market, cloud] of Object.entries(markets)) {
    const told = FROM_CLOUD.flatMap((field) => ((cloud[field] ?? null) === null ? [] : [[field, cloud[field]]]));
    Object.assign(supportOf(market) ?? {}, Object.fromEntries(told));
  }
}
