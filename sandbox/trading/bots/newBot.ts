import { Refusal } from '../../service';
import type { Market } from '../markets';
import { type Body, inSteps, text } from './request';

/** Price at which a bot starts, in price steps, and the direction from which the market has to reach it. */
export interface StartCondition {
  readonly price: number;
  readonly direction: 1 | -1;
}

const SYMBOL_IN_MAINTENANCE = -49;
/** Code of a refusal whose text the app shows. */
const TOO_LITTLE = -99_003;

export function readCondition(market: Market, price: number, body: Body): StartCondition | undefined {
  const condition = inSteps(market, body, 'condition');
  if (!condition) return undefined;
  const direction = text(body, 'condition_direction') || (condition >= price ? '1' : '-1');
  return { price: condition, direction: direction === '1' ? 1 : -1 };
}

export function refuseMaintenance({ symbol, base, quote, state }: Market, body: Body): void {
  if (state === 0 || body.ignore_state === true) return;
  const coins = { base: base.code, quote: quote.code };
  throw new Refusal(SYMBOL_IN_MAINTENANCE, `${symbol} is under maintenance`, coins);
}

export function refuseTooLittle(least: string): never {
  const message = `The least investment is ${least}`;
  throw new Refusal(TOO_LITTLE, message, { qv_order_data: { investment: [message] } });
}
