/*
 * Checks the sums and the order rules of bots that hold a coin on the spot market and sell its
 * perpetual contract against it. Two made-up markets and a small table of margin tiers at the top
 * serve several tests, which spread them into changed copies and leave the originals as they are.
 * Most results are compared as decimal texts, so rounding and the number of places count too, and
 * an empty text stands for a figure that can't be known yet. Orders are built in two steps, a
 * processor and then a request function, while the market check runs on answers made with `of`.
 */
import { firstValueFrom, of } from 'rxjs';
import { SafeDecimal } from '../../common/SafeDecimal';
import { BTC_USDT } from '../../trade/api/testing';
import { CoinTransferStatus, SymbolStatus } from '../../trade/wireFunds';
import { $st, outcome } from '../testing';
import { CM_FSAGetOrderRequest, CM_FSArbitragingAppProcessor } from './CM_FSArbitragingProcessor';
import { CM_FSASupportCoins, CM_FSASupportQuotes } from './coinMargined';
import { estimateLiquidationPrice, FSArbitragingProcessor, getCreateOrderRequest } from './FSArbitragingProcessor';
import { withLeverage } from './fundingRates';
import { ANY_GAP, addingLimit, closingLimitAt, gapLimitError, limitOfBot, limitToSend } from './gapLimit';
import { arbitrageLegs } from './legs';
import { queryMinAmount, queryMinInvest } from './limits';
import { verifyOrder } from './marketChecks';
import { gapText, priceGap } from './priceGap';
import {
  calcLiquidatePriceAfterMargin,
  heldContracts,
  nextReducePositionPrice,
  queryFSAMaxMarginWithDrawn,
  queryMaxProfitWithDrawn,
  wholeContracts,
} from './runningArbitrage';

/**
 * Null stands for a bound that the market doesn't set. The symbols below override just the bounds
 * that should decide a result.
 */
const NONE = { min: null, max: null };
const limit = { amount: NONE, price: NONE, cost: NONE, spending: NONE, dumping: NONE };
const spotSymbol = { ...BTC_USDT, precision: 2, amount: 5, limit: { ...limit, cost: { min: 5, max: null } } };
/**
 * The spread keeps `baseDisplay` equal to that of the spot market, which `arbitrageLegs` compares.
 * `precision` and `amount` are smaller than on the spot side, so the coarser market decides the
 * rounding of shared results.
 */
const swapSymbol = {
  ...BTC_USDT,
  base: 'BTC.SWAP',
  symbol: 'BTC.SWAP/USDT',
  isSpot: false,
  precision: 1,
  amount: 3,
  limit: { ...limit, spending: { min: 5, max: null }, dumping: { min: 0.001, max: null } },
};
const legs = { spotSymbol, swapSymbol };
/**
 * The deduction makes both tiers agree where they meet: 50,000 * 0.01 - 250 and 50,000 * 0.005 are
 * both 250. The symbol has no ".SWAP" ending, a form that `termsOf` accepts for the contract as
 * well.
 */
const LEVELS = [
  {
    symbols: ['BTC_USDT'],
    maintenance_margin_levels: [
      { value: 50_000, ratio: 0.01, calc_n: 250 },
      { value: 0, ratio: 0.005, calc_n: 0 },
    ],
  },
];

