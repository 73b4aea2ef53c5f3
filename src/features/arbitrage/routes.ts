import type { ArbitrageCoin } from '@/lib/bot-trading/arbitrage/coinMargined';
import type { FundingRate } from '@/lib/quotation/fundingRates';
import type { PairName } from '@/lib/quotation/symbolRecord';
import type { ArbitrageOrderType } from '@/lib/trade/wireArbitrage';
import type { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { UsdtArbitrage } from './arbitrageBot';

/** A pair as it was chosen from the funding rates. */
export interface ChosenFunding extends FundingRate {
  leverage: number;
}

// The pickers hand back what was chosen with the function that they were opened with.
declare module '@/core/navigation/routes' {
  interface RouteParams {
    /** Where arbitrage bots are created. It begins with what was chosen elsewhere. */
    futureSpotArbitrage: { orderType?: ArbitrageOrderType; pair?: PairName; leverage?: number } | undefined;
    MarketFutureSpotPage: { onCoinSelected?: (funding: ChosenFunding) => void } | undefined;
    /** Without types it lists the arbitrage bots that have ended. */
    FSAHistoryOrderPage: { orderTypes?: readonly ExchangeOrderType[] } | undefined;
    /** The margin of a bot's contracts. */
    FSAOrderMarginPage: { params: UsdtArbitrage };
    CMFeeRatePage: { onCoinSelect: (funding: FundingRate) => void; selectCoin?: string };
    /** `isAction`: for money that a running bot gets. */
    CMFSAInvestChooseCoin: { onChoose: (coin: ArbitrageCoin) => void; selectCoin?: string; isAction?: boolean };
    CMFSAReduceChooseCoin: { onChoose: (coin: ArbitrageCoin) => void; selectCoin?: string };
  }
}
