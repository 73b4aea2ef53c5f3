import { percentText } from '@/lib/common/figures';
import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import type { MartingaleRound } from '../../trade/api/martingaleRounds';
import type { OrderOf } from '../../trade/orderModel/ExchangeOrder';
import type { SpotOrder, SpotOrderFigures } from '../../trade/orderModel/spotOrders';
import { MartingaleSubType } from '../../trade/wireBotSettings';
import { RoundOrderTag } from '../../trade/wireMartingale';
import { ExchangeOrderStatus } from '../../trade/wireOrderStates';
import { ExchangeOrderSide, ExchangeOrderType } from '../../trade/wireOrderTypes';
import { isSet } from '../isSet';
import { MartingaleVolumeScaleDefault } from './limits';

/** An order, as the ladder of a round shows it. */
export interface MTGLadderOrder extends SpotOrderFigures {
  /** Size of a buy in the round, in parts: 1, 1, 2, 4, 8 and so on. */
  part: number;
  /** True for an order that is no longer open; for a planned order, true when the bot follows the price already. */
  done: boolean;
  /** True for a planned order, which a tracking bot places when the time has come. */
  smart: boolean;
}

/** Orders and figures of a bot's current round. */
export interface RoundFigures {
  openSells: MTGLadderOrder[];
  openBuys: MTGLadderOrder[];
  /** Buys and open sales, the highest price first. */
  allOrders: MTGLadderOrder[];
  /** The first buy and the safety orders, in the order in which they were placed. */
  placedBuys: MTGLadderOrder[];
  /** Average price of the buys; absent while nothing is bought, or where the cost of a buy isn't known. */
  averageBuyPrice?: number;
  /** Amount of the first buy; `firstCost` is its cost. Both are decimal texts. */
  firstAmount: string;
  firstCost: string;
}

export type MartingaleCoin = OrderOf<'martingale'>['exchangeMTGOrder']['coins'][number];

const { buy, sell } = ExchangeOrderSide;

export const getPartNumber = (position: number): number => (position <= 2 ? 1 : 2 ** (position - 2));

/** Distance of a price from the current one, in percent. */
export const getSpreadPercent = (price: DecimalInput, currentPrice: DecimalInput): string =>
  isSet(currentPrice)
    ? percentText(new SafeDecimal(price).sub(currentPrice).div(currentPrice).mul(100), { sign: true })
    : '--%';

const isSafety = ({ tag }: SpotOrder): boolean => String(tag).startsWith(RoundOrderTag.safety);
const isFirst = ({ tag }: SpotOrder): boolean => tag === RoundOrderTag.first;
const isMoneyIn = ({ tag }: SpotOrder): boolean => String(tag).includes(RoundOrderTag.moneyIn);

const sumOf = (orders: readonly SpotOrder[], field: (figures: SpotOrderFigures) => number): SafeDecimal =>
  SafeDecimal.sum(orders.map(({ exchangeCustomOrder }) => field(exchangeCustomOrder)));

function averagePrice(buys: readonly SpotOrder[], base: string): number | undefined {
  const lacksCost = buys.some(({ exchangeCustomOrder: figures }) => figures.filled_amount > 0 && !figures.filled_value);
  if (lacksCost) return undefined;
  // Only a fee in the bought coin makes the bought amount smaller.
  const amount = sumOf(buys, ({ filled_amount, fee, feeCoin }) => filled_amount - (feeCoin === base ? fee : 0));
  return amount.gt(0)
    ? sumOf(buys, ({ filled_value }) => filled_value)
        .div(amount)
        .toNumber()
    : undefined;
}

const toLadderOrder = ({ state, exchangeCustomOrder: figures }: SpotOrder, part = 0): MTGLadderOrder => ({
  ...figures,
  price: figures.price || figures.avgDealPrice,
  part,
  done: state !== ExchangeOrderStatus.submitted,
  smart: false,
});

const byPrice = (orders: readonly MTGLadderOrder[]): MTGLadderOrder[] =>
  [...orders].sort((one, other) => other.price - one.price);

/** Sorts the orders of a round. Orders that were cancelled without a fill don't count. */
export function readRound(round: Pick<MartingaleRound, 'exchangeOrders' | 'base'> | undefined): RoundFigures {
  const orders = (round?.exchangeOrders ?? []).filter(({ state }) => state !== ExchangeOrderStatus.canceled);
  const ofSide = (side: ExchangeOrderSide) =>
    orders.filter(({ exchangeCustomOrder }) => exchangeCustomOrder.side === side);
  const counted = ofSide(buy).filter((order) => isFirst(order) || isSafety(order) || isMoneyIn(order));
  const buys = counted.map((order, index) => toLadderOrder(order, getPartNumber(index + 1)));
  const bought = buys.filter(({ done }) => done).reduce((sum, { part }) => sum + part, 0);
  const openSells = ofSide(sell)
    .filter(({ state }) => state === ExchangeOrderStatus.submitted)
    .map((order, index) => toLadderOrder(order, index === 0 ? bought : 0));
  const first = counted.find(isFirst)?.exchangeCustomOrder;
  return {
    openSells,
    openBuys: buys.filter(({ done }) => !done),
    allOrders: byPrice([...buys, ...openSells]),
    placedBuys: buys.filter((_, index) => !isMoneyIn(counted[index] as SpotOrder)),
    averageBuyPrice: averagePrice(ofSide(buy), round?.base ?? ''),
    firstAmount: new SafeDecimal(first?.amount).toString(),
    firstCost: new SafeDecimal(first?.filled_value).toString(),
  };
}

