/*
 * Reads a request for a bot with contract positions and builds the bot from it. Each entry of the
 * portfolio becomes a plan, and the investment is split evenly between the plans. All plans are
 * measured against the smallest order and the free room in their contract before the bot is
 * constructed, since its constructor already brings in the money.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { isRecord, recordField, UnfitField } from '../../../fields';
import { Refusal } from '../../../service';
import { BAD_AMOUNT, type BotDesk } from '../Bot';
import type { BotKind } from '../BotKind';
import { refuseTooLittle } from '../newBot';
import { decimal, text } from '../request';
import { FuturesTrade } from './FuturesTrade';
import type { HoldingPlan } from './Holding';
import { roomFor } from './positionRoom';
import { SimpleFuture } from './SimpleFuture';
import { readStops } from './stops';

function planOf(desk: BotDesk, quote: string, holding: unknown): HoldingPlan {
  if (!isRecord(holding)) throw new UnfitField('portfolio', 'a list of positions');
  const contract = desk.futures.contracts.named(`${text(holding, 'base')}/${quote}`);
  const { side } = holding;
  if (side !== 'buy' && side !== 'sell') throw new UnfitField('side', '"buy" or "sell"');
  const leverage = decimal(holding, 'leverage');
  // A leverage above the tiers of the contract passes here; `roomFor` then finds a limit of 0, and
  // `refuseSize` refuses it.
  if (!leverage.gte(1)) throw new UnfitField('leverage', 'from 1 on');
  return { contract, side, leverage, stops: readStops(holding.tp_sl) };
}

function refuseSize(desk: BotDesk, userId: string, { contract, leverage }: HoldingPlan, margin: SafeDecimal): void {
  const { market, quote } = contract;
  const value = margin.mul(leverage);
  const lotValue = market.lot.mul(market.tick).mul(desk.matching.price(market));
  const least = SafeDecimal.max(market.minCost, lotValue);
  // Rounds up, or the amount named would be refused again: for a least value of 5 and a leverage
  // of 3, 1.66 gives only 4.98, but 1.67 gives 5.01.
  if (value.lt(least)) refuseTooLittle(`${least.div(leverage).toDP(2, SafeDecimal.ROUND_UP)} ${quote}`);
  const { remain } = roomFor(desk, userId, contract, leverage);
  if (value.gt(remain)) throw new Refusal(BAD_AMOUNT, `With this leverage, at most ${remain} ${quote} are left`);
}

/** Creates a bot with one position, or with several that share one margin. */
export const createFuturesTrade: BotKind['create'] = (desk, origin, request) => {
  const order = recordField(request, 'qv_order_data');
  const quote = text(request, 'quote');
  const list = Array.isArray(order.portfolio) ? order.portfolio : [];
  const [first, ...others] = list.map((holding) => planOf(desk, quote, holding));
  const isSimple = origin.type === ExchangeOrderType.futures_lite;
  if (!first || (isSimple && others.length > 0)) throw new UnfitField('portfolio', 'a list of positions');
  const plans = [first, ...others] as const;
  // `setStops` finds a position by its base, and `refuseSize` measures every plan alone, so
  // neither could cope with two positions in one contract.
  if (new Set(plans.map(({ contract }) => contract)).size < plans.length) {
    throw new UnfitField('portfolio', 'positions in different contracts');
  }
  const investment = decimal(order, 'quote_invest');
  for (const plan of plans) refuseSize(desk, origin.userId, plan, investment.div(plans.length));
  return new (isSimple ? SimpleFuture : FuturesTrade)(desk, origin, plans, investment);
};
