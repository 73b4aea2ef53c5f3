/*
 * Answers the requests about a single futures bot by reading its account or calling its public
 * methods. Input is parsed here, while the bot decides whether a change is possible in its present
 * state.
 */
import { FuturesCashflowType } from '@/lib/futures/wireFutures';
import { TransferType } from '@/lib/trade/wireBotSettings';
import { OrderClosedReason } from '@/lib/trade/wireOrderStates';
import { tokenPage } from '../../../pages';
import { fundingRecord } from '../../futures/pastRecords';
import type { BotCalls } from '../Bot';
import { oneOf, text } from '../request';
import { readAmount, transferAnswer } from '../transfers';
import type { FuturesTrade } from './FuturesTrade';
import { readStops } from './stops';

const PAGE = 20;

export const futuresTradeCalls = (bot: FuturesTrade): BotCalls => ({
  'GET idle_funds': () => ({ idle_funds: bot.idle.toString() }),
  'GET funding_fee': ({ query }) => {
    const fundings = bot.account.purse.cashflows.filter(({ type }) => type === FuturesCashflowType.FUNDING_FEE);
    // `toReversed` makes a copy; reversing in place would turn round the purse's own list.
    return tokenPage(fundings.toReversed(), query.page_token, PAGE, fundingRecord);
  },
  'POST close_position': () => {
    bot.close({ reason: OrderClosedReason.userCancel });
    return {};
  },
  'POST edit_tpsl': ({ body }) => {
    // An empty base becomes undefined, which selects the first position; the empty text itself
    // would match none and be refused.
    bot.setStops(readStops(body.tp_sl), text(body, 'base') || undefined);
    return {};
  },
  'POST transfer': ({ body }) => {
    const direction = text(body, 'direction') === 'out' ? 'out' : 'in';
    return transferAnswer(
      bot.moveMargin(oneOf(TransferType, body.type, TransferType.margin), direction, readAmount(body)),
    );
  },
});
