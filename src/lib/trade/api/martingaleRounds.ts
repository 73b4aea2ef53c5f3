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
  /** 0 while it runs. */
  finishTime: numberOf(round.finish_time),
  status: round.status ?? '',
  adjustInvestment: round.adjust_investment ?? '',
  adjustInvestmentAmount: textOf(round.adjust_investment_amount, '0'),
  adjustInvestmentNominalAmount: textOf(round.adjust_investment_nominal_amount, '0'),
  /** The highest price since the bot follows it up, to sell. */
  takeProfitTrailingMaxPrice: textOrNull(round.take_profit_trailing_max_price),
  /** The lowest price since the bot follows it down, to buy. */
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

/** What is given goes out, and "0" takes the price away. */
const priceToSend = (price: string | null | undefined): string | undefined =>
  price === undefined ? undefined : price || '0';

/** Fractions of the whole bot. A bot has one stop-loss: to set one clears the other. */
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

/** The rounds of a martingale bot, and the prices at which it stops. */
export const martingaleRounds = {
  queryMTGCurrentRound: (orderId: string): Observable<MartingaleRound | undefined> =>
    authorizedBare
      .get<WireMartingaleRound | null>(call(orderId, 'current_round'))
      .pipe(map((round) => (round ? toRound(round) : undefined))),

  /** A bot with several coins has a round of each. */
  queryMTGMultiModeCurrentRounds: (orderId: string): Observable<MartingaleRound[] | undefined> =>
    authorizedBare
      .get<{ current_rounds?: WireMartingaleRound[] | null } | null>(call(orderId, 'current_rounds'))
      .pipe(map((answer) => (answer ? listOf(answer.current_rounds).map(toRound) : undefined))),

  /** Newest first. */
  queryMTGRoundList: ({
    orderId,
    pageToken,
  }: {
    orderId: string;
    pageToken?: string;
  }): Observable<MartingaleRoundPage> =>
    authorizedBare
      .get<WirePage<WireMartingaleRound>>(call(orderId, 'rounds'), { page_token: pageToken || undefined })
      .pipe(
        map(({ next_page_token, results }) => ({
          nextPageToken: next_page_token ?? null,
          pairedOrderList: listOf(results).map(toRound),
        })),
      ),

  /** Between which prices the bot buys. What is absent stays. */
  configureMartingaleStopPriceRange: (orderId: string, base: string, range: StopPriceRange): Observable<unknown> =>
    authorizedBare.post(call(orderId, 'stop_scaling_price'), {
      base,
      stop_scaling_price: priceToSend(range.stop_scaling_price),
      stop_scaling_price_bottom: priceToSend(range.stop_scaling_price_bottom),
    }),

  /** Without a value the stop is taken away. */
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
