/*
 * Hedges bought coins with an equal amount of sold contracts, both counted in the quote coin. The
 * leverage splits the money between coins and margin, and build() and giveUp() change both sides
 * together. The margin isn't stored: it is worked out from the bot's balance, the funding fees and
 * the running task. runOn() waits for the contract price at which that margin gets too thin, and
 * lowerLeverage() then sells a part of the position or closes the bot. Transfers of margin and
 * profit end in runOn(), so that the wait follows the new figures.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { FSAIncomeType } from '@/lib/trade/wireArbitrage';
import { FsaTaskStatus, FsaTaskType, TransferType } from '@/lib/trade/wireBotSettings';
import { OrderClosedReason, OrderExternalStatus, OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import { Refusal } from '../../../service';
import { shortLiquidationPrice } from '../../contractTerms';
import type { Market } from '../../markets';
import { MAKER_FEE } from '../../orders';
import { BAD_AMOUNT, type BotDesk, type BotOrigin, type BotTransfer } from '../Bot';
import { ArbitrageBot, STEP_MS } from './ArbitrageBot';
import { usdtArbitrageData } from './arbitrageData';
import { bestPrice, type GapLimits } from './gap';
import { counted } from './HedgedBot';
import { quotaLeft } from './quota';

const ONE = new SafeDecimal(1);
const NOTHING = new SafeDecimal(0);

/**
 * An arbitrage bot whose contracts are settled in the quote coin. With leverage L, one part in L + 1 of the investment
 * is margin, and the rest buys coins. When the price rises, the bot sells some coins to strengthen the margin.
 */
export class UsdtArbitrage extends ArbitrageBot {
  /** Current step of the work that lowers the leverage. */
  taskStatus?: FsaTaskStatus;

  constructor(
    desk: BotDesk,
    origin: BotOrigin,
    market: Market,
    contract: Market,
    investment: SafeDecimal,
    limits: GapLimits,
    readonly leverage: SafeDecimal,
  ) {
    super(desk, origin, market, contract, investment, limits);
  }

  get marginCoin(): string {
    return this.market.quote.code;
  }

  /**
   * Margin of the contracts: the bot's money without what isn't at work yet, what belongs to the user, and the funding
   * fees.
   */
  get margin(): SafeDecimal {
    const { closing, task } = this;
    if (closing) return NOTHING;
    const idle = task?.isOpening ? task.left : NOTHING;
    // Held at 0 because fees that the bot had to pay have already lowered its balance; a negative
    // figure here would add them back to the margin. A profit payout lowers the balance and this
    // figure alike, so the margin stays as it was.
    const earned = SafeDecimal.max(0, this.funding.sub(this.withdrawn));
    return this.has(this.marginCoin).sub(earned).sub(idle).sub(this.owed());
  }

  override get freeMargin(): SafeDecimal {
    const { contractPrice, contracts, leverage } = this;
    // With 1 coin sold at 100, a price of 90, a margin of 50 and leverage 2, this is 50 + 10 - 45
    // = 15.
    return SafeDecimal.max(0, this.margin.add(this.openGain()).sub(contracts.amount.mul(contractPrice).div(leverage)));
  }

  get leastReduction(): SafeDecimal {
    return this.market.lot;
  }

  get profitLeft(): SafeDecimal {
    // Fees can be taken out only as far as the margin can spare them, so an open loss can block
    // earned profit.
    return SafeDecimal.max(0, SafeDecimal.min(this.freeMargin, this.funding.sub(this.withdrawn)));
  }

  get liquidationPrice(): SafeDecimal {
    const { amount, value } = this.contracts;
    return amount.isZero() ? NOTHING : shortLiquidationPrice(amount, value, this.margin);
  }

  /** Price from which the margin is too small for the leverage. */
  get reducesAt(): SafeDecimal {
    // At the result, margin plus open gain is 1 / (L + 1) of the contracts' value, so the real
    // leverage has grown from L to L + 1. With L = 2, an average of 100 and a margin of 50 per
    // coin, that is 150 * 3 / 4 = 112.5, where 37.5 is left.
    const { contracts, leverage, margin } = this;
    const all = leverage.add(1);
    if (contracts.amount.isZero()) return NOTHING;
    return margin.div(contracts.amount).add(contracts.average).mul(all).div(all.add(1));
  }

  override extractable(): SafeDecimal | undefined {
    const profit = this.profitLeft.floor();
    return profit.gt(0) ? profit : undefined;
  }

  override invest(amount: SafeDecimal, coin: string): BotTransfer {
    const { base } = this.market;
    const most = quotaLeft(this.desk.botsOf(this.origin.userId), base.code);
    // No quota means no limit, while a quota of zero is still an object and so refuses every
    // positive amount.
    if (most && amount.gt(most)) {
      throw new Refusal(BAD_AMOUNT, `No more may be invested in ${base.code}`, { max_amount: most.toString() });
    }
    return super.invest(amount, coin);
  }

  openGain(): SafeDecimal {
    // Contracts are sold first and bought back later, so a falling price is a gain: 2 coins sold
    // at 100 bring 20 at a price of 90.
    return this.contracts.value.sub(this.contracts.amount.mul(this.contractPrice));
  }

  override moveMargin(direction: BotTransfer['direction'], amount: SafeDecimal): BotTransfer {
    const isIn = direction === 'in';
    return this.transfer(TransferType.margin, direction, this.marginCoin, amount, () => {
      if (isIn) this.bringIn({ [this.marginCoin]: amount });
      else this.payOut(amount);
      const change = isIn ? amount : NOTHING.sub(amount);
      // The investment moves along, so that profit() doesn't take margin for a gain or loss. It
      // changes before the entry, which records it.
      this.investment = this.investment.add(change);
      this.enter(isIn ? FSAIncomeType.transferInMargin : FSAIncomeType.transferOutMargin, change);
      this.runOn();
    });
  }