describe('margin', () => {
  test('no liquidation price is made up while tiers or prices are missing', () => {
    const short = { legs, invest: '', leverage: 2, swapPrice: 60_000, levels: LEVELS };
    // An empty text would become 0 here and fail the comparison, so this also proves that a price
    // is given while `invest` is still empty.
    expect(Number(estimateLiquidationPrice(short))).toBeGreaterThan(60_000);
    expect(estimateLiquidationPrice({ ...short, levels: undefined })).toBe('');
    expect(estimateLiquidationPrice({ ...short, levels: [] })).toBe('');
    expect(estimateLiquidationPrice({ ...short, swapPrice: undefined })).toBe('');
  });

  // One coin sold at 100 with a leverage of 2 needs a margin of 50, just what the bot has. The
  // cases below add margin or move the price from there.
  const bot = { swapInitMargin: 50, swapPosition: -1, swapOpenPrice: 100, leverage: 2 };

  test('what can be taken out of a bot never rounds up and never falls below nothing', () => {
    expect(queryFSAMaxMarginWithDrawn(bot, 110)).toBe('0');
    // 70.9 less the needed 50 leaves 20.9, and the expected text is the whole number below it.
    expect(queryFSAMaxMarginWithDrawn({ ...bot, swapInitMargin: 70.9 }, 100)).toBe('20');
    const earning = { ...bot, swapInitMargin: 70, totalFundingFee: 9.9, profitWithdrawn: 1 };
    // Funding of 9.9 less the 1 already taken out leaves 8.9, so 8. In the next case the spare
    // margin of 53 - 50 = 3 is the tighter bound.
    expect(queryMaxProfitWithDrawn(earning, 100)).toBe('8');
    expect(queryMaxProfitWithDrawn({ ...earning, swapInitMargin: 53 }, 100)).toBe('3');
    expect(nextReducePositionPrice(bot)).toBe('112.5');
    expect(nextReducePositionPrice({ ...bot, swapPosition: 0 })).toBe('0');
  });

  test('more margin moves the liquidation price of a running bot away', () => {
    const short = { ...bot, swapOpenPrice: 30_000, swapBase: 'BTC.SWAP', swapQuote: 'USDT', liquidatedPrice: 45_000 };
    // Margin plus the proceeds of the sale, 10,000 + 30,000, is divided by 1 plus the ratio of the
    // lowest tier. With two coins the position is worth more than 50,000, so the next case uses
    // the ratio 0.01 and adds the deduction: 30,000 + 60,000 + 250 = 90,250, over 2 * 1.01.
    expect(calcLiquidatePriceAfterMargin(short, 10_000, LEVELS)).toBe(new SafeDecimal(40_000).div('1.005').toString());
    // A large position must keep a larger part of its value, less a deduction for the lower levels.
    expect(calcLiquidatePriceAfterMargin({ ...short, swapPosition: -2 }, 30_000, LEVELS)).toBe(
      new SafeDecimal(90_250).div('2.02').toString(),
    );
    // Without tiers the bot's recorded liquidation price is kept, and a recorded 0 counts as no
    // price.
    expect(calcLiquidatePriceAfterMargin(short, 10_000, [])).toBe('45000');
    expect(calcLiquidatePriceAfterMargin({ ...short, liquidatedPrice: 0 }, 10_000, [])).toBe('');
  });
});

test('the gap counts from what is bought, and is unknown while a side of a book is empty', () => {
  const book = (bid: number, ask: number) => ({ bids: [{ price: bid }], asks: [{ price: ask }] });
  // Buying at the ask of 100 and selling at the bid of 101 gives 1 in 100. The next case goes the
  // other way: the second book is bought at 100 and the first sold at 99, again 1 in 100.
  expect(gapText(priceGap(book(99, 100), book(101, 102), true))).toBe('1%');
  expect(gapText(priceGap(book(99, 99.5), book(99, 100), false))).toBe('1%');
  expect(gapText(priceGap({ bids: [], asks: [] }, book(99, 100), true))).toBe('--%');
});

// The pattern is tested before the text becomes a number, so an empty field or a lone minus gets
// the range message. The bounds themselves are allowed: -100 passes and -100.5 doesn't.
test.each([
  ['0', undefined],
  ['-100', undefined],
  ['0.35', undefined],
  ['', 'fsa_order_gap_change_range'],
  ['-', 'fsa_order_gap_change_range'],
  ['abc', 'fsa_order_gap_change_range'],
  ['101', 'fsa_order_gap_change_max 100%'],
  ['-100.5', 'fsa_order_gap_change_min -100%'],
])('a limit typed as "%s"', (text, error) => {
  expect(gapLimitError(text, $st)).toBe(error);
});

describe('the limit of a running bot', () => {
  // Fractions as the bot's record holds them. The field shows percent, so -0.001 is read as "-0.1"
  // and 0.0035 as "0.35".
  const limits = { priceDiffLimit: -0.001, closePriceDiffLimit: 0.0035 };
  // A canceling bot closes whatever its inner status is. `adjust_position` needs the direction to
  // decide, whereas `add_position` counts as opening without one. A status outside the opening
  // ones, such as `running`, means that the next trade closes.
  test.each([
    ['begins', { state: 'submitted', innerStatus: 'initialize' }, '-0.1', '0.0035'],
    ['opens', { state: 'submitted', innerStatus: 'open_position' }, '-0.1', '0.0035'],
    ['adds', { state: 'submitted', innerStatus: 'adjust_position', adjustPositionDirection: 'open' }, '-0.1', '0.0035'],
    [
      'reduces',
      { state: 'submitted', innerStatus: 'adjust_position', adjustPositionDirection: 'close' },
      '0.35',
      '-0.0035',
    ],
    ['adds, margined in its coin', { state: 'submitted', innerStatus: 'add_position' }, '-0.1', '0.0035'],
    ['runs', { state: 'submitted', innerStatus: 'running' }, '0.35', '-0.0035'],
    ['closes', { state: 'canceling', innerStatus: 'close_position' }, '0.35', '-0.0035'],
  ] as const)('while it %s', (_, stage, shown, sent) => {
    const bot = { ...limits, ...stage };
    expect(limitOfBot(bot)).toBe(shown);
    expect(limitToSend(bot, '0.35')).toBe(sent);
    expect(limitToSend(bot, '0')).toBe('0');
    // Any gap becomes -100 percent for opening and 100 for closing. The closing side then changes
    // its sign, so both are sent as -1.
    expect(limitToSend(bot, ANY_GAP)).toBe('-1');
  });
});

