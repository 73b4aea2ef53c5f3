import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { FSAIncomeType } from '@/lib/trade/wireArbitrage';
import type { WireHistoryPoint } from '@/lib/trade/wireRecords';
import { Refusal } from '../../../service';
import { CONTRACT_FEE } from '../../contractTerms';
import type { Market } from '../../markets';
import { HOUSE } from '../../matching';
import type { Order } from '../../orders';
import type { Side } from '../../quotes';
import { BAD_AMOUNT, Bot, type BotDesk, type BotOrigin } from '../Bot';
import { historyOf, type Moment, profitThen } from '../history';
import { type Income, Incomes } from './Incomes';
import { Leg } from './Leg';

const DECIMALS = 8;
const DOLLARS = ['USDT', 'BUSD', 'USDC'];
const NOTHING = new SafeDecimal(0);

/** Rounds an amount down to the decimals of the ledger. */
export const counted = (amount: SafeDecimal): SafeDecimal => amount.toDP(DECIMALS, SafeDecimal.ROUND_DOWN);

/** A bot that holds a coin and has sold contracts on it. Keeps the figures of both sides and their value. */
export abstract class HedgedBot extends Bot {
  readonly moments: Moment[] = [];
  readonly initial: { readonly base: SafeDecimal; readonly quote: SafeDecimal };
  readonly earnsBase = false;
  readonly incomes = new Incomes();
  /** Coins that the bot holds against its contracts, with their cost. */
  readonly coins = new Leg();
  /** Contracts that the bot has sold. */
  readonly contracts = new Leg();
  /** Gains of the two sides from the parts that were already closed, in the quote coin. */
  gains = { coins: NOTHING, contracts: NOTHING };
  fees = { coins: NOTHING, contracts: NOTHING };
  /** All funding fees; `withdrawn` are those that the user has taken out. */
  funding = NOTHING;
  withdrawn = NOTHING;
  /** Prices and value at the bot's end. */
  closing?: { readonly price: SafeDecimal; readonly contractPrice: SafeDecimal; readonly worth: SafeDecimal };
  private readonly orders: Order[] = [];

  constructor(
    desk: BotDesk,
    origin: BotOrigin,
    market: Market,
    readonly contract: Market,
    protected investment: SafeDecimal,
  ) {
    super(desk, origin, [market]);
    this.initial = { base: NOTHING, quote: investment };
  }

  /** Coin in which the contracts are settled. */
  abstract readonly marginCoin: string;
  /** Gain of the open contracts, which isn't paid yet, in the margin coin. */
  abstract openGain(): SafeDecimal;

  get price(): SafeDecimal {
    return this.closing?.price ?? this.priceOf(this.market);
  }

  get contractPrice(): SafeDecimal {
    return this.closing?.contractPrice ?? this.priceOf(this.contract);
  }

  get placed(): number {
    return this.orders.length;
  }

  history(): WireHistoryPoint[] {
    return historyOf(this);
  }

  invested(): SafeDecimal {
    return this.investment;
  }

  cost(): SafeDecimal {
    return this.investment;
  }

  worth(): SafeDecimal {
    const { base, quote } = this.market;
    const gain = this.marginCoin === quote.code ? this.openGain() : this.openGain().mul(this.price);
    return this.closing?.worth ?? this.has(base.code).mul(this.price).add(this.has(quote.code)).add(gain);
  }

  profit(): SafeDecimal {
    return this.worth().add(this.withdrawnValue()).sub(this.investment);
  }

  profitAt(at: number): SafeDecimal {
    return profitThen(this, at);
  }

  override unsettled(): Readonly<Record<string, SafeDecimal>> {
    return { [this.marginCoin]: this.openGain() };
  }

  /** Profit that the user has taken out, in the quote coin. */
  protected withdrawnValue(): SafeDecimal {
    return this.withdrawn;
  }

