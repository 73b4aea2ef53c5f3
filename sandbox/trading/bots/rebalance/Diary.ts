import type { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SRRecordType } from '@/lib/trade/wireBotSettings';
import type { Order } from '../../orders';
import type { Bot } from '../Bot';
import type { Basket, Position } from './Basket';
import type { BasketMoment } from './basketHistory';

/** An action of the bot, with its results. */
export interface Deed {
  readonly id: string;
  readonly at: number;
  readonly type: SRRecordType;
  readonly orders: readonly Order[];
  /** Money that was paid in or out, and the amount that was asked for. */
  readonly moved?: { readonly amount: SafeDecimal; readonly wanted: SafeDecimal };
  /** Coins that were given back to the user. */
  readonly given?: readonly { readonly coin: string; readonly amount: SafeDecimal }[];
}

/** Portfolio as it was before a change. */
export interface Snapshot {
  readonly at: number;
  readonly cash: SafeDecimal;
  readonly coins: readonly (Pick<Position, 'coin' | 'percent' | 'isDeleted'> & {
    readonly price: SafeDecimal;
    readonly amount: SafeDecimal;
  })[];
}

interface Writer extends Pick<Bot, 'origin' | 'has' | 'now' | 'invested'> {
  readonly basket: Basket;
  readonly withdrawn: SafeDecimal;
}

export const isDone = ({ orders, moved, given = [] }: Deed): boolean =>
  orders.length > 0 || moved !== undefined || given.length > 0;

/** Past actions, portfolios and figures of a rebalance bot, the oldest first. */
export class Diary {
  readonly deeds: Deed[] = [];
  readonly snapshots: Snapshot[] = [];
  readonly moments: BasketMoment[] = [];
  /** Number of times that the bot has restored its shares, without its first buys. */
  rebalanced = 0;

  constructor(private readonly bot: Writer) {}

  tell(type: SRRecordType, orders: readonly Order[], more: Pick<Deed, 'moved' | 'given'> = {}): void {
    const id = `${this.bot.origin.id}-${this.deeds.length + 1}`;
    this.deeds.push({ id, at: this.bot.now(), type, orders, ...more });
  }

  keepPortfolio(): void {
    const { basket } = this.bot;
    const coins = basket.live.map((position) => ({
      coin: position.coin,
      percent: position.percent,
      isDeleted: position.isDeleted,
      price: basket.priceOf(position),
      amount: this.bot.has(position.coin),
    }));
    this.snapshots.push({ at: this.bot.now(), cash: basket.loose, coins });
  }

  remember(): void {
    const { basket, withdrawn } = this.bot;
    this.moments.push({
      at: this.bot.now(),
      amounts: basket.positions.map(({ coin, market }) => ({ market, amount: this.bot.has(coin) })),
      cash: basket.cash,
      invested: this.bot.invested(),
      withdrawn,
      rebalanced: this.rebalanced,
    });
  }
}
