import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireHistoryPoint } from '@/lib/trade/wireRecords';
import { Bot } from './Bot';
import { historyOf, type Moment, profitThen } from './history';

const NOTHING = new SafeDecimal(0);

/** What a bot had at its end, and the price then. */
interface Ending {
  readonly price: SafeDecimal;
  readonly base: SafeDecimal;
  readonly quote: SafeDecimal;
  /** What its quote coins were sold for, where it ended in USDT. */
  readonly usdt?: SafeDecimal;
}

/** A bot that trades on one market. Its history is made of what it had after each change. */
export abstract class PairBot extends Bot {
  readonly moments: Moment[] = [];
  /** Profit that its owner has taken out. */
  withdrawn = NOTHING;
  /** Of a copy's gains, what whoever runs the original has got, in the quote coin. */
  shared = NOTHING;
  abstract readonly initial: Pick<Ending, 'base' | 'quote'>;
  abstract readonly closing?: Ending;
  /** What was put in, in the coin that the bot earns. */
  abstract cost(): SafeDecimal;

  /** Whether it sells first and counts its profit in the base coin. */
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

  /** Its coins without those that it has to give back. */
  protected own(): Record<'base' | 'quote', SafeDecimal> {
    return { base: this.baseAmount, quote: this.quoteAmount };
  }

  profit(): SafeDecimal {
    return this.heldGain().add(this.withdrawn).sub(this.shared);
  }

  /** What it has now beyond what was put in. */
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

  /** What a copy has gained and still has goes in part to whoever runs the original, in whichever coins there are. */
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

  /** The coin for which it has sold its quote coins at its end, and what one of that cost. */
  private soldFor(): [string, SafeDecimal][] {
    const { quote, usdt = NOTHING } = this.closing ?? {};
    const sold = quote?.sub(this.has(this.market.quote.code));
    return sold?.gt(0) && usdt.gt(0) ? [['USDT', sold.div(usdt)]] : [];
  }

  /** With what all its pairs or rounds have earned, and their number. */
  protected noteMoment(earned = NOTHING, pairs = 0): void {
    const withdrawn = this.withdrawn.sub(this.shared);
    this.moments.push({ at: this.now(), ...this.own(), invested: this.cost(), earned, withdrawn, pairs });
  }
}
