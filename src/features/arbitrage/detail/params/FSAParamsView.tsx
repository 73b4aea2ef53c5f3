/*
 * Shows the leverage of a USDT-margined bot and, while it runs, two prices of its contract. A bot
 * that has ended keeps only the leverage row.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { useTickerWithExchangeInterval } from '@/core/market/tickerHooks';
import { ParameterRow } from '@/features/bots';
import { nextReducePositionPrice } from '@/lib/bot-trading/arbitrage/runningArbitrage';
import { priceWithCoin } from '@/lib/common/figures';
import type { UsdtArbitrage } from '../../arbitrageBot';
import { arbitrageDetailIds as ids } from '../testIds';
import { ParameterCard, ParameterPage } from './ParameterCard';

/**
 * Shared with the profit tab of coin-margined bots, so a change here affects the ticker there too.
 */
export const PRICE_EVERY = 5000;

/** Tab with a bot's leverage, its contract's current price, and the price at which it next reduces its position. */
export function FSAParamsView({ bot }: { bot: UsdtArbitrage }) {
  const $st = useStr();
  const { leverage, swapBase, swapQuote, swapPosition } = bot.exchangeFSAOrder;
  // Without a base there is no pair to ask for, so an ended bot passes undefined. The hook itself
  // must still be called at each render.
  const ticker = useTickerWithExchangeInterval(bot.isRunning ? swapBase : undefined, swapQuote, PRICE_EVERY);
  // Both price rows go through this, so they are formatted alike, by the contract's own pair.
  const price = (value: number | string | undefined) =>
    priceWithCoin(value, bot.quote, { base: swapBase, quote: swapQuote });
  // The reduce price needs an open position as well as a running bot; at a position of 0 its row
  // is left out.
  return (
    <ParameterPage>
      <ParameterCard>
        <ParameterRow
          testID={ids.parameter('leverage')}
          title={$st('future_position_leverage')}
          value={`${leverage}X`}
        />
        {bot.isRunning && (
          <ParameterRow
            testID={ids.parameter('price')}
            title={$st('grid_current_price')}
            value={price(ticker?.latest)}
          />
        )}
        {bot.isRunning && swapPosition !== 0 && (
          <ParameterRow
            testID={ids.parameter('reducePrice')}
            title={$st('fsa_params_next_reduce_position_price')}
            value={price(nextReducePositionPrice(bot.exchangeFSAOrder))}
          />
        )}
      </ParameterCard>
    </ParameterPage>
  );
}
