/*
 * Tells why money couldn't be moved into or out of a bot or an arbitrage fund, and why a bot or
 * order couldn't be stopped or canceled. Thrown failures are taken apart by `readServiceError` and
 * matched by number, while a refusal inside an answer is matched by its reason word. Unlisted
 * codes of bot transfers go on to the table of `parseTradeError`; for funds and cancellations the
 * lost-answer text is tried first, then the failure's own message.
 */
import { getTradeDependencyInstance } from '@/lib/common/dependency';
import type { MessageKey } from '@/locales/en';
import { parseDisplay } from '../symbolNames';
import { TransferType } from '../wireBotSettings';
import { ExchangeID } from '../wireExchangeIds';
import { formatterToString, lostAnswerText, readServiceError, type TextLookup } from './serviceError';
import { parseTradeError } from './tradeErrors';

type Direction = 'in' | 'out' | undefined;

/**
 * An empty text becomes undefined, so that `??` can replace it further down.
 */
const textIn = (value: unknown): string | undefined => (typeof value === 'string' && value ? value : undefined);

/**
 * Profit needs no direction, but investment does. Margin, or investment without a direction, has
 * no key, and the caller then tells the failure's own message.
 */
function refusedKey(kind: TransferType, direction: Direction): MessageKey | undefined {
  if (kind === TransferType.profit) return 'transfer_profit_error_20002';
  if (kind !== TransferType.investment || !direction) return undefined;
  return direction === 'in' ? 'fsa_order_add_position_20002' : 'fsa_order_reduce_position_20002';
}

/** Text for profit, investment or margin that couldn't be moved into or out of a bot. */
export function getTransferErrorMessage(
  kind: TransferType,
  error: unknown,
  $st: TextLookup,
  direction?: Direction,
): string {
  const { code, data } = readServiceError(error);
  switch (code) {
    case -20002: {
      const key = refusedKey(kind, direction);
      return key ? $st(key) : formatterToString(error);
    }
    case -30002:
      return $st('transfer_profit_error_30002');
    case -30003:
      return $st('transfer_profit_error_30003');
    case -30004: {
      const max = data.max_amount;
      // The limit is told only for an investment with a known direction; other cases get the
      // general text. With 250 and "in", the user reads the text for adding, with 250 USDT as its
      // maximum.
      if ((typeof max !== 'string' && typeof max !== 'number') || kind !== TransferType.investment || !direction) {
        return $st('transfer_profit_error_30004');
      }
      const key = direction === 'in' ? 'fsa_order_add_position_max' : 'sr_order_reduce_position_max';
      return $st(key, { max, quote: 'USDT' });
    }
    default:
      // `||` is needed rather than `??`, because a rule whose fields are missing gives an empty
      // text, not undefined.
      return parseTradeError(error, $st) || formatterToString(error);
  }
}

/**
 * A kind without an entry, here investment, takes the common text.
 */
const TOO_MUCH: Partial<Record<TransferType, MessageKey>> = {
  [TransferType.margin]: 'Error_too_much_amount_margin_withDrawn',
  [TransferType.profit]: 'Error_too_much_amount_profit_withDrawn',
};

const TOO_LITTLE: Partial<Record<TransferType, MessageKey>> = {
  [TransferType.margin]: 'Error_not_enough_balance_add_margin',
  [TransferType.investment]: 'Error_not_enough_balance_add_position',
};

/** Text for a transfer that the service refused in its answer. */
export function queryFsaOperationError(kind: TransferType, reason: string, $st: TextLookup): string {
  switch (reason) {
    case 'invalid_amount':
      return $st('transfer_profit_error_30004');
    case 'too_much_amount':
      return $st(TOO_MUCH[kind] ?? 'Error_too_much_amount_common');
    case 'not_enough_balance':
      return $st(TOO_LITTLE[kind] ?? 'not_enough_balance');
    case 'insufficient_funds':
      return $st('error_insufficient_funds');
    default:
      // An unlisted reason is passed on as it came, with no text of its own.
      return getTradeDependencyInstance().tellRefusal(reason, '');
  }
}

/** Text for money that couldn't be moved into or out of an arbitrage fund. */
export function queryFMOperationError(error: unknown, $st: TextLookup, operation: string): string {
  switch (readServiceError(error).code) {
    case 40020300:
      return $st('fm_arbitrage_error_40020300');
    case 40020901:
      return $st('fm_arbitrage_error_40020901');
    case 40021102:
      // The operation is compared exactly. For this code anything but "Invest" and "Redeem" gets
      // the profit text; for the next one, anything but "Invest" gets the redeem text.
      if (operation === 'Invest') return $st('fm_arbitrage_invest_error_40021102');
      return $st(operation === 'Redeem' ? 'fm_arbitrage_redeem_error_40021102' : 'fm_arbitrage_profit_error_40021102');
    case 40021103:
      return $st(operation === 'Invest' ? 'fm_arbitrage_invest_error_40021103' : 'fm_arbitrage_redeem_error_40021103');
    case 40300991:
      return $st('fm_arbitrage_error_40300991');
    case 50020299:
      return $st('fm_arbitrage_error_50020299');
    default:
      // The money may have moved although the answer was lost, so that text has to come before the
      // general one.
      return lostAnswerText(error, $st) ?? formatterToString(error);
  }
}

/** Text for a bot that couldn't be stopped, or an order that couldn't be canceled. */
export function parseOrderCancelError(error: unknown, $st: TextLookup): string {
  const { code, message, data } = readServiceError(error);
  switch (code) {
    case -8:
      return $st('bot_order_cancel_fail_by_order_canceled_already');
    case 40020302:
      return $st('order_done_already');
    case -50004:
    case -50005: {
      const [base, quote] = [textIn(data.base), textIn(data.quote)];
      // The base gets its display name: "BTC3P" with "USDT" reads "BTC3L/USDT". A missing base
      // comes back empty rather than undefined, hence `||` for the name and `??` for the quote.
      const name = parseDisplay(base, quote, ExchangeID.VURUDUZ2).baseDisplay;
      return $st('fsa_cancel_error_50', { symbol: `${name || '--'}/${quote ?? '--'}` });
    }
    case -50008:
      return $st('bot_cancel_error_50008');
    default:
      // This can be empty when the failure carries no message, so a caller must be ready for that.
      return lostAnswerText(error, $st) ?? message;
  }
}
