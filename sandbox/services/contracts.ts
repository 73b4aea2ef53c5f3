/*
 * Answers two questions about perpetual contracts from fixed terms: the taker fee, which needs an
 * access token, and the leverage levels, which are the same for each listed contract.
 */
import { servicePath } from '@/lib/common/wireHosts';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import type { WireLeverageLevels } from '@/lib/trade/wireMarketAnswers';
import { ORDER_SERVICE_PATHS } from '@/lib/trade/wirePaths';
import type { Service } from '../service';
import { CONTRACT_FEE, CONTRACT_LEVELS } from '../trading/contractTerms';
import { tradingOf } from '../trading/current';

/** Fees of perpetual contracts, and the leverage that they allow. */
export const contracts: Service = (routes, exchange) => {
  routes.get(servicePath('tradeServiceHost') + ORDER_SERVICE_PATHS.swapFee, () => ({ taker: CONTRACT_FEE }), {
    tokens: 'access',
  });
  routes.get(
    `${servicePath('configHost')}/leverage_configs.json`,
    (): Record<string, { leverage_levels: WireLeverageLevels[] }> => {
      // Contracts are looked up under one exchange id but answered under another, so clients must
      // read the levels by the latter. Base BTC and quote USDT become "BTC_USDT".
      const listed = tradingOf(exchange).instruments.all(ExchangeID.ZORVIK_SWAP);
      const symbols = listed.map(({ base, quote }) => `${base}_${quote}`);
      return { [ExchangeID.ROZARID]: { leverage_levels: [{ symbols, ...CONTRACT_LEVELS }] } };
    },
    { plain: true },
  );
};
