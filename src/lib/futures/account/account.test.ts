/*
 * Checks how raw futures answers become the figures on screen, by feeding fixture records through
 * the real conversions without any request. Single positions go through `toPosition` and
 * `calcPositionUPnl`. Whole answers go through `toAccount`, whose result `inOrder` then sorts for
 * display. Results are compared as decimal strings, so rounding and sign are part of what is
 * checked.
 */
import { inOrder } from './accountHooks';
import { wireAccount, wireBalance, wirePosition } from './fixtures';
import { calcPositionUPnl, toPosition } from './positions';
import { toAccount } from './toAccount';

describe('a position', () => {
  it.each([
    // A gain of 10 on a price of 100 is 10 %; with 5x leverage it is 50 % of the margin.
    ['long', 2, '110', { unrealizedPnl: '20', unrealizedPnlRate: '0.5', positionValue: '220' }],
    ['short', -2, '90', { unrealizedPnl: '20', unrealizedPnlRate: '0.5', positionValue: '180' }],
    ['short', -2, '110', { unrealizedPnl: '-20', unrealizedPnlRate: '-0.5', positionValue: '220' }],
  ])(
    'that is %s gains and loses on the right side, though the exchange names none',
    (side, qty, mark_price, figures) => {
      // The rate divides by the margin at the average price, not at the mark price: 2 × 100 / 5 =
      // 40, so a gain of 20 gives 0.5 although the value is 220 or 180 by then.
      expect(toPosition(wirePosition({ qty }, { mark_price }))).toMatchObject({
        position_side: side,
        positionQuantity: String(qty),
        avgPrice: '100',
        ...figures,
      });
    },
  );

  it('shows no return as better than it is', () => {
    const rateAt = (price: string) =>
      calcPositionUPnl(wirePosition({ qty: 1 }, { leverage: '1' }), price).unrealizedPnlRate;
    // Both moves are 12.3456 %, but rounding goes towards the lower number: a gain is cut to
    // 0.1234 and a loss grows to -0.1235. Cutting off digits on both sides would show the loss as
    // too small.
    expect([rateAt('112.3456'), rateAt('87.6544')]).toEqual(['0.1234', '-0.1235']);
  });

  it('keeps its average price when a part of it was closed', () => {
    // 2 bought at 100, 1 of them sold at 110: the gain of 10 is settled.
    const partly = { qty_short: '-1', amount_short: '110', amount_settle: '-10', mark_price: '110' };
    // `amount_settle` has the opposite sign of the gain. Without it, 200 paid less 110 received
    // would leave an average price of 90 for the remaining contract instead of 100.
    expect(toPosition(wirePosition({ qty: 2 }, partly))).toMatchObject({
      positionQuantity: '1',
      avgPrice: '100',
      realizedPnl: '10',
      unrealizedPnl: '10',
    });
  });

  it('with a margin of its own is as near to its end as that margin is', () => {
    const own = { isolated_mode: 'ISOLATED_BOTH', maint_margin: '10' } as const;
    const balances = [wireBalance('USDT', { assets: '45', debts: '-5', unrealized_pnl: '-20' })];
    const shared = new Map([['USDT', '0.9']]);
    // The margin is 45 - 5 = 40, and the loss of 20 leaves 20 of it, so the rate is 10 / 20 = 0.5.
    // The coin's shared rate of 0.9 must not show up here.
    expect(toPosition(wirePosition({ qty: 2 }, { ...own, balances }), shared)).toMatchObject({
      initialMargin: '40',
      marginRate: '0.5',
    });
    // Without balances of its own the rate stays unknown, rather than falling back to the shared
    // 0.9.
    expect(toPosition(wirePosition({ qty: 2 }, own), shared).marginRate).toBeUndefined();
  });
});

describe('the account', () => {
  it('tells what new orders may take', () => {
    const balances = [wireBalance('USDT', { unrealized_pnl: '-10', total_initial_margin: '30' })];
    // Both the open loss of 10 and the 30 bound as initial margin are taken off.
    expect(toAccount(wireAccount({ balances })).balanceMap.get('USDT')?.availableMargin).toBe('60');
  });

  it('is there without what the exchange leaves out where there is none', () => {
    for (const answer of [{ risk_state: 'TRADING', position_mode: 'BUYSELL' } as const, undefined]) {
      const empty = toAccount(answer);
      expect([empty.positions, empty.balances, empty.quoteRisks]).toEqual([[], [], []]);
    }
  });

  it('shares the margin of a coin among its positions, but not with play money or with margins of their own', () => {
    const { marginRateList, positions, virtualPositions } = toAccount(
      wireAccount({
        balances: [
          wireBalance('USDT', { unrealized_pnl: '-50' }),
          wireBalance('BTC', { free: '0' }),
          wireBalance('VUJZYX'),
        ],
        positions: [
          wirePosition({ qty: 2 }, { maint_margin: '4' }),
          wirePosition({ qty: -1, symbol: 'ETH.PERP/USDT' }, { maint_margin: '6' }),
          wirePosition({ qty: 1, symbol: 'DOGE.PERP/USDT' }, { maint_margin: '9', isolated_mode: 'ISOLATED_BOTH' }),
          wirePosition({ qty: 1, symbol: 'BTC.PERP/VUJZYX' }, { maint_margin: '9' }),
        ],
      }),
    );
    // Only the 4 and 6 of the shared USDT positions add up. Half of the margin is lost, so 10 / 50
    // = 0.2; the 9 of the isolated position stays out.
    expect(marginRateList).toEqual([{ quote: 'USDT', totalMargin: '10', marginRate: '0.2' }]);
    expect(positions.map(({ marginRate }) => marginRate)).toEqual(['0.2', '0.2', undefined]);
    expect(virtualPositions.map(({ marginRate }) => marginRate)).toEqual([undefined]);
  });

  it('lists the contract on screen first, and play money last', () => {
    const positions = [
      ['DOGE.PERP/USDT', 1],
      ['BTC.PERP/VUJZYX', 9],
      ['SOL.PERP/USDT', 2],
      ['BTC.PERP/USDT', 1],
      ['ETH.PERP/USDT', 1],
    ] as const;
    const account = toAccount(
      wireAccount({
        positions: positions.map(([symbol, updated_time]) => wirePosition({ qty: 1, symbol }, { updated_time })),
      }),
    );
    const order = (...choice: [current: string, withDemo?: boolean]) =>
      inOrder(account, ...choice).map(({ symbol }) => symbol.slice(0, 3) + symbol.slice(-1));
    // The play money position comes last despite the newest time, 9. BTC precedes SOL although it
    // is older, while SOL precedes DOGE by its later time.
    expect(order('ETH.PERP/USDT')).toEqual(['ETHT', 'BTCT', 'SOLT', 'DOGT', 'BTCX']);
    expect(order('', false)).toEqual(['BTCT', 'ETHT', 'SOLT', 'DOGT']);
  });
});
