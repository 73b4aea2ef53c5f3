/** Bot records as the server sends them, for tests and benchmarks. Their amounts are easy to check by hand. */
import type {
  WireArbitrageData,
  WireCertificateData,
  WireDcaData,
  WireMartingaleData,
  WireRebalanceData,
  WireSlicedOrderData,
  WireSmartCopyData,
  WireSmartTradeData,
  WireStopLimitData,
  WireStopLimitProData,
  WireTrailingStopData,
} from './wireBotData';
import type { WireFuturesTradeData } from './wireFuturesTrade';
import type { WireFirstGridData, WireFuturesGridData, WireGridData, WireHedgeGridData } from './wireGridData';
import { ExchangeOrderType } from './wireOrderTypes';
import type { WireBotRecord } from './wireRecords';

/**
 * Wraps the data of one bot in a complete record, so that a fixture states only what is special
 * about it. The id is built from the type, which means that two bots of one type share an id
 * unless `rest` gives another. `Data` keeps the exact type of the data, so that a caller can name
 * the wire type it wants checked.
 */
export function serverBot<Data>(
  qv_order_type: ExchangeOrderType,
  qv_order_data: Data,
  rest: Partial<WireBotRecord> = {},
): WireBotRecord<Data> {
  // The order of the spreads decides who wins. `rest` comes after the defaults and can replace
  // them, for instance the base or the closing time, but it can't replace `qv_order_data`, which
  // is written after it. Inside the data it is the caller who wins: "running" holds only for data
  // without a status of its own. It is added at the top level only, not to records nested in the
  // data.
  return {
    qv_order_id: `${qv_order_type}-1`,
    qv_order_type,
    user_id: 7,
    base: 'BTC',
    quote: 'USDT',
    exchange: 'zorvik.v2',
    status: 'open',
    create_time: 1700000000000,
    close_time: 0,
    key_id: 'key',
    note: '',
    ...rest,
    qv_order_data: { status: 'running', ...qv_order_data },
  };
}

/** A bot of the fixtures with other data or another status. */
export const changedBot = (record: WireBotRecord, data: object, rest: Partial<WireBotRecord> = {}): WireBotRecord => ({
  ...record,
  ...rest,
  qv_order_data: { ...record.qv_order_data, ...data },
});

/** A grid with an investment of 1000 USDT: 0.01 BTC at 60000 and 400 USDT. */
const started = {
  top: '70000',
  bottom: '50000',
  per_volume: '0.001',
  init_price: '60000',
  init_base_amount: '0.01',
  init_quote_amount: '400',
  base_amount: '0.008',
  quote_amount: '521.1',
  grid_profit: '7.25',
};

/**
 * Basis of the newer grids and, through spreads, of the short, futures and hedge data below, so a
 * changed figure here moves their results too. Since the start 0.002 BTC has left and 121.1 USDT
 * has come in. At 60000 the grid holds 0.008 * 60000 + 521.1 = 1001.1 USDT, which is 1.1 more than
 * was invested.
 */
const gridData: WireGridData = {
  ...started,
  row: 11,
  grid_type: 'arithmetic',
  trend: 'long',
  earn_coin: 'USDT',
  paired_fee_in_quote: '0.15',
  trx_24h: 2,
  exchange_order_pair_count: 5,
};

/**
 * This form sends `row` as text where `gridData` has a number, so readers must take both. The fee
 * less its refund is 0.2 - 0.05 = 0.15, the same as the single fee in `gridData`. Each `pured_`
 * figure is smaller than its plain counterpart, such as a cost of 1500 against 2000, so a reader
 * that mixes up the two sets gets a different result.
 */
const firstGridData: WireFirstGridData = {
  ...started,
  row: '11',
  paired_cost: '2000',
  paired_fee_in_quote: '0.2',
  paired_fee_refund_in_quote: '0.05',
  pured_paired_profit: '6',
  pured_paired_cost: '1500',
  pured_paired_fee_in_quote: '0.1',
  pured_paired_fee_refund_in_quote: '0',
};

/** A grid that earns in BTC: 0.02 BTC were sold at 60000. */
const shortGridData: WireGridData = {
  ...gridData,
  trend: 'short',
  earn_coin: 'BTC',
  init_base_amount: '0.01',
  init_quote_amount: '600',
  base_amount: '0.012',
  quote_amount: '500',
  grid_profit: '10',
  paired_fee_in_base: '0.00001',
};

/**
 * The amounts of `gridData` stay in the record beside the position. They add up to 1000 USDT at
 * the start, while `quote_investment` says 500, so a reader that takes the wrong fields is off by
 * a factor of two. The position is worth 0.02 * 60000 = 1200 USDT when opened.
 */
const futuresGridData: WireFuturesGridData = {
  ...gridData,
  leverage: '3',
  position: '0.02',
  position_open_price: '60000',
  margin_balance: '507.3',
  quote_investment: '500',
  extra_margin: '10',
  profit_withdrawn: '1',
  profit_reinvest: '0.5',
};

