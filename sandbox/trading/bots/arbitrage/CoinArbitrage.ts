import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { FSAIncomeType } from '@/lib/trade/wireArbitrage';
import { FsaTaskType, TransferType } from '@/lib/trade/wireBotSettings';
import { MAKER_FEE } from '../../orders';
import type { BotTransfer, CloseWish } from '../Bot';
import { ArbitrageBot } from './ArbitrageBot';
import { coinArbitrageData } from './arbitrageData';
import { bestPrice } from './gap';
import { counted } from './HedgedBot';

const NOTHING = new SafeDecimal(0);
const ONE = new SafeDecimal(1);

/** Value of one contract, in US dollars. */
export const contractValue = (coin: string): number => (coin === 'BTC' ? 100 : 10);

/**
 * An arbitrage bot whose contracts are counted in dollars and settled in the coin, so the coins that it buys are their
 * margin. The bot is paid its funding fees in the coin.
 */
export class CoinArbitrage extends ArbitrageBot {
  /** Whether the bot sells the coins that it has earned whenever it changes its position. */
  autoSettlement = true;
  /** Funding fees that were sold or taken out, with their value in the quote coin. */
  realized = { coins: NOTHING, value: NOTHING };
  private withdrawnWorth = NOTHING;
  private keepsCoins = false;

  get marginCoin(): string {
    return this.market.base.code;
  }

  get leastReduction(): SafeDecimal {
    return new SafeDecimal(contractValue(this.marginCoin));
  }

  get profitLeft(): SafeDecimal {
    return SafeDecimal.max(0, this.funding.sub(this.realized.coins));
  }

  openGain(): SafeDecimal {
    return this.contracts.amount.div(this.contractPrice).sub(this.contracts.value);
  }

  override setAutoSettlement(isWanted: boolean): void {
    this.autoSettlement = isWanted;
    this.desk.changed(this);
  }

  takeProfit(amount: SafeDecimal): BotTransfer {
    return this.transfer(TransferType.profit, 'out', this.marginCoin, amount, () => {
      const worth = amount.mul(this.price);
      this.giveBack(this.marginCoin, amount);
      this.withdrawn = this.withdrawn.add(amount);
      this.withdrawnWorth = this.withdrawnWorth.add(worth);
      this.realize(amount, worth);
      this.enter(FSAIncomeType.transferOutProfit, NOTHING.sub(amount), { coin: this.marginCoin });
      this.remember();
      this.desk.changed(this);
    });
  }

  override close(wish: CloseWish): void {
    this.keepsCoins = wish.intoEarnCoin === false && !this.autoSettlement;
    super.close(wish);
  }

  protected override withdrawnValue(): SafeDecimal {
    return this.withdrawnWorth;
  }

  protected data(): object {
    return coinArbitrageData(this);
  }

  protected workOf(money: SafeDecimal): SafeDecimal {
    const each = contractValue(this.marginCoin);
    return money.divToInt(each).mul(each);
  }

  protected moneyOf(work: SafeDecimal): SafeDecimal {
    return work;
  }

  protected fundingAt(rate: number): SafeDecimal {
    return this.contracts.amount.div(this.contractPrice).mul(rate);
  }

  protected build(dollars: SafeDecimal): SafeDecimal {
    const { desk, market } = this;
    const value = this.wholeContracts(dollars);
    const money = value.sub(this.payContractFee(value));
    const each = bestPrice(desk, market, 'sell').mul(market.lot).mul(ONE.add(MAKER_FEE));
    this.trade('buy', money.divToInt(each).toNumber(), money);
    const coins = value.div(bestPrice(desk, this.contract, 'buy'));
    this.contracts.add(value, coins);
    return value;
  }

  protected giveUp(dollars: SafeDecimal): SafeDecimal {
    const value = SafeDecimal.min(this.wholeContracts(dollars), this.contracts.amount);
    const share = value.div(this.contracts.amount);
    const coins = value.div(bestPrice(this.desk, this.contract, 'sell'));
    this.takeGain(this.settle(coins.sub(this.contracts.take(value))));
    // The bot may have fewer coins than it has bought, since funding fees that it had to pay came out of them.
    const sold = SafeDecimal.min(this.coins.amount.mul(share), this.has(this.marginCoin));
    if (!this.keepsCoins) this.trade('sell', sold.divToInt(this.market.lot).toNumber());
    this.payContractFee(value);
    return value;
  }

  /** Pays out money. Coins are sold for what is missing. */
  protected override payOut(wanted: SafeDecimal, coin?: string): SafeDecimal {
    const { market } = this;
    const missing = wanted.sub(this.has(market.quote.code));
    if (missing.gt(0)) {
      const each = bestPrice(this.desk, market, 'buy').mul(market.lot).mul(ONE.sub(MAKER_FEE));
      const most = SafeDecimal.min(this.coins.amount, this.has(this.marginCoin)).divToInt(market.lot);
      const lots = SafeDecimal.min(missing.div(each).ceil().add(1), most);
      this.trade('sell', lots.toNumber());
    }
    return super.payOut(wanted, coin);
  }

  protected override runOn(): void {
    if (this.autoSettlement && this.task?.type === FsaTaskType.addPosition) {
      this.sellFunding(FSAIncomeType.addRealizedFee, FSAIncomeType.addRealizedFeeValue);
    }
    super.runOn();
  }

  protected override sellRest(): void {
    if (!this.keepsCoins) this.sellFunding(FSAIncomeType.closeRealizedFee, FSAIncomeType.closeRealizedFeeValue);
    // The user gets the coins that are left, so they count with the price that they would bring.
    const open = this.funding.sub(this.realized.coins);
    this.realize(open, open.mul(this.price));
    const { amount } = this.coins;
    this.gains.coins = this.gains.coins.add(amount.mul(this.price)).sub(this.coins.take(amount));
  }

  private wholeContracts(dollars: SafeDecimal): SafeDecimal {
    const each = contractValue(this.marginCoin);
    return dollars.div(each).ceil().mul(each);
  }

  /** Books the gain of contracts. Coins that they brought join the others; coins that they cost count as sold. */
  private takeGain(gain: SafeDecimal): void {
    const value = gain.mul(this.price);
    if (gain.gt(0)) this.coins.add(gain, value);
    else this.gains.coins = this.gains.coins.sub(value).sub(this.coins.take(gain.abs()));
    this.gains.contracts = this.gains.contracts.add(value);
  }

  private realize(coins: SafeDecimal, value: SafeDecimal): void {
    this.realized = { coins: this.realized.coins.add(coins), value: this.realized.value.add(value) };
  }

  private sellFunding(type: FSAIncomeType, valueType: FSAIncomeType): void {
    const { lot } = this.market;
    const lots = this.profitLeft.divToInt(lot).toNumber();
    if (lots === 0) return;
    const { filled, cost, fee } = this.place('sell', lots);
    const [coins, value] = [lot.mul(filled), counted(cost.sub(fee))];
    this.realize(coins, value);
    const operation = `${this.origin.id}-${this.now()}`;
    this.enter(type, NOTHING.sub(coins), { coin: this.marginCoin, operation });
    this.enter(valueType, value, { operation });
  }
}
