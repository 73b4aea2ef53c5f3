/*
 * Builds the question that a user answers before a grid starts: the money that leaves, the facts,
 * a bar with the shares of the coins, and warnings. `gridQuestion` puts it together and `factsOf`
 * writes the rows. Amounts, range and stops are read from the request, so the user sees what will
 * be sent, while the trigger, the coins and the prices to compare with come from the parameters.
 * Both must therefore be made for the same grid at the same price. The caller has to add `create`.
 */
import { type BotQuestion, distantPrice, typedConditionText } from '@/features/bots';
import { type GridProRequestParams, startPrice } from '@/lib/bot-trading/grid/createRequest';
import { GridClassicProcessor, type GridUserParams } from '@/lib/bot-trading/grid/GridClassicProcessor';
import { profitPerGridDesc } from '@/lib/bot-trading/grid/profitPerGrid';
import { isSet } from '@/lib/bot-trading/isSet';
import { amountText, fromTo } from '@/lib/common/figures';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';
import type { MoneyFact } from '@/ui/sheets/confirmMoney';
import { outsideText } from '../outsideText';
import { StartingFunds } from './StartingFunds';

/** An amount exactly as it was typed, or as it is sent. */
export const exactText = (amount: DecimalInput, coin?: string): string => amountText(amount, coin, { exact: true });

/**
 * Keeps the order of its arguments and doesn't sort them, so the lower price has to come first.
 */
export const rangeText = (bottom: DecimalInput, top: DecimalInput): string => fromTo(exactText(bottom), exactText(top));

/** The investment as a text: in one coin, or in both where both pay for the grid. */
export const investmentText = (base: DecimalInput, quote: DecimalInput, symbol: SymbolRecord): string =>
  [isSet(base) && exactText(base, symbol.baseDisplay), isSet(quote) && exactText(quote, symbol.quote)]
    .filter(Boolean)
    .join(' + ');

/** Facts in the question before a grid starts. A setting without a value has no row. */
function factsOf(request: GridProRequestParams, params: GridUserParams, $st: TextLookup): MoneyFact[] {
  const { symbol, invest, earnCoinDisplay, useAllCoins, profitPerGrid, currentPrice } = params;
  const { baseDisplay, quote } = symbol;
  // An unset stop gives false, which removes its row. A set one is shown with its distance from
  // the current price: at 160, a stop at 90 is 43.7% away.
  const stop = (value: string | undefined) => isSet(value) && distantPrice(value, quote, currentPrice, $st);
  // `??` moves on to the sell limit only if the buy limit is null or undefined, so the buy limit
  // wins if both are there.
  const priceLimit = request.open_position_buy_limit ?? request.open_position_sell_limit;
  // The names are fixed while the titles depend on the language, so a fact can be looked up by its
  // name. The amount per order has a row only with `useAllCoins`, where `invest` is in the base
  // coin.
  const facts: { name: string; title: string; value: string | false }[] = [
    { name: 'pair', title: $st('sort_pair'), value: `${baseDisplay}/${quote}` },
    { name: 'earnCoin', title: $st('grid_param_invest_earn'), value: earnCoinDisplay },
    { name: 'range', title: $st('trade_price_range'), value: rangeText(request.bottom, request.top) },
    {
      name: 'count',
      title: $st('gird_row_count'),
      value: $st('grid_count_of_prices', { prices: request.row, grids: request.row - 1 }),
    },
    { name: 'perOrder', title: $st('trade_grid_per_volume'), value: useAllCoins && exactText(invest, baseDisplay) },
    { name: 'profit', title: $st('trade_profit_per_grid_no_fee'), value: profitPerGridDesc(profitPerGrid) },
    { name: 'trigger', title: $st('trade_conditional'), value: typedConditionText(params, $st) ?? false },
    {
      name: 'priceLimit',
      title: $st('trading_bot_advanced_slippage_title'),
      value: isSet(priceLimit) && exactText(priceLimit, quote),
    },
    { name: 'stopLoss', title: $st('trade_stop_loss'), value: stop(request.loss_stop) },
    { name: 'takeProfit', title: $st('trade_take_profit'), value: stop(request.profit_stop) },
  ];
  // Drops false and empty texts alike. The condition also narrows `value` to a string, which
  // `MoneyFact` needs and a plain filter on the objects might not give.
  return facts.flatMap(({ value, ...fact }) => (value ? { ...fact, value } : []));
}

/** A lower price above this multiple of the starting price is likely to be a slip of the finger. */
const IRRATIONAL = 2;

/** Question that the user confirms before a grid starts. */
export function gridQuestion(
  request: GridProRequestParams,
  params: GridUserParams,
  $st: TextLookup,
): Omit<BotQuestion, 'create'> {
  const { symbol, bottom } = params;
  // A fraction of 0.51 becomes a share of 51. If it is unknown, `share` is undefined and the
  // question has no bar; a share of zero is still an object and does get one.
  const share = SafeDecimal.known(GridClassicProcessor.calculateBasePercentage(params))?.mul(100);
  // Measured from the price at which the grid starts: at 150, a bottom of 300 passes and 300.01
  // doesn't.
  const isFarAbove = new SafeDecimal(bottom).gt(SafeDecimal.mul(startPrice(params), IRRATIONAL));
  // A bottom that is far too high brings both a warning and an `agreement`; a start outside the
  // range brings a warning alone. Entries in `warnings` that don't apply stay as false or
  // undefined, so whoever reads the list has to skip them.
  return {
    type: params.botType,
    leaves: investmentText(request.base_total_investment, request.quote_total_investment, symbol),
    facts: factsOf(request, params, $st),
    children: share && <StartingFunds base={symbol.baseDisplay} quote={symbol.quote} share={share} />,
    notes: [$st('grid_confirm_risk')],
    warnings: [isFarAbove && $st('grid_pro_confirm_show_bottom_price_rationality_tips'), outsideText(params, $st)],
    agreement: isFarAbove ? $st('grid_pro_confirm_show_bottom_check_bottom_parameters') : undefined,
  };
}