/** Profit of a round from what it has sold, after all fees. */
export function realizedProfit({
  exchangeOrders,
  base,
}: Pick<MartingaleRound, 'exchangeOrders' | 'base'>): SafeDecimal {
  return exchangeOrders.reduce((sum, { exchangeCustomOrder: { side, filled_value, feeInQuote, feeCoin } }) => {
    if (side === sell) return sum.add(filled_value).sub(feeInQuote);
    // A fee in the coin that was bought has made the sale smaller already.
    return sum.sub(filled_value).sub(feeCoin === base ? 0 : feeInQuote);
  }, new SafeDecimal(0));
}

export interface PlannedOrders {
  sells: MTGLadderOrder[];
  buys: MTGLadderOrder[];
}

const planned = (side: ExchangeOrderSide, price: number, amount: DecimalInput, done: boolean): MTGLadderOrder => ({
  side,
  type: ExchangeOrderType.limit,
  price,
  amount: new SafeDecimal(amount).toNumber(),
  filled_amount: 0,
  filled_value: 0,
  avgDealPrice: 0,
  fee: 0,
  feeCoin: '',
  feeInQuote: 0,
  source: '',
  part: 0,
  done,
  smart: true,
});

interface PlannedBuy {
  price: SafeDecimal;
  amount: SafeDecimal;
}

/** Safety orders that are still to come, each below the one before. */
function comingBuys(
  { placedBuys, firstAmount, firstCost, allOrders }: RoundFigures,
  coin: MartingaleCoin,
): PlannedBuy[] {
  const { priceScaleParam: scale, volumeScale } = coin;
  const count = Math.max(0, new SafeDecimal(coin.safetyOrders).toNumber() + 1 - placedBuys.length);
  const positions = Array.from({ length: coin.safetyOrders ? count : 0 }, (_, index) => placedBuys.length + index);
  if (typeof scale === 'number') {
    const lowest = SafeDecimal.min(...(placedBuys.length > 0 ? placedBuys.map(({ price }) => price) : [0]));
    const step = new SafeDecimal(1).sub(scale);
    return positions.map((position, index) => ({
      price: lowest.mul(step.pow(index + 1)),
      amount: SafeDecimal.mul(firstAmount, SafeDecimal.pow(volumeScale ?? MartingaleVolumeScaleDefault, position - 1)),
    }));
  }
  const isBought = allOrders.some(({ side, done }) => side === buy && done);
  const rows = scale.data;
  let price = new SafeDecimal(placedBuys.at(-1)?.price);
  if (!isBought || price.isZero()) return [];
  return positions.flatMap((position) => {
    const row = rows[position];
    if (!row) return [];
    price = price.mul(new SafeDecimal(1).sub(row.price_scale));
    return [{ price, amount: SafeDecimal.mul(firstCost, row.shares).div(rows[0]?.shares).div(price) }];
  });
}

/** Orders that a tracking bot will place in this round. Standard bots have placed all their orders already. */
export function plannedOrders(
  figures: RoundFigures,
  subType: MartingaleSubType | null | undefined,
  coin: MartingaleCoin | undefined,
  round: Pick<MartingaleRound, 'takeProfitTrailingMaxPrice' | 'priceScaleTrailingMinPrice' | 'takeProfitTriggerPrice'>,
): PlannedOrders {
  if (subType !== MartingaleSubType.smart_trade || !coin) return { sells: [], buys: [] };
  const { averageBuyPrice, allOrders } = figures;
  const bought = allOrders.filter(({ side, done }) => side === buy && done);
  const sellPrice = round.takeProfitTriggerPrice
    ? new SafeDecimal(round.takeProfitTriggerPrice)
    : SafeDecimal.mul(averageBuyPrice, new SafeDecimal(coin.takeProfitRatio).add(1));
  const held = SafeDecimal.sum(bought.map(({ filled_amount }) => filled_amount));
  const follows = Boolean(round.priceScaleTrailingMinPrice);
  const buys = comingBuys(figures, coin).map(({ price, amount }, index) => {
    // While the bot follows the price down, the prices of later buys aren't known: they are shown below all others.
    const shownPrice = follows && index > 0 ? -index : price.toNumber();
    return planned(buy, shownPrice, amount, follows && index === 0);
  });
  return {
    sells: [planned(sell, sellPrice.toNumber(), held, Boolean(round.takeProfitTrailingMaxPrice))],
    buys,
  };
}
