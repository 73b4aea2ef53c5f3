import { useMemo } from 'react';
import { useSnapshot } from '../../common/streamHooks';
import { getGlobalQuotationSocketMgr } from '../../quotation/QuotationSocketMgr';
import { ExchangeID } from '../../trade/wireExchangeIds';
import type { ArbitrageLegs } from './legs';

/** Prices of the spot market and the contract, absent until they are known. */
interface LegPrices {
  spotPrice?: number;
  swapPrice?: number;
}

/** A text that follows from the prices of both markets. The component draws again only when the text changes. */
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
