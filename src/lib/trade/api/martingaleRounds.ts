import { map, type Observable } from 'rxjs';
import { convertSide } from '../botAnswers';
import { listOf, numberOf, textOf } from '../orderModel/readWire';
import type { SpotOrder } from '../orderModel/spotOrders';
import { convertState } from '../orderStates';
import { parseBaseDisplay, parseDisplay } from '../symbolNames';
import { MartingaleParamPriceType } from '../vocabulary';
import type { WirePage } from '../wireBotAnswers';
import type { WireMartingaleRound } from '../wireMartingale';
import { ExchangeOrderType } from '../wireOrderTypes';
import type { WireAmount, WireBotExchangeOrder } from '../wireRecords';
import { botUrl } from './botCalls';
import { authorizedBare } from './calls';

function toOrder(record: WireBotExchangeOrder): SpotOrder {
  const { baseDisplay, isLeverage } = parseDisplay(record.base, record.quote);
  const order = convertSide(record, record, { baseDisplay, isLeverage }, false);
  return { ...order, state: convertState(record.status, order.exchangeCustomOrder.filled_amount > 0) };
}

const textOrNull = (value: WireAmount | undefined): string | null => textOf(value) || null;

const toRound = (round: WireMartingaleRound) => ({
  exchangeOrders: listOf(round.exchange_orders).map(toOrder),
  round: round.round,
  base: round.base,
  baseDisplay: parseBaseDisplay(round.base),
  startTime: numberOf(round.start_time),
  /** End of the round; 0 while the round runs. */
  finishTime: numberOf(round.finish_time),
  status: round.status ?? '',
  adjustInvestment: round.adjust_investment ?? '',
  adjustInvestmentAmount: textOf(round.adjust_investment_amount, '0'),
  adjustInvestmentNominalAmount: textOf(round.adjust_investment_nominal_amount, '0'),
  /** The highest price since the bot began to follow the rising price, to sell. */
  takeProfitTrailingMaxPrice: textOrNull(round.take_profit_trailing_max_price),
  /** The lowest price since the bot began to follow the falling price, to buy. */
  priceScaleTrailingMinPrice: textOrNull(round.price_scale_trailing_min_price),
  takeProfitTriggerPrice: textOrNull(round.take_profit_trigger_price),
  priceScaleTriggerPrice: textOrNull(round.price_scale_trigger_price),
  maxInvestQuote: textOf(round.max_invest_quote),
  filledPercent: textOf(round.filled_percent),
  takeProfitRatio: round.take_profit_ratio,
  lossStopRatio: round.loss_stop_ratio,
});

export type MartingaleRound = ReturnType<typeof toRound>;

export interface MartingaleRoundPage {
  nextPageToken: string | null;
  pairedOrderList: MartingaleRound[];
}

export interface StopPriceRange {
  stop_scaling_price?: string | null;
  stop_scaling_price_bottom?: string | null;
}

const call = (orderId: string, name: string): string =>
  botUrl({ orderType: ExchangeOrderType.martingale, orderId }, name, false);

/** The price as it is sent: "0" removes it, an absent price stays as it is. */
const priceToSend = (price: string | null | undefined): string | undefined =>
  price === undefined ? undefined : price || '0';

/**
 * Fields that set the take-profit or stop-loss of a whole bot, as a fraction. A bot has only one stop-loss: setting one
 * kind clears the other.
 */
function stopPercentages(type: MartingaleParamPriceType, value: string | null): object {
  switch (type) {
    case MartingaleParamPriceType.takeProfitPercentage:
      return { stop_profit_percentage: value };
    case MartingaleParamPriceType.stopLossPercentage:
      return { stop_loss_percentage: value, unrealized_stop_loss_percentage: null };
    case MartingaleParamPriceType.stopLossBaseUnrealizedProfit:
      return { unrealized_stop_loss_percentage: value, stop_loss_percentage: null };
    default:
      return {};
  }
}

/** Rounds of a martingale bot, and the prices at which the bot stops. */
export const martingaleRounds = {
  queryMTGCurrentRound: (orderId: string): Observable<MartingaleRound | undefined> =>
    authorizedBare
      .get<WireMartingaleRound | null>(call(orderId, 'current_round'))
      .pipe(map((round) => (round ? toRound(round) : undefined))),

  /** Current rounds of a bot with several coins: one for each coin. */
  queryMTGMultiModeCurrentRounds: (orderId: string): Observable<MartingaleRound[] | undefined> =>
    authorizedBare
      .get<{ current_rounds?: WireMartingaleRound[] | null } | null>(call(orderId, 'current_rounds'))
      .pipe(map((answer) => (answer ? listOf(answer.current_rounds).map(toRound) : undefined))),

  /** Rounds of a bot, newest first. */
  queryMTGRoundList: ({
    orderId,
    pageToken,
  }: {
    orderId: string;
    pageToken?: string;
  }): Observable<MartingaleRoundPage> =>
    authorizedBare
      .get<WirePage<WireMartingaleRound> | undefined>(call(orderId, 'rounds'), { page_token: pageToken || undefined })
      .pipe(
        map((page) => ({
          nextPageToken: page?.next_page_token ?? null,
          pairedOrderList: listOf(page?.results).map(toRound),
        })),
      ),

  /** Sets the price range in which the bot buys. An absent end stays as it is. */
  configureMartingaleStopPriceRange: (orderId: string, base: string, range: StopPriceRange): Observable<unknown> =>
    authorizedBare.post(call(orderId, 'stop_scaling_price'), {
      base,
      stop_scaling_price: priceToSend(range.stop_scaling_price),
      stop_scaling_price_bottom: priceToSend(range.stop_scaling_price_bottom),
    }),

  /**
   * Sets the price at which the bot stops buying, or the take-profit or stop-loss percentage. Without a value it is
   * removed.
   */
  setMartingaleStopPrice: (
    orderId: string,
    base: string,
    type: MartingaleParamPriceType,
    value?: string | null,
  ): Observable<unknown> =>
    type === MartingaleParamPriceType.stopScalePrice
      ? authorizedBare.post(call(orderId, 'stop_scaling_price'), { base, stop_scaling_price: value ?? '0' })
      : authorizedBare.post(call(orderId, 'update_stop_percentage'), stopPercentages(type, value || null)),
};
