import { map } from 'rxjs';
import { useOfBots } from '@/core/orders/liveOrderHooks';
import type { LiveData } from '@/core/useLive';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { ArbitrageOrderType } from '@/lib/trade/wireArbitrage';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { ProfitPoint } from '@/ui/charts/ArbitrageProfitChart';
import { investmentShares, unitOf, walletFigures } from './figures';

/** Investment of all arbitrage bots of one type, and their profit in the last 24 hours. */
export const useArbitrageWallet = (type: ArbitrageOrderType): LiveData<ReturnType<typeof walletFigures>> =>
  useOfBots(type, 'wallet', (api) => api.queryArbitrageWallet(type).pipe(map((answer) => walletFigures(type, answer))));

/** Profit of all arbitrage bots of one type, day by day. */
export const useArbitrageHistoryProfit = (days: number, type: ArbitrageOrderType): LiveData<readonly ProfitPoint[]> =>
  useOfBots(type, `profit of ${days} days`, (api) =>
    api
      .queryArbitrageProfitLine(type, days)
      .pipe(
        map((points) =>
          points
            .filter(({ coin }) => coin === unitOf(type))
            .map(({ timestamp, amount }) => ({ timestamp, pnl: new SafeDecimal(amount).toNumber() })),
        ),
      ),
  );

/** How the investment and the profit of the running bots are divided among their coins. */
export const useArbitrageInvestment = (): LiveData<ReturnType<typeof investmentShares>> =>
  useOfBots(ExchangeOrderType.fsa, 'shares', (api) => api.queryArbitrageInvestment().pipe(map(investmentShares)));
