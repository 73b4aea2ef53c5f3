import { useAccountInfo } from '@/core/account/useAccount';
import { useSpendable } from '@/core/balances/useSpendable';
import { useTradeConfig } from '@/core/config/configFiles';
import { useTicker } from '@/core/market/tickerHooks';
import { GridClassicProcessor, type GridForm, type GridUserParams } from '@/lib/bot-trading/grid/GridClassicProcessor';
import { type AmountInput, NO_AMOUNT } from '@/lib/bot-trading/TextAndSliderSyncTool';
import { useTriggerDirection } from '@/lib/bot-trading/useTriggerDirection';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import { GRID_TREND, GRID_TYPE } from '@/lib/trade/wireBotSettings';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';

/** Settings that most users leave as they are. */
export interface AdvancedSettings {
  gridType: GRID_TYPE;
  triggerPrice: string;
  takeProfitPrice: string;
  stopLostPrice: string;
  /** How far the opening trade may move the price: a fraction, or empty for any. */
  openPriceLimit: string;
  useAllCoins: boolean;
  /**
   * How long the price must stay beyond the take-profit price, in seconds; `stopLostDelay` is the same for the
   * stop-loss. Only taken over from other grids.
   */
  takeProfitDelay?: string;
  stopLostDelay?: string;
}

/** Fields of the form, as the user typed them. */
export interface GridFields {
  top: string;
  bottom: string;
  count: string;
  amount: AmountInput;
  advanced: AdvancedSettings;
}

export const EMPTY_GRID: GridFields = {
  top: '',
  bottom: '',
  count: '',
  amount: NO_AMOUNT,
  advanced: {
    gridType: GRID_TYPE.geometric,
    triggerPrice: '',
    takeProfitPrice: '',
    stopLostPrice: '',
    openPriceLimit: '',
    useAllCoins: false,
  },
};

/** The most prices that a grid of the user may have on a pair. */
export function useMostGrids({ symbol }: SymbolRecord): number {
  const { membership } = useAccountInfo();
  return GridClassicProcessor.queryGridV3MaxCount(membership?.vipLevel ?? 'vip0', symbol, useTradeConfig());
}

/** The most prices of a grid that begins with a sale. */
const MOST_OF_SHORT = 150;

interface GridLimits {
  trend?: GRID_TREND;
  /** Most prices that the grid may have, in place of the user's own limit. */
  maxGrids?: number;
  /** Number of prices of the grid that this one follows: it may have as many, whatever the user's limit is. */
  followedCount?: number;
}

/** The fields with everything that follows from them, from the market and from the user's balance. */
export function useGridParams(
  { advanced, ...fields }: GridFields,
  symbol: SymbolRecord,
  tradeAPI: TradeAPI,
  { trend = GRID_TREND.long, maxGrids, followedCount = 0 }: GridLimits = {},
): GridUserParams {
  const { base, baseDisplay, quote, quoteDisplay = quote } = symbol;
  const latest = useTicker(base, quote)?.latest;
  const currentPrice = latest ? new SafeDecimal(latest).toString() : '';
  const triggerDirection = useTriggerDirection(symbol, advanced.triggerPrice, currentPrice);
  const balance = useSpendable(symbol);
  const mostOfUser = useMostGrids(symbol);
  const ofTrend =
    trend === GRID_TREND.short
      ? { botType: ExchangeOrderType.gridShort, earnCoin: base, earnCoinDisplay: baseDisplay, maxGrids: MOST_OF_SHORT }
      : {
          botType: ExchangeOrderType.gridV4,
          earnCoin: quote,
          earnCoinDisplay: quoteDisplay,
          maxGrids: maxGrids ?? Math.max(mostOfUser, followedCount),
        };
  const form: GridForm = {
    ...fields,
    ...advanced,
    ...ofTrend,
    trend,
    symbol,
    currentPrice,
    triggerDirection,
    baseAvailable: balance?.baseAvailable,
    quoteAvailable: balance?.quoteAvailable,
  };
  return GridClassicProcessor.useUserParams(form, { market: ExchangeID.VURUDUZ2, tradeAPI });
}