/**
 * One side of a hedge grid, used as it is for the long side and with another position and margin
 * balance for the short one. It needs its own status and coins, because `serverBot` fills those in
 * for the outer record only. The totals of the hedge bot must fit two halves: 2 * 500 = 1000
 * invested and 2 * 7.25 = 14.5 of grid profit. Change them together.
 */
const hedgeHalf = {
  ...futuresGridData,
  status: 'open',
  strategy_status: 'running',
  base: 'BTC',
  quote: 'USDT',
  extra_margin: '0',
  exchange_order_paired_count: '4',
} as const;

/**
 * Shared by the three arbitrage bots. The positions cancel out, 0.01 against -0.01, so the price
 * of the coin has no effect beyond the gap at opening: (60100 - 60000) * 0.01 = 1 USDT. Fees come
 * to 0.6 + 0.3 = 0.9, and 30 funding payments of 0.3 on average make 9. `reverse_fsa` swaps the
 * signs of the positions, and `cm_fsa` has a realized fee of 0.0001 with a value of 6.1, which is
 * a price of 61000.
 */
const arbitrageData: WireArbitrageData = {
  investment: '1000',
  swap_exchange: 'zorvik.rozarid.swap',
  swap_base: 'BTC',
  swap_quote: 'USDT',
  price_diff_limit: '0.001',
  close_price_diff_limit: '0.002',
  spot_open_price: '60000',
  swap_open_price: '60100',
  spot_position: '0.01',
  swap_position: '-0.01',
  spot_fee: '0.6',
  swap_fee: '0.3',
  total_funding_fee: '9',
  funding_fee_times: '30',
  average_1day: '0.4',
  average_7days: '0.2',
};

/**
 * One bot for each type listed, under the name of its type. Tests share these objects, and some
 * nested data as well, so derive a variant with `changedBot` instead of writing to them. Figures
 * within a bot agree and should be changed together. The stop order filled at 589.4 / 0.01 =
 * 58940, between its limit and its stop. The `twap` bot spends 2000 / 20 = 100 a time, so three
 * trades make 300. The futures trade put in 500 + 100 - 40 = 560 and has 557 as its
 * `quote_amount`.
 */
