import { servicePath } from '@/lib/common/wireHosts';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import type { WireLeverageLevels } from '@/lib/trade/wireMarketAnswers';
import { ORDER_SERVICE_PATHS } from '@/lib/trade/wirePaths';
import type { Service } from '../service';
import { tradingOf } from '../trading/current';

const TAKER_FEE = '0.0006';

/** The larger a position, the less it may be levered. Amounts are in US dollars. */
const LEVELS = {
  max_leverage: 20,
  max_position_levels: [
    { leverage: 20, value: 50_000 },
    { leverage: 10, value: 250_000 },
    { leverage: 5, value: 1_000_000 },
    { leverage: 2, value: 5_000_000 },
  ],
  maintenance_margin_levels: [
    { value: 0, ratio: 0.005, calc_n: 0 },
    { value: 50_000, ratio: 0.01, calc_n: 250 },
    { value: 250_000, ratio: 0.025, calc_n: 4000 },
    { value: 1_000_000, ratio: 0.05, calc_n: 29_000 },
  ],
};

/** What perpetual contracts cost and how far they may be levered. */
export const contracts: Service = (routes, exchange) => {
  routes.get(servicePath('tradeServiceHost') + ORDER_SERVICE_PATHS.swapFee, () => ({ taker: TAKER_FEE }), {
    tokens: 'access',
  });
  routes.get(
    `${servicePath('configHost')}/leverage_configs.json`,
    (): Record<string, { leverage_levels: WireLeverageLevels[] }> => {
      const listed = tradingOf(exchange).instruments.all(ExchangeID.ZORVIK_SWAP);
      const symbols = listed.map(({ base, quote }) => `${base}_${quote}`);
      return { [ExchangeID.ROZARID]: { leverage_levels: [{ symbols, ...LEVELS }] } };
    },
    { plain: true },
  );
};