// 0.00234 is 0.234 percent and goes up to 0.3, while an exact 0.2 stays. Gaps below 0.1 percent,
// negative ones included, get the usual 0.1.
test.each([
  ['0.00234', '0.3'],
  ['0.002', '0.2'],
  ['0.0005', '0.1'],
  ['-0.00234', '0.1'],
])('at a gap of %s a bot is closed with a limit of %s percent', (gap, limit) => {
  expect(closingLimitAt(new SafeDecimal(gap))).toBe(limit);
});

test('new money does not inherit that a bot once opened at any gap', () => {
  const bot = { state: 'submitted', closePriceDiffLimit: 0.001 } as const;
  // -1 is -100 percent, which `isAnyGap` takes for any gap, so the usual -0.1 replaces it.
  // `addingLimit` asks for the opening limit outright; by its state alone this bot, having no
  // inner status, would count as closing.
  expect([0.002, -1].map((priceDiffLimit) => addingLimit({ ...bot, priceDiffLimit }))).toEqual(['0.2', '-0.1']);
});

test('contracts are given up whole', () => {
  // A contract is worth 100 dollars for BTC and 10 for other coins, so 1234.5 holds 12 contracts
  // of the first kind and 123 of the second.
  expect(['BTC', 'ETH'].map((coin) => String(wholeContracts('1234.5', coin)))).toEqual(['1200', '1230']);
  // 3,000 dollars in contracts at a price of 60,030, as the record counts them in coins.
  const bot = { swapPosition: -0.049975012494, swapOpenPrice: 60_030 };
  // The recorded amount is rounded, so times the price it comes out a hair above 3,000. The result
  // must still be the exact whole value, without the minus sign of a sold position.
  expect(String(heldContracts(bot, 'BTC'))).toBe('3000');
});

test('a pair has both markets, of the same coin', () => {
  const spot = new Map([['BTC_USDT', spotSymbol]]);
  const pair = { base: 'BTC', quote: 'USDT' };
  expect(arbitrageLegs(pair, spot, new Map([['BTC.SWAP_USDT', swapSymbol]]))).toEqual(legs);
  // Both markets are found by name here, but their `baseDisplay` differs, so the pair is refused.
  expect(arbitrageLegs(pair, spot, new Map([['BTC.SWAP_USDT', { ...swapSymbol, baseDisplay: 'BTX' }]]))).toBe(
    undefined,
  );
  expect(arbitrageLegs(pair, spot, new Map())).toBe(undefined);
});

test('the least investment opens both legs, and has nothing to do with the price squared', () => {
  const prices = { spotPrice: 60_000, swapPrice: 60_000, leverage: 2 };
  // The markets need just 108, as the next case shows, so the standard minimum decides.
  expect(queryMinInvest(legs, prices, 300)).toBe('300');
  // 0.001 BTC at 60000 with a fifth more is 72, and the margin of the other leg is half of that.
  expect(queryMinInvest(legs, prices, 0)).toBe('108');
  expect(queryMinInvest(legs, { ...prices, swapPrice: undefined }, 300)).toBe('');
  // The cost bound gives 5 / 60,000 * 1.2 = 0.0001 BTC, less than the contract's 0.001. The larger
  // one is doubled and rounded up to three places.
  expect(queryMinAmount(legs, 60_000)).toBe('0.002');
});