export const SERVER_BOTS = {
  grid: serverBot(ExchangeOrderType.grid, firstGridData),
  ig: serverBot(ExchangeOrderType.ig, { ...firstGridData, profit: '7.25', bottom: '50000', rate: '0.01' }),
  gridPro: serverBot(ExchangeOrderType.gridPro, gridData),
  gridClassic: serverBot(ExchangeOrderType.gridClassic, gridData),
  gridShort: serverBot(ExchangeOrderType.gridShort, shortGridData),
  gridLoan: serverBot(ExchangeOrderType.gridLoan, { ...gridData, loan_coin: 'USDT' }),
  gridLeverage: serverBot(ExchangeOrderType.gridLeverage, { ...gridData, leverage: '3', liquidation_price: '41000' }),
  gridLeverageShort: serverBot(ExchangeOrderType.gridLeverageShort, shortGridData),
  gridFuture: serverBot(ExchangeOrderType.gridFuture, gridData),
  gridV3: serverBot(ExchangeOrderType.gridV3, gridData),
  gridV4: serverBot(ExchangeOrderType.gridV4, { ...gridData, profit_withdrawn: '2.15' }),
  gridV5: serverBot(ExchangeOrderType.gridV5, { ...gridData, profit_withdrawn: '2.15' }),
  gridV4Futures: serverBot(ExchangeOrderType.gridV4Futures, futuresGridData),
  gridV4FuturesHedgeGrid: serverBot<WireHedgeGridData>(ExchangeOrderType.gridV4FuturesHedgeGrid, {
    long: hedgeHalf,
    short: { ...hedgeHalf, position: '-0.02', margin_balance: '503' },
    init_quote_investment: '1000',
    grid_profit: '14.5',
  }),
  stopLimit: serverBot<WireStopLimitData>(ExchangeOrderType.stopLimit, {
    side: 'sell',
    stop: '59000',
    limit: '58900',
    amount: '0.01',
    filled_amount: '0.01',
    filled_value: '589.4',
  }),
  trailingStop: serverBot<WireTrailingStopData>(ExchangeOrderType.trailingStop, {
    trigger: '60000',
    buy: '60000',
    amount: '0.01',
    buy_amount: '0.01',
    average_buy_price: '59990',
    trailing_percentage: '0.05',
  }),
  SL_Pro: serverBot<WireStopLimitProData>(ExchangeOrderType.SL_Pro, {
    side: 'buy',
    condition: '61000',
    price: '61100',
    amount: '0.01',
  }),
  smartTrade: serverBot<WireSmartTradeData>(ExchangeOrderType.smartTrade, {
    smart_type: 'smart_trade',
    buy: '60000',
    amount: '0.01',
    trigger: '66000',
    buy_amount_filled: '0.01',
    buy_cost: '600',
    total_invest: '600',
  }),
  twap: serverBot<WireSlicedOrderData>(ExchangeOrderType.twap, {
    side: 'buy',
    interval: 10,
    total_times: 20,
    total_volume: '2000',
    traded: '0.005',
    traded_count: 3,
    investment: '300',
  }),
  aip: serverBot<WireSlicedOrderData>(ExchangeOrderType.aip, {
    interval: 86400,
    per_volume: '100',
    traded: '0.005',
    traded_count: 3,
    investment: '300',
  }),
  fsa: serverBot<WireArbitrageData>(ExchangeOrderType.fsa, {
    ...arbitrageData,
    grid_profit: '9',
    spot_realized_pnl: '1',
    swap_realized_pnl: '-0.5',
    insurance_fee: '0.2',
    insurance_deduct_total: '0.1',
    strategy_deduct_total: '0.05',
  }),
  cm_fsa: serverBot<WireArbitrageData>(ExchangeOrderType.cm_fsa, {
    ...arbitrageData,
    total_funding_fee: '0.0003',
    realized_funding_fee: '0.0001',
    realized_funding_fee_value: '6.1',
    average_1day: '0.000004',
    average_7days: '0.000002',
  }),
  reverse_fsa: serverBot<WireArbitrageData>(ExchangeOrderType.reverse_fsa, {
    ...arbitrageData,
    investment: '0.02',
    spot_position: '-0.01',
    swap_position: '0.01',
    spot_fee: '0.00001',
    swap_fee: '0.00001',
    total_funding_fee: '12.4',
    realized_funding_fee: '0',
  }),
  SR: serverBot<WireRebalanceData>(
    ExchangeOrderType.SR,
    {
      qv_order_sub_type: 'double_coins',
      quote_total_investment: '1000',
      current_quote_amount: '1.5',
      profit: '12.5',
      rebalance_enabled: true,
      rebalance_trigger_type: 'periodic',
      rebalance_param: '900',
      rebalance_interval: 900,
      portfolio: [
        { base: 'BTC', percent: '0.5', current_base_amount: '0.008', init_price: '60000' },
        { base: 'ETH', percent: '0.5', current_base_amount: '0.2', init_price: '2500' },
      ],
    },
    { base: '' },
  ),
  martingale: serverBot<WireMartingaleData>(ExchangeOrderType.martingale, {
    sub_order_type: 'normal',
    quote_total_investment: '1000',
    current_quote_amount: '500.1',
    profit: '4',
    round_count: 3,
    current_round_base: 'BTC',
    portfolio: [
      {
        base: 'BTC',
        current_base_amount: '0.0085',
        price_scale_type: 'percentage',
        price_scale_param: '0.015',
        take_profit_ratio: '0.02',
        safety_orders: 5,
        volume_scale: '1.5',
        signal_type: 'immediately',
      },
    ],
  }),
  SC: serverBot<WireSmartCopyData>(ExchangeOrderType.SC, {
    kol_name: 'Ann',
    trade_type: 'futures',
    quote_total_investment: '600',
    quote_original_investment: '500',
    current_quote_amount: '610',
    portfolio: [
      {
        base: 'BTC',
        profit: '3',
        funding_fee: '-0.5',
        qty_long: '0.01',
        qty_short: '0',
        amount_long: '-600',
        amount_short: '0',
        amount_settle: '0',
      },
    ],
  }),
  enhanced_aip: serverBot<WireDcaData>(ExchangeOrderType.enhanced_aip, {
    quote_total_investment: '1000',
    current_quote_amount: '400',
    enable_staking: true,
    portfolio: [
      { base: 'BTC', current_base_amount: '0.01', staking_profit: '0' },
      { base: 'ETH', current_base_amount: '0.01', staking_profit: '0.002' },
    ],
  }),
  futures_smart_trade: serverBot<WireFuturesTradeData>(
    ExchangeOrderType.futures_smart_trade,
    {
      quote_invest: '500',
      transfer_in: '100',
      transfer_out: '40',
      quote_amount: '557',
      portfolio: [
        { base: 'BTC.PERP', leverage: 3, side: 'buy', qty_long: '0.01', qty_short: '0', amount_long: '-600' },
        { base: 'ETH.PERP', leverage: 3, side: 'sell', qty_long: '0', qty_short: '-0.2', amount_short: '500' },
      ],
    },
    { base: 'BTC.PERP' },
  ),
  bitfinex_certificate: serverBot<WireCertificateData>(ExchangeOrderType.bitfinex_certificate, {
    side: 'buy',
    product_id: 'p-30',
    lock_days: 30,
  }),
};