  /** Buys or sells the coins that the bot holds against its contracts, on the spot market. */
  protected trade(side: Side, amount: number, spending?: SafeDecimal): { coins: SafeDecimal; cost: SafeDecimal } {
    const { filled, cost, fee } = this.place(side, amount, spending);
    const coins = this.market.lot.mul(filled);
    this.fees.coins = this.fees.coins.add(fee);
    if (side === 'buy') this.coins.add(coins, cost);
    else this.gains.coins = this.gains.coins.add(cost).sub(this.coins.take(coins));
    return { coins, cost };
  }

  protected place(side: Side, amount: number, spending?: SafeDecimal): Order {
    const { market } = this;
    const { id, userId } = this.origin;
    const bot = { id, tag: side === 'buy' ? 'open_position' : 'close_position' };
    const order = this.desk.matching.place({ market, account: id, userId, side, amount, spending, bot });
    if (order.filled > 0) this.orders.push(order);
    return order;
  }

  /** Pays the fee for contracts worth `value` in the quote coin. */
  protected payContractFee(value: SafeDecimal): SafeDecimal {
    const { code } = this.market.quote;
    const fee = SafeDecimal.min(counted(value.mul(CONTRACT_FEE)), this.has(code));
    this.desk.ledger.takeFee(this.origin.id, code, fee);
    this.fees.contracts = this.fees.contracts.add(fee);
    return fee;
  }

  /**
   * Pays a gain or loss of contracts: a gain comes from the other side of the contracts, a loss goes there, as far as
   * the bot has money. Answers the amount that the bot got.
   */
  protected settle(gain: SafeDecimal): SafeDecimal {
    const { ledger } = this.desk;
    const { marginCoin: coin, origin } = this;
    if (gain.gt(0)) {
      ledger.move(HOUSE, origin.id, coin, counted(gain));
      return counted(gain);
    }
    const paid = SafeDecimal.min(counted(gain.abs()), this.has(coin));
    ledger.move(origin.id, HOUSE, coin, paid);
    return NOTHING.sub(paid);
  }

  /**
   * Pays the user this much of the quote coin, or as much as there is. The money can be paid in another dollar coin.
   */
  protected payOut(wanted: SafeDecimal, coin = this.market.quote.code): SafeDecimal {
    const { code } = this.market.quote;
    const paid = SafeDecimal.min(wanted, this.has(code));
    this.change(code, coin, paid);
    this.giveBack(coin, paid);
    return paid;
  }

  /** Takes an investment from the user, who may pay in another dollar coin than the bot's own. */
  protected takeIn(amount: SafeDecimal, coin: string): void {
    this.bringIn({ [coin]: amount });
    this.change(coin, this.market.quote.code, amount);
  }

  /** Changes one dollar coin into another: all of them are worth the same here. */
  private change(from: string, to: string, amount: SafeDecimal): void {
    if (from === to) return;
    if (![from, to].every((coin) => DOLLARS.includes(coin)))
      throw new Refusal(BAD_AMOUNT, `${from} can't become ${to}`);
    this.desk.ledger.move(this.origin.id, HOUSE, from, amount);
    this.desk.ledger.move(HOUSE, this.origin.id, to, amount);
  }

  protected enter(
    type: FSAIncomeType,
    amount: SafeDecimal,
    { coin = this.market.quote.code, ...more }: Partial<Pick<Income, 'coin' | 'rate' | 'operation'>> = {},
  ): void {
    this.incomes.add({ type, amount, coin, at: this.now(), investment: this.investment, ...more });
  }

  protected remember(): void {
    const what = { base: NOTHING, quote: this.worth(), invested: this.investment };
    this.moments.push({ at: this.now(), ...what, earned: this.funding, withdrawn: this.withdrawnValue(), pairs: 0 });
  }

  private priceOf(market: Market): SafeDecimal {
    return market.tick.mul(this.desk.matching.price(market));
  }
}
