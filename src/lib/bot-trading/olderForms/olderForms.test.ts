/*
 * Checks the figures and the create requests of the three older grid forms, and the margin
 * formulas behind the grid with contracts, all as plain function calls without hooks or services.
 * Two of the forms go in two steps: form and answers become params, and the request is built from
 * those params; the first grid goes straight from its form to the request. Cases lay a few changed
 * fields over a base form, so each one differs from it only in what its row names. Requests throw
 * their first error as a text, and `outcome` turns that into a value to compare.
 */
import { SafeDecimal } from '../../common/SafeDecimal';
import { BTC_USDT } from '../../trade/api/testing';
import { ExchangeID } from '../../trade/wireExchangeIds';
import { $st, GRID_FORM, outcome } from '../testing';
import { type BorrowingGridForm, borrowingGridParams, borrowingGridRequest } from './borrowingGrid';
import { type FirstGridForm, firstGridFigures, firstGridRequest } from './firstGrid';
import { type FutureGridAnswers, type FutureGridForm, feesOf, futureGridParams, futureGridRequest } from './futureGrid';
import { bybitRate, ftxRate, futureMarginInfo, type GridPosition, gridSteps } from './marginCalculators';

const typed = (text: string) => ({ moved: 'text', text, slider: 0 }) as const;

describe('a grid with borrowed coins', () => {
  const answers = { fee: { fee: '0.001', error: '' }, minInvest: '10' };
  // With a leverage of 3, own 100 allow a loan of 200, so 300 in total. An investment of 100 needs
  // a third as own money, rounded up to 33.34, and the loan is the rest, 66.66.
  const form: BorrowingGridForm = {
    ...GRID_FORM,
    botType: 'leverage_grid',
    leverageRate: 3,
    amount: typed('100'),
    quoteAvailable: '100',
  };
  const loan: Partial<BorrowingGridForm> = { botType: 'loan_grid', leverageRate: 2 };
  // Here the user's own money is in BTC, and the amount counts in BTC, too. The short case below
  // turns this round: 75 quote coins go with 1 borrowed BTC, so the available 100 allow 100 / 75 =
  // 1.3333.
  const pledgedBase = { ...loan, earnCoin: 'BTC', baseAvailable: '1', amount: typed('1') };

  it.each<[string, Partial<BorrowingGridForm>, object]>([
    [
      'invests own money and a loan',
      {},
      { debtAvailable: '200', totalAvailable: '300', earnInvest: '33.34', debtInvest: '66.66', debtCoin: 'USDT' },
    ],
    ['takes no more than both', { amount: typed('301') }, { investState: { state: 'large', min: '10', max: '300' } }],
    [
      'borrows quote coins for base coins',
      pledgedBase,
      { debtAvailable: '300', totalAvailable: '1', earnInvest: '1', debtInvest: '300' },
    ],
    [
      'borrows base coins for quote coins',
      { ...loan, trend: 'short', amount: typed('75') },
      { debtCoin: 'BTC', debtAvailable: '1.3333', earnInvest: '75', debtInvest: '1' },
    ],
    [
      'tells nothing of a balance that is not known',
      { quoteAvailable: undefined },
      { debtAvailable: '', totalAvailable: '' },
    ],
    ['has no figures for a count that would freeze the app', { count: '1000000000' }, { liquidationPrice: '' }],
  ])('%s', (_what, more, figures) => {
    expect(borrowingGridParams({ ...form, ...more }, answers)).toMatchObject(figures);
  });

  it('owes more than it has below a price', () => {
    // The loan of 66.66 times the bar of 1.1 gives the 73.33 named below, and 73.33 / 0.8 is about
    // 91.66. The daily-looking rate is shown as a percentage, 0.01234 rounded up to 0.013. A
    // precision of 1 in `closeTo` accepts a difference below 0.05.
    const terms = { base_debt_rate: '0', quote_debt_rate: '0.0001234', liquidation_bar: '1.1' };
    const low = borrowingGridParams(form, { ...answers, loan: terms });
    // 0.4 BTC at each of the two upper prices: below 100 the grid has 0.8 BTC, which must be worth 73.33.
    expect([low.debtRate, Number(low.liquidationPrice)]).toEqual(['0.013%', expect.closeTo(91.66, 1)]);
    expect(borrowingGridParams(form, answers).debtRate).toBe('--');
  });

  it.each<[string, Partial<BorrowingGridForm>, unknown]>([
    ['', {}, { leverage: '3', base_total_investment: '0', quote_total_investment: '33.34' }],
    ['in the base coin', pledgedBase, { leverage: '2', base_total_investment: '1', quote_total_investment: '0' }],
    ['above its range', { triggerPrice: '200' }, 'grid_error_triggle_price_not_in_range'],
    ['that starts now, above its range', { currentPrice: '201' }, 'grid_error_current_price_not_in_range'],
    ['with too many prices', { count: '1000000000' }, 'grid_row_wrong'],
    ['without an investment', { amount: typed('') }, 'trade_params_not_fill_enough'],
  ])('is asked for %s', (_what, more, expected) => {
    const params = borrowingGridParams({ ...form, ...more }, { ...answers, minInvest: '' });
    const request = outcome(() => borrowingGridRequest(params, $st));
    // A text in the table stands for a refusal and an object for the fields that the request must
    // at least have.
    if (typeof expected === 'string') expect(request).toBe(expected);
    else expect(request).toMatchObject(expected as object);
  });
});

