/*
 * Describes rebalance bots to the code that starts bots: it checks a request and builds the bot
 * from it, and it offers an example request. The checks run before the bot is made, so a refused
 * request leaves no bot behind. The example has to pass the same checks as the request of a user.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { SmartRebalanceMode, SmartRebalanceSubType } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { UnfitField } from '../../../fields';
import type { BotKind } from '../BotKind';
import { refuseMaintenance, refuseTooLittle } from '../newBot';
import { decimal, oneOf, text } from '../request';
import { indices } from './indices';
import { RebalanceBot } from './RebalanceBot';
import { LEAST_PER_COIN, QUOTE, readRule, readShares, readStops } from './rebalancePlan';

const USUAL_COINS = ['BTC', 'ETH', 'SOL', 'LTC'];
const USUAL_INVESTMENT = '2000';

export const rebalanceKind: BotKind = {
  types: [ExchangeOrderType.SR],
  services: [indices],
  create(desk, origin, request) {
    if (request.quote !== QUOTE) throw new UnfitField('quote', QUOTE);
    const subType = oneOf(SmartRebalanceSubType, request.subType, SmartRebalanceSubType.multi_coins);
    const shares = readShares(desk, request, subType);
    const investment = decimal(request, 'investment');
    // The least amount grows with the portfolio: four coins need 40 USDT.
    const least = LEAST_PER_COIN * shares.length;
    if (investment.lt(least)) refuseTooLittle(`${least} ${QUOTE}`);
    // A share in the quote coin has no market that could be under maintenance.
    for (const { market } of shares) if (market) refuseMaintenance(market, request);
    const plan = { subType, shares, investment, indexId: text(request, 'index_id') };
    return new RebalanceBot(desk, origin, plan, readRule(request), readStops(request));
  },
  example(_trading, { base }) {
    // The base must not appear twice, as readShares refuses equal coins. BTC gives BTC, ETH, SOL,
    // LTC; a base outside the list pushes LTC out.
    const coins = [base, ...USUAL_COINS.filter((coin) => coin !== base)].slice(0, USUAL_COINS.length);
    // There are always four coins, so each share is exactly 0.25. Thirds would not add up to
    // exactly 1, which readShares demands.
    const percent = new SafeDecimal(1).div(coins.length).toString();
    const request = {
      subType: SmartRebalanceSubType.multi_coins,
      quote: QUOTE,
      investment: USUAL_INVESTMENT,
      portfolio: coins.map((coin) => ({ base: coin, percent })),
      rebalance_enabled: true,
      rebalance_trigger_type: SmartRebalanceMode.threshold,
      rebalance_param: '0.01',
      ignore_state: true,
    };
    return { request, coins: { [QUOTE]: USUAL_INVESTMENT } };
  },
};
