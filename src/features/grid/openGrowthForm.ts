import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';

/** Opens the form of a grid on ETH/BTC, which earns bitcoin, with the backtest of half a year. */
export const openGrowthForm = (): void =>
  navigate(MainRouterName.CreateBotDetails, {
    botType: ExchangeOrderType.gridV4,
    botParams: { gridV3: { submitReport: { key: 'strategy_btc_miner_submit' }, defaultAiPeriod: 180 } },
    pair: { base: 'ETH', quote: 'BTC' },
  });