describe('what other exchanges say of the margin', () => {
  // Three prices, 100, 150 and 200, with the start on the middle one, so that either trend has one
  // level to run through before its far end.
  const grid: GridPosition = {
    symbol: BTC_USDT,
    top: '200',
    bottom: '100',
    count: '3',
    gridType: 'arithmetic',
    trend: 'long',
    invest: '500',
    price: '150',
    leverage: 5,
    fee: '0',
    available: '500',
  };

  it('counts what a grid holds at each of its prices', () => {
    // The rows are read by position, so they rely on the order in which `gridSteps` writes its
    // keys: level, average price, amount held. At 100 the long grid has paid (150 + 100) / 2 = 125
    // on average.
    const shown = (trend: 'long' | 'short') =>
      gridSteps({ ...grid, trend }, '150', '2').map((step) => Object.values(step).map(Number));
    // Orders of 2 coins: a long grid buys at the start and at 100, a short one sells at the start and at 200.
    expect(shown('long')).toEqual([
      [100, 125, 4],
      [150, 150, 2],
    ]);
    expect(shown('short')).toEqual([
      [200, 175, 4],
      [150, 150, 2],
    ]);
    expect(gridSteps({ ...grid, count: '1000000000' }, '150', '2')).toEqual([]);
  });

  it('keeps more for larger positions', () => {
    const bybit = (value: number) =>
      bybitRate({ avgPrice: new SafeDecimal(1), position: new SafeDecimal(value) }).toString();
    // At an average price of 1 the amount equals the value. Exactly one million still counts as
    // one tier, and a single unit more starts the second.
    expect([1_000_000, 1_000_001, 2_000_001].map(bybit)).toEqual(['0.005', '0.01', '0.015']);
    // A leverage between two tiers takes the next higher one: 7 counts as 10, which gives 0.6 / 10
    // = 0.06, and 21 counts as 50. A coin without a factor gets no extra for its size.
    expect([7, 20, 21].map((leverage) => ftxRate(1, 'NEW', leverage).toString())).toEqual(['0.06', '0.03', '0.012']);
    // Size decides here: the root of 10,000 is 100, times 0.002 is 0.2, more than the 1 / 20 from
    // the leverage, and 0.6 of that is 0.12.
    expect(ftxRate(10_000, 'BTC', 20).toString()).toBe('0.12');
  });

  const levels = [
    {
      symbols: ['BTC_USDT'],
      max_leverage: 50,
      max_position_levels: [
        { leverage: 50, value: 1000 },
        { leverage: 5, value: 5000 },
      ],
      maintenance_margin_levels: [{ value: 0, ratio: 0.01, calc_n: 0 }],
    },
  ];

  // 2 contracts for 150 each, or 4 for 125 when the price comes to 100 first.
  it.each<[string, 'long' | 'short', leverage: number, price: string]>([
    [ExchangeID.BYBIT, 'long', 5, '120.75'],
    [ExchangeID.BYBIT, 'long', 3, '83.96'],
    [ExchangeID.BYBIT, 'short', 3, '232.45'],
    [ExchangeID.BITGET, 'long', 5, '120.68'],
    [ExchangeID.ROZARID, 'long', 5, '121.22'],
    ['elsewhere', 'long', 5, ''],
  ])('on %s a %s grid with a leverage of %i ends at "%s"', (market, trend, leverage, price) => {
    // Levels are tried from the largest position down. For the first row, 125 - 25 + 0.625 =
    // 100.625 lies above 100, so the position would end before the price got there; the next level
    // gives 150 - 30 + 0.75 = 120.75. With a leverage of 3 the larger position holds out to 83.96.
    // Long results are rounded up and short ones down, towards the start price.
    expect(futureMarginInfo(market, { ...grid, trend, leverage }, levels).liquidationPrice).toBe(price);
  });

  it('knows nothing before the file of the exchange has come', () => {
    expect(futureMarginInfo(ExchangeID.ROZARID, grid)).toEqual({ liquidationPrice: '' });
    expect(futureMarginInfo(ExchangeID.ROZARID, grid, levels)).toMatchObject({
      maxLeverageRate: 50,
      maxPosition: 5000,
    });
    // A leverage above the listed 50 has no position limit. The request then skips that check, but
    // it has already refused the leverage itself.
    expect(futureMarginInfo(ExchangeID.ROZARID, { ...grid, leverage: 60 }, levels).maxPosition).toBeUndefined();
  });
});

