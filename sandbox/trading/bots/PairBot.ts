import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireHistoryPoint } from '@/lib/trade/wireRecords';
import { Bot } from './Bot';
import { historyOf, type Moment, profitThen } from './history';

const NOTHING = new SafeDecimal(0);

/** Coins of a bot at its end, and the price then. */
interface Ending {
  readonly price: SafeDecimal;
  readonly base: SafeDecimal;
  readonly quote: SafeDecimal;
  /** Proceeds in USDT, for a bot that sold its quote coins at its end. */
  readonly usdt?: SafeDecimal;
}

/** A bot that trades on one market. Its history is made of the coins that it had after each change. */
export abstract class PairBot extends Bot {
  readonly moments: Moment[] = [];
  /** Profit that the user has taken out. */
  withdrawn = NOTHING;
  /** Part of a copy's gains that went to the user who runs the copied bot, in the quote coin. */
  shared = NOTHING;
  abstract readonly initial: Pick<Ending, 'base' | 'quote'>;
  abstract readonly closing?: Ending;
  /** Money that was put in, in the coin that the bot earns. */
  abstract cost(): SafeDecimal;

  /** Whether the bot sells first, and counts its profit in the base coin. */
  get earnsBase(): boolean {
    return false;
  }

  get price(): SafeDecimal {
    return this.closing?.price ?? this.market.tick.mul(this.desk.matching.price(this.market));
  }

  get baseAmount(): SafeDecimal {
    return this.closing?.base ?? this.has(this.market.base.code);
  }

  get quoteAmount(): SafeDecimal {
    return this.closing?.quote ?? this.has(this.market.quote.code);
  }

  history(): WireHistoryPoint[] {
    return historyOf(this);
  }

  invested(): SafeDecimal {
    return this.earnsBase ? this.cost().mul(this.price) : this.cost();
  }

  worth(): SafeDecimal {
    return this.baseAmount.mul(this.price).add(this.quoteAmount);
  }

  /** Coins of the bot, without those that it has to give back. */
  protected own(): Record<'base' | 'quote', SafeDecimal> {
    return { base: this.baseAmount, quote: this.quoteAmount };
  }

  profit(): SafeDecimal {
    return this.heldGain().add(this.withdrawn).sub(this.shared);
  }

  /** Difference between the value of the bot's coins and the investment. */
  private heldGain(): SafeDecimal {
    const { base, quote } = this.own();
    return base.mul(this.price).add(quote).sub(this.invested());
  }

  profitAt(at: number): SafeDecimal {
    return profitThen(this, at);
  }

  protected override endClosing(): void {
    this.shareGain();
    super.endClosing();
  }

  /**
   * Pays the user who runs the copied bot a part of the gain that is still in a copy, in the coins that the copy has.
   */
  protected shareGain(): void {
    const ratio = this.desk.leaderOf(this.origin)?.ratio ?? NOTHING;
    const gain = this.heldGain();
    if (ratio.lte(0) || gain.lte(0)) return;
    const { base, quote } = this.market;
    const coins = [[quote.code, new SafeDecimal(1)] as const, [base.code, this.price] as const, ...this.soldFor()];
    let missing = gain;
    for (const [coin, price] of coins) {
      const part = this.payLeader(coin, missing.div(price)).mul(price);
      this.shared = this.shared.add(part);
      missing = missing.sub(part.div(ratio));
    }
  }

  /**
   * Coin that the quote coins were exchanged for at the bot's end, with its price in the quote coin; empty where they
   * were kept.
   */
  private soldFor(): [string, SafeDecimal][] {
    const { quote, usdt = NOTHING } = this.closing ?? {};
    const sold = quote?.sub(this.has(this.market.quote.code));
    return sold?.gt(0) && usdt.gt(0) ? [['USDT', sold.div(usdt)]] : [];
  }

  /** Remembers the bot's state now, with the profit of all its pairs or rounds, and their number. */
  protected noteMoment(earned = NOTHING, pairs = 0): void {
    const withdrawn = this.withdrawn.sub(this.shared);
    this.moments.push({ at: this.now(), ...this.own(), invested: this.cost(), earned, withdrawn, pairs });
  }
}
