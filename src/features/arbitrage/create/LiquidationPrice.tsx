import { useStr } from '@/core/i18n/useTranslators';
import { usePageFocused } from '@/core/PageFocusManager';
import { estimateLiquidationPrice } from '@/lib/bot-trading/arbitrage/FSArbitragingProcessor';
import { useByLegPrices } from '@/lib/bot-trading/arbitrage/legPrices';
import type { ArbitrageLegs } from '@/lib/bot-trading/arbitrage/legs';
import { useRozaridLeverageConfig } from '@/lib/bot-trading/arbitrage/leverageLevels';
import { priceWithCoin } from '@/lib/common/figures';
import { arbitrageIds } from '../testIds';
import { FigureRow } from './fundingParts';

interface Props {
  legs: ArbitrageLegs;
  invest: string;
  leverage: number;
}

/**
 * Row with the price at which the contract would be liquidated. A component of its own, so that new prices redraw this
 * row only.
 */
export function LiquidationPrice({ legs, invest, leverage }: Props) {
  const $st = useStr();
  const levels = useRozaridLeverageConfig();
  const price = useByLegPrices(legs, usePageFocused(), ({ swapPrice }) =>
    estimateLiquidationPrice({ legs, invest, leverage, swapPrice, levels }),
  );
  return (
    <FigureRow
      name={$st('fsa_liquidation_price')}
      value={priceWithCoin(price, legs.swapSymbol.quote, legs.swapSymbol)}
      testID={arbitrageIds.liquidation}
    />
  );
}