  takeProfit(amount: SafeDecimal): BotTransfer {
    return this.transfer(TransferType.profit, 'out', this.marginCoin, amount, () => {
      this.payOut(amount);
      this.withdrawn = this.withdrawn.add(amount);
      this.enter(FSAIncomeType.transferOutProfit, NOTHING.sub(amount));
      this.runOn();
    });
  }

  protected data(): object {
    return usdtArbitrageData(this);
  }

  protected workOf(money: SafeDecimal): SafeDecimal {
    // With leverage 2, 300 of money gives 200 for coins and leaves 100 as margin.
    return counted(money.mul(this.leverage).div(this.leverage.add(1)));
  }

  protected moneyOf(work: SafeDecimal): SafeDecimal {
    return work.mul(this.leverage.add(1)).div(this.leverage);
  }

  protected fundingAt(rate: number): SafeDecimal {
    return this.contracts.amount.mul(this.contractPrice).mul(rate);
  }

  protected build(money: SafeDecimal): SafeDecimal {
    const { desk, market } = this;
    // Price of one lot with its fee, so that the whole lots bought fit into the money.
    const each = bestPrice(desk, market, 'sell').mul(market.lot).mul(ONE.add(MAKER_FEE));
    const fees = this.fees.coins;
    const { coins, cost } = this.trade('buy', money.divToInt(each).toNumber(), counted(money));
    // Contracts follow the coins really bought, not those ordered, which keeps both sides equal
    // after a partial fill.
    const value = coins.mul(bestPrice(desk, this.contract, 'buy'));
    this.contracts.add(coins, value);
    this.task?.traded.coins.add(coins, cost);
    this.task?.traded.contracts.add(coins, value);
    this.payContractFee(value);
    // The difference in coin fees is the fee of this one order. The contract fee isn't part of the
    // answer.
    return cost.add(this.fees.coins).sub(fees);
  }

  protected giveUp(contracts: SafeDecimal): SafeDecimal {
    const { desk, market } = this;
    // Coins go first, so that their proceeds are there when settle() has to pay a loss on the
    // contracts.
    const { coins } = this.trade('sell', contracts.div(market.lot).ceil().toNumber());
    const value = coins.mul(bestPrice(desk, this.contract, 'sell'));
    // Value at which this part was sold, less the cost of buying it back. A loss counts only as
    // far as the bot could pay it.
    const gain = this.settle(this.contracts.take(coins).sub(value));
    this.gains.contracts = this.gains.contracts.add(gain);
    this.task?.traded.contracts.add(coins, value);
    this.payContractFee(value);
    return coins;
  }

  protected override goAdding(isTrading: boolean): void {
    this.go(isTrading ? OrderInnerStatus.adjustPosition : OrderInnerStatus.adjustAssets);
  }

  protected override goReducing(isPaying: boolean): void {
    this.go(isPaying ? OrderInnerStatus.adjustAssets : OrderInnerStatus.adjustPosition);
  }

  protected override runOn(): void {
    super.runOn();
    // Rounded up to a whole tick. Without contracts the result is 0 and nothing is awaited.
    const high = this.reducesAt.div(this.contract.tick).ceil().toNumber();
    if (high > 0) this.waitFor(this.contract, { high }, () => this.lowerLeverage());
  }

  private lowerLeverage(): void {
    if (this.status !== OrderExternalStatus.open) return;
    const { contractPrice, contracts, leverage, market } = this;
    // From the liquidation price on, a reduction is no longer tried and the whole bot closes.
    if (contractPrice.gte(this.liquidationPrice)) {
      this.limits = { ...this.limits, close: ONE };
      this.close({ reason: OrderClosedReason.forceLiquidation });
      return;
    }
    // Amount of contracts that gives the chosen leverage with all money of the bot.
    const right = this.worth().mul(leverage).div(leverage.add(1)).div(contractPrice);
    // At least one lot, so that the task has work even when the position already fits. In the
    // example of reducesAt, the worth of 150 allows 100 / 112.5 = 0.889 coins, so about 0.111 are
    // sold.
    const lots = SafeDecimal.max(1, contracts.amount.sub(right).div(market.lot).ceil());
    const task = this.begin(false, market.lot.mul(lots), FsaTaskType.reduceLeverage);
    // Taken before any trade, since the entry at the end books how much the margin has grown.
    const before = this.margin;
    task.end = () =>
      this.passThrough([FsaTaskStatus.unlockSpot, FsaTaskStatus.transferToSwap, FsaTaskStatus.chargeToMargin], () => {
        this.taskStatus = undefined;
        this.enter(FSAIncomeType.reduceLeverageChargeMargin, counted(this.margin.sub(before)));
        this.enter(FSAIncomeType.reduceLeverageFee, this.feesSince(task));
        this.runOn();
      });
    this.taskStatus = FsaTaskStatus.adjustPosition;
    this.go(OrderInnerStatus.adjustPosition);
    this.work(task, () => true);
  }

  /**
   * Shows each status for one step and calls `end` after the last, so three statuses take three
   * steps.
   */
  private passThrough([status, ...more]: readonly FsaTaskStatus[], end: () => void): void {
    if (!status) {
      end();
      return;
    }
    this.taskStatus = status;
    this.go(OrderInnerStatus.adjustPosition);
    this.next(STEP_MS, () => this.passThrough(more, end));
  }
}