describe('the first grid with contracts', () => {
  const answers: FutureGridAnswers = { takerFee: '0.0005', minInvest: '10' };
  const form: FutureGridForm = {
    ...GRID_FORM,
    botType: 'future_grid',
    market: ExchangeID.BITGET,
    top: '110',
    bottom: '90',
    currentPrice: '100',
    leverageRate: 3,
    amount: typed('100'),
    quoteAvailable: '1000',
  };

  it('counts its least investment in whole margins', () => {
    // The least margin is 10 / 3, rounded up to 3.34, and three times that is 10.02. The user's
    // own part of the investment is rounded down, unlike in the grid with borrowed coins.
    expect(futureGridParams(form, answers)).toMatchObject({
      minInvest: '10.02',
      totalAvailable: '3000',
      earnInvest: '33.33',
      debtInvest: '66.67',
    });
    // The first exchange shows its fee but counts with 0; the second uses its fixed rate even
    // while no taker fee is known.
    expect(feesOf(ExchangeID.BYBIT, '0.0006')).toEqual({ fee: '0.0006', calculateFee: '0' });
    expect(feesOf(ExchangeID.BITGET, '')).toEqual({ fee: '0.0006', calculateFee: '0.0006' });
  });

  // The start price is 100. With a leverage of 5 a long grid may reach down to 100 × 0.8 = 80, and
  // from a bottom of 80 up to 80 / 0.8 × 2 - 80 = 120. A short one with a leverage of 4 may reach
  // up to 125. The multiplier 1.05 lowers a limit of 180 to 105.
  it.each<[string, Partial<FutureGridForm>, unknown]>([
    ['as it is', {}, { leverage: '3', base_total_investment: '0', quote_total_investment: '33.33' }],
    ['with too low a range', { leverageRate: 5, bottom: '79.99', top: '101' }, 'grid_future_low_bottom 80'],
    ['with too high a range', { leverageRate: 5, bottom: '80', top: '121' }, 'grid_future_high_top 120'],
    [
      'with too high a range for a short one',
      { trend: 'short', leverageRate: 4, top: '126' },
      'grid_future_high_top 125',
    ],
    ['with what the exchange takes', { multiplierUp: '1.05' }, 'grid_future_high_top 105'],
    ['where nobody tells when it ends', { market: 'elsewhere' }, 'grid_future_liquidation_unknown'],
    ['with a count that would freeze the app', { count: '1000000000' }, 'grid_row_wrong'],
  ])('is asked for %s', (_what, more, expected) => {
    const request = outcome(() => futureGridRequest(futureGridParams({ ...form, ...more }, answers), $st));
    if (typeof expected === 'string') expect(request).toBe(expected);
    else expect(request).toMatchObject(expected as object);
  });

  it.each(['long', 'short'] as const)('a %s one must not end inside its range', (trend) => {
    // The price is put in by hand, since 100 lies between 90 and 110 and so must be refused for
    // both trends.
    const params = { ...futureGridParams({ ...form, trend }, answers), liquidationPrice: '100' };
    expect(outcome(() => futureGridRequest(params, $st))).toBe(
      trend === 'long' ? 'liquidation_price_need_less_than_bottom' : 'liquidation_price_need_greater_than_top',
    );
  });
});

describe('the first grid', () => {
  const form: FirstGridForm = {
    symbol: BTC_USDT,
    top: '200',
    bottom: '100',
    count: '11',
    perVolume: '0.1',
    fee: '',
    currentPrice: '150',
  };
  const funds = { baseAvailable: '10', quoteAvailable: '10000' };

  it('takes no smaller orders than the market', () => {
    expect(firstGridFigures(form)).toMatchObject({
      minInvest: '0.05',
      investState: { state: 'normal' },
      emptyErrors: [],
    });
    // An amount below the least is marked as small, but an empty one is reported only as a missing
    // field.
    expect(firstGridFigures({ ...form, perVolume: '0.04' }).investState.state).toBe('small');
    expect(firstGridFigures({ ...form, perVolume: '' })).toMatchObject({
      investState: { state: 'normal' },
      emptyErrors: ['trade_grid_per_volume'],
    });
  });

  it('is asked for with its stop, and refused with one that the price has passed', () => {
    // The empty fee of the form leaves the rate undefined in the request.
    const request = { high: '200', low: '100', stop: '90', amount: '0.1', number: '11', feeRate: undefined };
    expect(firstGridRequest({ ...form, stopLostPrice: '90' }, funds, $st)).toMatchObject(request);
    const late = { ...form, stopLostPrice: '90', currentPrice: '80' };
    expect(outcome(() => firstGridRequest(late, funds, $st))).toBe('grid_stop_high_ticker');
  });
});
