import { useMemo } from 'react';
import { useSnapshot } from '../../common/streamHooks';
import { getGlobalQuotationSocketMgr } from '../../quotation/QuotationSocketMgr';
import { ExchangeID } from '../../trade/wireExchangeIds';
import type { ArbitrageLegs } from './legs';

/** Absent until they are known. */
interface LegPrices {
  spotPrice?: number;
  swapPrice?: number;
}

/** What follows from the prices of both markets: the component draws again only when that changes. */
export function useByLegPrices<T extends string>(
  legs: ArbitrageLegs | undefined,
  isActive: boolean,
  read: (prices: LegPrices) => T,
): T {
  const names = useMemo(
    () =>
      legs && [
        { market: ExchangeID.VURUDUZ2, base: legs.spotSymbol.base, quote: legs.spotSymbol.quote },
        { market: ExchangeID.ZORVIK_SWAP, base: legs.swapSymbol.base, quote: legs.swapSymbol.quote },
      ],
    [legs],
  );
  const socket = getGlobalQuotationSocketMgr().getTickerWebSocket();
  const changes = useMemo(
    () => (names && isActive ? socket.getTickerObservableBatch(names) : undefined),
    [socket, names, isActive],
  );
  return useSnapshot(changes, () => {
    const [spotPrice, swapPrice] = (names ?? []).map(
      ({ market, base, quote }) => socket.getTicker(market, base, quote)?.latest,
    );
    return read({ spotPrice, swapPrice });
  });
}
