import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { SmartRebalanceMode, SmartRebalanceSubType } from '@/lib/trade/wireBotSettings';
import { isRecord, UnfitField } from '../../../fields';
import { Refusal } from '../../../service';
import type { Market } from '../../markets';
import type { BotDesk } from '../Bot';
import { readCondition, type StartCondition } from '../newBot';
import { type Body, decimal, oneOf, text } from '../request';

export const QUOTE = 'USDT';
/** Smallest investment per coin of a portfolio, in the quote coin. */
export const LEAST_PER_COIN = 10;
const MOST_COINS = 20;
const LEAST_INTERVAL = 300;
const TOO_MANY_COINS = -60_006;
const IN_MAINTENANCE = -50_004;

/** Coin of a portfolio, with its target share. */
export interface Share {
  readonly coin: string;
  /** Market of the coin; undefined for the quote coin. */
  readonly market?: Market;
  /** Target share, as a fraction. */
  readonly percent: SafeDecimal;
  /** Trigger price. The bot starts when the first of its coins has reached such a price. */
  readonly condition?: StartCondition;
}

/**
 * Rule by which a bot restores its shares. `param` is an interval in seconds, or the largest difference that a share
 * may have, as a fraction.
 */
export interface Rule {
  readonly isOn: boolean;
  readonly mode: SmartRebalanceMode;
  readonly param: string;
}

/** Profit and loss at which the whole bot ends, as fractions of the investment. A loss is negative. */
export interface Stops {
  readonly profit?: SafeDecimal;
  readonly loss?: SafeDecimal;
}

/** Reads a portfolio. It is refused where its shares don't add up to 100 %. */
export function readShares(desk: BotDesk, { portfolio }: Body, subType: SmartRebalanceSubType): Share[] {
  const coins = Array.isArray(portfolio) ? portfolio.filter(isRecord) : [];
  const most = subType === SmartRebalanceSubType.double_coins ? 2 : MOST_COINS;
  if (coins.length < 2 || coins.length > most) throw new UnfitField('portfolio', `2 to ${most} coins`);
  if (new Set(coins.map(({ base }) => base)).size < coins.length) {
    throw new UnfitField('portfolio', 'coins that differ');
  }
  const shares = coins.map((body): Share => {
    const coin = text(body, 'base');
    const percent = decimal(body, 'percent');
    if (!percent.gt(0)) throw new UnfitField('percent', 'above 0');
    if (coin === QUOTE) return { coin, percent };
    const market = desk.marketOf({ base: coin, quote: QUOTE });
    return { coin, market, percent, condition: readCondition(market, desk.matching.price(market), body) };
  });
  const sum = SafeDecimal.sum(shares.map(({ percent }) => percent));
  if (!sum.eq(1)) throw new UnfitField('portfolio', `shares that add up to 1, not to ${sum}`);
  return shares;
}

/** Refuses a new portfolio that a running bot can't change to. */
export function refuseChange(shares: readonly Share[], known: readonly string[], worth: SafeDecimal): void {
  const shut = shares.find(({ coin, market }) => market && market.state !== 0 && !known.includes(coin));
  if (shut) throw new Refusal(IN_MAINTENANCE, `${shut.coin} is under maintenance`, { base: shut.coin, quote: QUOTE });
  if (worth.lt(shares.length * LEAST_PER_COIN)) {
    throw new Refusal(TOO_MANY_COINS, 'The bot has too little for so many coins');
  }
}

/** Reads the rule. Settings that the request doesn't name stay as they are. */
export function readRule(body: Body, earlier?: Rule): Rule {
  const isOn = body.rebalance_enabled === true;
  if (!isOn && earlier) return { ...earlier, isOn };
  const mode = oneOf(SmartRebalanceMode, body.rebalance_trigger_type, SmartRebalanceMode.periodic);
  if (isOn && mode === SmartRebalanceMode.momentum)
    throw new UnfitField('rebalance_trigger_type', 'periodic or threshold');
  const param = decimal(body, 'rebalance_param');
  const isFit =
    mode === SmartRebalanceMode.periodic
      ? param.gte(LEAST_INTERVAL) && param.eq(param.floor())
      : param.gt(0) && param.lt(1);
  if (isOn && !isFit) {
    throw new UnfitField('rebalance_param', `seconds from ${LEAST_INTERVAL} on, or a fraction for a threshold`);
  }
  return { isOn, mode, param: text(body, 'rebalance_param') };
}

export function readStops(body: Body, earlier: Stops = {}): Stops {
  const read = (name: string, before?: SafeDecimal) => {
    if (body[name] === undefined) return before;
    return text(body, name) ? decimal(body, name) : undefined;
  };
  return { profit: read('profit_stop_percentage', earlier.profit), loss: read('loss_stop_percentage', earlier.loss) };
}
