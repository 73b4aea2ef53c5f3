/*
 * Turns the figures of a grid into rows of title and text, leaving out each setting that the grid
 * doesn't have.
 */
import type { Translate } from '@/core/i18n/translate';
import type { BotFact } from '@/features/bots';
import { fromTo, percentText, priceText, priceWithCoin } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { gridFacts, type PairGrid } from './pairGrid';

/** Settings of a grid, for users who don't know it. Prices are as they were typed. */
export function gridParameters(bot: PairGrid, $st: Translate): readonly BotFact[] {
  const { low, high, number, rate, stop, trailing, condition } = gridFacts(bot);
  const plain = (price: number) => priceText(price, { exact: true });
  // Returns a list so that it can be spread: one row for a price, none for undefined or zero.
  const price = (title: string, value: number | undefined): BotFact[] =>
    value ? [[title, priceWithCoin(value, bot.quote, { exact: true })]] : [];
  // A range needs both ends; without an upper price the lower one gets its own row. `number`
  // counts prices and the row counts the gaps between them, so 11 prices show as 10. The rate is a
  // fraction: 0.01 shows as 1 percent.
  const facts: (BotFact | false | undefined)[] = [
    [$st('grid_param_pair'), `${bot.baseDisplay}/${bot.quote}`],
    !!low && !!high && [$st('grid_param_range'), `${fromTo(plain(low), plain(high))} ${bot.quote}`],
    ...(high ? [] : price($st('grid_param_low'), low)),
    !!number && [$st('grid_param_grids'), String(number - 1)],
    !!rate && [$st('grid_param_rate'), percentText(new SafeDecimal(rate).mul(100))],
    ...price($st('grid_param_stop_loss'), stop),
    ...price($st('grid_param_take_profit'), trailing),
    ...price($st('grid_param_trigger_price'), condition),
  ];
  return facts.filter((fact) => !!fact);
}