describe('a bot margined in USDT', () => {
  const form = {
    legs,
    amount: { moved: 'text', text: '500', slider: 0 },
    priceDiffPercent: '-0.1',
    leverage: 2,
    balance: '900.009',
    minInvest: '300',
  } as const;
  // A key given as undefined still replaces the form's value in the spread, which is how a case
  // takes `legs` away. `outcome` lets one helper compare finished orders and refusal texts alike.
  const made = (change: Partial<Parameters<typeof FSArbitragingProcessor>[0]>) =>
    outcome(() => getCreateOrderRequest(FSArbitragingProcessor({ ...form, ...change }), $st));
  const typed = (text: string) => ({ moved: 'text', text, slider: 0 }) as const;

  test('is sent with both markets', () => {
    expect(made({ amount: typed('500.') })).toEqual({
      type: 'fsa',
      spotBase: 'BTC',
      spotQuote: 'USDT',
      spotExchange: 'zorvik.v2',
      swapBase: 'BTC.SWAP',
      swapQuote: 'USDT',
      swapExchange: 'zorvik.rozarid.swap',
      investment: '500',
      leverage: 2,
      direction: 'long',
      price_diff_limit: '-0.001',
      price_ratio: '1',
    });
    // An emptied field falls back to the usual limit, but a typed 0 is a limit of its own and must
    // not be taken for empty.
    expect(made({ priceDiffPercent: '' })).toMatchObject({ price_diff_limit: '-0.001' });
    expect(made({ priceDiffPercent: '0' })).toMatchObject({ price_diff_limit: '0' });
    // The slider at its end stands for the whole balance, and 900.009 is cut to 900.
    expect(made({ amount: { moved: 'slider', text: '', slider: 1 } })).toMatchObject({ investment: '900' });
  });

  test.each([
    ['no investment', { amount: typed('') }, 'trade_params_not_fill_enough'],
    ['a pair without arbitrage', { legs: undefined }, 'trade_choose_symbol_support_fsa'],
    ['too little', { amount: typed('299') }, 'trade_error_low_amount 300 USDT'],
    ['more than there is', { amount: typed('901') }, 'trade_error_balance_not_enough'],
    ['more than the quota', { remain: '400' }, 'trade_error_high_cost 400 USDT'],
    ['a limit below a half', { priceDiffPercent: '-50.01' }, 'fsa_create_order_price_diff_too_low -50%'],
  ])('is refused with %s', (_, change, text) => {
    expect(made(change)).toBe(text);
  });
});

describe('a bot margined in its coin', () => {
  // Taken by position, so the order of the two lists in `coinMargined` matters to these tests.
  const [btc, eth] = CM_FSASupportCoins;
  const [usdt] = CM_FSASupportQuotes;
  // 150 lies between the minimums of 100 for ETH and 200 for BTC, so changing the coin alone turns
  // an accepted order into a refused one. The limit of -50 is the lowest still allowed.
  const form = {
    baseCoin: eth,
    quoteCoin: usdt,
    balance: '150.5',
    amount: { moved: 'text', text: '150', slider: 0 },
    priceDiffPercent: '-50',
  } as const;
  const made = (change: Partial<Parameters<typeof CM_FSArbitragingAppProcessor>[0]>) =>
    outcome(() => CM_FSAGetOrderRequest(CM_FSArbitragingAppProcessor({ ...form, ...change }), $st));

  test('needs twice as much for bitcoin', () => {
    expect(made({ amount: { ...form.amount, text: '150.' } })).toEqual({
      type: 'cm_fsa',
      base: 'ETH',
      quote: 'USDT',
      swap_base: 'ETH.CMSWAP',
      swap_quote: 'USD',
      swap_exchange: 'zorvik.rozarid.swap',
      investment: '150',
      open_price_diff_limit: '-0.5',
    });
    expect(made({ baseCoin: btc })).toBe('trade_error_low_amount 200 USDT');
    expect(made({ baseCoin: undefined })).toBe('cm_fsa_choose_coin_please');
    expect(made({ quoteCoin: undefined })).toBe('cm_fsa_choose_invest_coin_please');
    expect(made({ priceDiffPercent: '-51' })).toBe('fsa_create_order_price_diff_too_low -50%');
  });
});

test('funding counts for the part of the investment that is in the position', () => {
  const rate = { base: 'BTC', last_funding_fee_rate: '0.0001', average_7days: '0.1095' };
  // Two parts in three are in the position: 0.1095 * 2 / 3 = 0.073. The last rate isn't an average
  // and stays as it was, and nothing is scaled to a year here.
  expect(withLeverage([rate], 2)).toEqual([{ ...rate, average_7days: '0.073' }]);
});

test('a market that is under maintenance or closed for transfers takes no new bot', async () => {
  // `forkJoin` waits for both answers to complete, which `of` does at once. The empty `spotCoins`
  // leaves the symbol's status and the transfer status of USDT, the quote coin, as the two
  // possible reasons to refuse.
  const check = (status: SymbolStatus, futureUsdtStatus: CoinTransferStatus) =>
    firstValueFrom(
      verifyOrder(
        {
          querySymbolStatus: (pair) => of({ ...pair, baseDisplay: 'BTC', status }),
          queryCoinTransferInfo: () =>
            of({ spotCoins: [], futureCoins: [{ coin: 'USDT', futureCoinStatus: 'enabled', futureUsdtStatus }] }),
        },
        spotSymbol,
        $st,
      ),
    );
  const { enabled, disabled } = CoinTransferStatus;
  expect(await check(SymbolStatus.normal, enabled)).toEqual({ result: true, message: '' });
  for (const state of [SymbolStatus.MaintainedAndForbidden, SymbolStatus.MaintainedWithoutForbidden]) {
    expect((await check(state, enabled)).message).toBe('symbol_under_maintenance_cannot_trade');
  }
  expect((await check(SymbolStatus.normal, disabled)).message).toBe('fsa_transfer_status_disabled_error');
});
