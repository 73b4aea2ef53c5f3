import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';
import { SmartTradeType } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderSide, ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { balanceError } from '../balanceError';
import { sentNumber } from '../grid/createRequest';
import { isSet } from '../isSet';
import { SimpleTrading } from '../SimpleTrading';
import { type FieldError, firstError } from './fieldError';
import { boundOf, fractionOf, trailingError } from './trailing';

export interface TrailingForm {
  symbol: SymbolRecord;
  side: ExchangeOrderSide;
  trigger: string;
  /** Distance in percent by which the price must turn before the order trades. */
  trailing: string;
  /** Amount that the order pays: the quote coin of a buy, the base coin of a sale. */
  invest: string;
  available?: string;
}

const isBuy = ({ side }: Pick<TrailingForm, 'side'>): boolean => side === ExchangeOrderSide.buy;

/** Coin that the order pays with, its decimals and its limits. */
function paidCoin({ symbol, side }: Pick<TrailingForm, 'symbol' | 'side'>) {
  const { quote, baseDisplay, precisionCost, precision, amount, limit } = symbol;
  return isBuy({ side })
    ? { coin: quote, places: precisionCost ?? precision, limit: limit?.spending }
    : { coin: baseDisplay, places: amount, limit: limit?.dumping };
}

/**
 * Smallest amount to pay; undefined where the market has no limit, and before there is a trigger price: at that price a
 * sale must be worth an order.
 */
function minInvest(form: TrailingForm): SafeDecimal | undefined {
  if (!isSet(form.trigger)) return undefined;
  const { places, limit } = paidCoin(form);
  const byValue = isBuy(form) ? undefined : SimpleTrading.getMinAmount(form.symbol, form.trigger);
  const least = SafeDecimal.max(boundOf(limit?.min) ?? 0, byValue ?? 0);
  return least.isZero() ? undefined : NumberCommonUtils.formatterDecimal(least, places, SafeDecimal.ROUND_CEIL);
}

/** Whether the price is beyond the trigger already, so that it is followed from the start. */
const beginsAtOnce = ({ side, trigger }: TrailingForm, latest: string): boolean =>
  isSet(trigger) &&
  isSet(latest) &&
  (side === ExchangeOrderSide.buy ? new SafeDecimal(latest).lte(trigger) : new SafeDecimal(latest).gte(trigger));

/**
 * Amount that the order brings if the price turns as soon as it is followed: the order never trades at the trigger, but
 * behind the turn. Undefined while a field is empty.
 */
function volumeOf(form: TrailingForm, latest: string): SafeDecimal | undefined {
  const { trigger, invest, trailing, symbol } = form;
  if (![trigger, invest, trailing].every(isSet)) return undefined;
  const turn = new SafeDecimal(beginsAtOnce(form, latest) ? latest : trigger);
  const behind = turn.mul(fractionOf(trailing));
  return isBuy(form)
    ? NumberCommonUtils.formatterDecimal(new SafeDecimal(invest).div(turn.add(behind)), symbol.amount)
    : NumberCommonUtils.formatterDecimal(turn.sub(behind).mul(invest), symbol.precision);
}

function errorOf(form: TrailingForm, $st: TextLookup): FieldError<'trailing' | 'invest'> | undefined {
  const { invest, trailing, available } = form;
  const { coin, limit } = paidCoin(form);
  const investError = () => {
    if (!isSet(invest)) return undefined;
    if (available !== undefined && new SafeDecimal(invest).gt(available))
      return balanceError(available, minInvest(form), $st);
    const [least, most] = [minInvest(form), boundOf(limit?.max)];
    const sum = (value: SafeDecimal) => `${value} ${coin}`;
    if (least?.gt(invest)) {
      return isBuy(form)
        ? $st('trade_error_low_cost', { cost: sum(least) })
        : $st('trade_error_low_amount', { amount: sum(least) });
    }
    if (!most?.lt(invest)) return undefined;
    return isBuy(form)
      ? $st('trade_error_high_cost', { cost: sum(most) })
      : $st('trade_error_high_amount', { amount: sum(most) });
  };
  return firstError<'trailing' | 'invest'>([
    ['trailing', () => trailingError(trailing, $st)],
    ['invest', investError],
  ]);
}

function requestOf(form: TrailingForm) {
  const { symbol, trigger, invest, trailing } = form;
  const pair = { base: symbol.base, quote: symbol.quote, type: ExchangeOrderType.smartTrade };
  const [price, amount, turn] = [sentNumber(trigger), sentNumber(invest), fractionOf(trailing).toString()];
  return isBuy(form)
    ? {
        ...pair,
        smart_type: SmartTradeType.smart_trade_buy_only,
        buy: price,
        trigger: '0',
        amount,
        trailing_percentage: '0',
        loss_stop: '0',
        trailing_buy_percent: turn,
      }
    : {
        ...pair,
        smart_type: SmartTradeType.smart_trade_sell_only,
        buy: '0',
        trigger: price,
        amount,
        trailing_percentage: turn,
        loss_stop: '0',
      };
}

/** Form of an order that follows the price beyond a trigger, and trades once the price turns. */
export const TrailingBuySellProcessor = {
  paidCoin,
  minInvest,
  volumeOf,
  errorOf,
  isComplete: ({ trigger, invest, trailing }: TrailingForm): boolean => [trigger, invest, trailing].every(isSet),
  beginsAtOnce,
  requestOf,
};
