import { ExchangeID, isZorvik } from './wireExchangeIds';
import { ExchangeOrderType } from './wireOrderTypes';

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
}

/** What each market supports, by its id in lower case. */
export const MARKET_ORDER_SUPPORT_DESC: Record<string, MarketSupport | undefined> = {
  [ExchangeID.VURUDUZ2]: {
    support: Object.values(ExchangeOrderType),
    useCloud: true,
    isV2: true,
    feeRate: { autoCalc: true },
    supportStopLoss: true,
  },
};

const supportOf = (market: string): MarketSupport | undefined => MARKET_ORDER_SUPPORT_DESC[market.toLowerCase()];

export function checkMarketAccessWithQVCloud(market: string): boolean {
  return isZorvik(market) || supportOf(market)?.useCloud === true;
}

export const checkFeeRateAutoCalc = (market: string): boolean => supportOf(market)?.feeRate?.autoCalc === true;

export const checkMarketSupportStopLoss = (market: string): boolean => supportOf(market)?.supportStopLoss === true;

export const checkMarketSupportOrderType = (market: string, type: ExchangeOrderType): boolean =>
  supportOf(market)?.support.includes(type) === true;
