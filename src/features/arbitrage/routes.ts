import type { ArbitrageCoin } from '@/lib/bot-trading/arbitrage/coinMargined';
import type { FundingRate } from '@/lib/quotation/fundingRates';
import type { PairName } from '@/lib/quotation/symbolRecord';
import type { ArbitrageOrderType } from '@/lib/trade/wireArbitrage';
import type { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { UsdtArbitrage } from './arbitrageBot';

/** Pair and leverage that the user has chosen from the list of funding rates. */
export interface ChosenFunding extends FundingRate {
  leverage: number;
}

// Pages on which the user chooses something hand the choice back through a function among their parameters.
declare module '@/core/navigation/routes' {
  interface RouteParams {
    /** Page that starts arbitrage bots. The parameters are choices that the user has already made elsewhere. */
    futureSpotArbitrage: { orderType?: ArbitrageOrderType; pair?: PairName; leverage?: number } | undefined;
    MarketFutureSpotPage: { onCoinSelected?: (funding: ChosenFunding) => void } | undefined;
    /** Bots that have ended. Without types, it lists arbitrage bots. */
    FSAHistoryOrderPage: { orderTypes?: readonly ExchangeOrderType[] } | undefined;
    /** Page for the margin of a bot's contracts. */
    FSAOrderMarginPage: { params: UsdtArbitrage };
    CMFeeRatePage: { onCoinSelect: (funding: FundingRate) => void; selectCoin?: string };
    /** Page that chooses the stable coin for an investment. `isAction` is true if the money goes to a running bot. */
    CMFSAInvestChooseCoin: { onChoose: (coin: ArbitrageCoin) => void; selectCoin?: string; isAction?: boolean };
    CMFSAReduceChooseCoin: { onChoose: (coin: ArbitrageCoin) => void; selectCoin?: string };
  }
}
