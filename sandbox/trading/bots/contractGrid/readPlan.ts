import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { GridFuturesTrend } from '@/lib/trade/wireBotSettings';
import { UnfitField } from '../../../fields';
import { Refusal } from '../../../service';
import type { Contract } from '../../futures/Contract';
import { BAD_AMOUNT, type BotDesk } from '../Bot';
import { readCondition, refuseTooLittle } from '../newBot';
import { type Body, decimal, inSteps, oneOf } from '../request';
import { readRange } from '../spotGrid/gridPlan';
import { readStop } from '../spotGrid/spotPlan';
import type { ContractPlan } from './ContractGrid';
import { type Ladder, leastInvestment, leastOf, mostByValue, volumeFor } from './contractLadder';
import { refuseReached } from './contractStops';

/** Code of a refusal whose text the app shows. */
const TOO_MUCH = -99_003;
const TOO_MUCH_LEVERAGE = -60_016;
const NOTHING = new SafeDecimal(0);
const USUAL_LEVERAGE = '3';
/** Largest investment, in US dollars. */
export const MOST_INVESTED = 100_000;

export function contractOf({ futures, dollarPrice }: BotDesk, { base, quote }: Body): Contract {
  const contract = futures.contracts.named(`${base}/${quote}`);
  if (dollarPrice(contract.quote).isZero()) throw new Refusal(-1, 'Bots have no play money');
  return contract;
}

/** Reads the grid that a request describes; refuses settings that don't fit, and tells what is wrong. */
export function readLadder(contract: Contract, body: Body): Ladder {
  const leverage = decimal({ leverage: USUAL_LEVERAGE, ...body }, 'leverage');
  const { maxLeverage = 1 } = contract.tiers[0] ?? {};
  if (!leverage.gte(1)) throw new UnfitField('leverage', 'at least 1');
  if (leverage.gt(maxLeverage)) {
    throw new Refusal(TOO_MUCH_LEVERAGE, `The highest leverage is ${maxLeverage}`, { max_leverage: maxLeverage });
  }
  return {
    contract,
    range: readRange(contract.market, body),
    trend: oneOf(GridFuturesTrend, body.trend, GridFuturesTrend.long),
    leverage,
  };
}

/** Largest investment that a grid can work with, in the quote coin. */
export const mostInvestment = ({ dollarPrice }: BotDesk, grid: Ladder): SafeDecimal =>
  SafeDecimal.min(mostByValue(grid), new SafeDecimal(MOST_INVESTED).div(dollarPrice(grid.contract.quote)));

/** Reads extra margin, which keeps the exchange from closing positions by force: 0 or more. */
export function readReserve(body: Body, name: string): SafeDecimal {
  const reserve = decimal(body, name);
  if (reserve.lt(0)) throw new Refusal(BAD_AMOUNT, "A reserve can't be below 0");
  return reserve;
}

/** Reads the plan of a new grid. `investment` is in the quote coin. */
export function readContractPlan(desk: BotDesk, grid: Ladder, investment: SafeDecimal, body: Body): ContractPlan {
  if (decimal(body, 'moving_trailing_up_param').gt(0)) throw new Refusal(-1, 'Grids that move up are not offered yet');
  const { market, quote } = grid.contract;
  const now = desk.matching.price(market);
  const condition = readCondition(market, now, body);
  const start = condition?.price ?? now;
  const volume = volumeFor(grid, start, investment);
  const inText = (amount: SafeDecimal) => `${amount.toFixed(market.priceDecimals, SafeDecimal.ROUND_UP)} ${quote}`;
  if (volume < leastOf(grid)) refuseTooLittle(inText(leastInvestment(grid, start)));
  // Forms round each part of an investment up, so the limit is rounded up, too.
  const most = mostInvestment(desk, grid).toDP(market.priceDecimals, SafeDecimal.ROUND_UP);
  if (investment.gt(most)) throw new Refusal(TOO_MUCH, `The largest investment is ${inText(most)}`);
  const stops = { profitStop: readStop(body, 'profit_stop'), lossStop: readStop(body, 'loss_stop') };
  refuseReached(stops, { profit: () => NOTHING, invested: () => investment });
  return {
    ...grid,
    volume,
    condition,
    ...stops,
    buyLimit: inSteps(market, body, 'open_position_buy_limit'),
    sellLimit: inSteps(market, body, 'open_position_sell_limit'),
  };
}
