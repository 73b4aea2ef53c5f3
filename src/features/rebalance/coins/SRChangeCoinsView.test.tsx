/*
 * Checks the functions that change a portfolio on plain data, then the editor on a rendered page.
 * `Form` plays the parent that keeps the coins, and copies them to `held` on each render, so that
 * a test can compare the portfolio after a press or a typed character. `open` has to fill `held`
 * before it renders, because `Form` takes its first state from there.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { type SRCoinEntry, type SRSymbol, sumOfShares, USDTSymbol } from '@/lib/bot-trading/rebalance/portfolio';
import { overlayIds } from '@/ui/overlays/testIds';
import { settle } from '@/ui/overlays/testing';
import { openPage } from '@/ui/testing';
import { rebalanceIds as ids } from '../testIds';
import { type Coins, withChosen, withoutCoin } from './portfolioChanges';
import { SRChangeCoinsView } from './SRChangeCoinsView';

const symbolOf = (base: string): SRSymbol => ({ ...USDTSymbol, symbol: `${base}/USDT`, base, baseDisplay: base });
const symbols = (...bases: string[]) => bases.map(symbolOf);
const sharesOf = (coins: Coins) => coins.map(({ symbol, percent }) => `${symbol?.base} ${percent}`).join(', ');

describe('a choice of coins', () => {
  it('begins with even shares, which are a whole', () => {
    // Three shares of 0.33 make 0.99, so the last coin takes the missing 0.01 and gets 0.34.
    const coins = withChosen([], symbols('BTC', 'ETH', 'SOL'));
    expect(sharesOf(coins)).toBe('BTC 0.33, ETH 0.33, SOL 0.34');
    expect(sumOfShares(coins).toString()).toBe('1');
    expect(withChosen([], [])).toEqual([]);
  });

  it('leaves coins that stay as they were, with their trigger prices', () => {
    const btc: SRCoinEntry = { index: 0, symbol: symbolOf('BTC'), percent: '0.6', condition: '90000' };
    const before = [btc, { index: 1, symbol: symbolOf('ETH'), percent: '0.4' }];
    // ETH isn't in the new choice and drops out, SOL joins with 0.01, and BTC keeps its share and
    // condition but moves from index 0 to 1. The freed 0.4 isn't spread over the others, so the
    // sum is now 0.61.
    const after = withChosen(before, symbols('SOL', 'BTC'));
    expect(sharesOf(after)).toBe('SOL 0.01, BTC 0.6');
    expect(after[1]).toEqual({ ...btc, index: 1 });
  });

  it('finds a coin by its place, also after others have left', () => {
    const [btc, eth, sol] = withChosen([], symbols('BTC', 'ETH', 'SOL')) as [SRCoinEntry, SRCoinEntry, SRCoinEntry];
    // The coins that stay keep the indexes 0 and 2. The gap is fine, because a coin is found by
    // its `index` and not by its position in the array.
    expect(withoutCoin([btc, eth, sol], eth)).toEqual([btc, sol]);
  });
});

let held: Coins = [];

function Form() {
  const [coins, setCoins] = useState(held);
  held = coins;
  return <SRChangeCoinsView coins={coins} onCoinsChanged={setCoins} />;
}

describe('the editor of shares', () => {
  beforeEach(() => jest.useFakeTimers());
  afterEach(settle);

  function open(shares: Record<string, string>) {
    held = Object.entries(shares).map(([base, percent], index) => ({ index, symbol: symbolOf(base), percent }));
    openPage(Form);
    return () => sharesOf(held);
  }
  const field = (base: string) => screen.getByTestId(ids.share(base));
  const press = (testID: string) => fireEvent.press(screen.getByTestId(testID));

  it('takes decimals as they are typed, and tells the sum at once', () => {
    const shares = open({ BTC: '0.5', ETH: '0.5' });
    fireEvent(field('BTC'), 'focus', { target: {} });
    // "12." must stay in the field although its number is 12; if the dot were lost, nobody could
    // type 12.5.
    for (const typed of ['', '1', '12', '12.', '12.5']) {
      fireEvent.changeText(field('BTC'), typed);
      expect(field('BTC').props.value).toBe(typed);
    }
    // 12.5 / 100 = 0.125, and with the 0.5 of ETH the sum is 0.625, which the next line expects as
    // 62.5%.
    expect(shares()).toBe('BTC 0.125, ETH 0.5');
    expect(screen.getByTestId(ids.shareSum)).toHaveTextContent(/^62\.5% \(/);
    // 12.5% lies within the bounds, so leaving the field changes nothing.
    fireEvent(field('BTC'), 'blur');
    expect(shares()).toBe('BTC 0.125, ETH 0.5');
  });

  // An empty field counts as 0, so it is raised to the lower bound just as 3 is.
  it.each([
    ['3', '0.05', 'at least 5%'],
    ['', '0.05', 'at least 5%'],
    ['96', '0.95', 'up to 95%'],
  ])('brings "%s" to %s when the field is left', (typed, share, told) => {
    const shares = open({ BTC: '0.5', ETH: '0.5' });
    fireEvent(field('BTC'), 'focus', { target: {} });
    fireEvent.changeText(field('BTC'), typed);
    fireEvent(field('BTC'), 'blur');
    expect(shares()).toBe(`BTC ${share}, ETH 0.5`);
    expect(screen.getByTestId(overlayIds.toast)).toHaveTextContent(new RegExp(told));
  });

  it('steps by one percent within the bounds; a coin that has just joined can rise from below them', () => {
    const shares = open({ BTC: '0.05', ETH: '0.95', SOL: '0.01' });
    // These three presses change nothing: they would lead to 0.04, 0.96 and 0, each beyond the
    // bound in that direction.
    press(ids.lessShare('BTC'));
    press(ids.moreShare('ETH'));
    press(ids.lessShare('SOL'));
    expect(shares()).toBe('BTC 0.05, ETH 0.95, SOL 0.01');
    // 0.01 + 0.01 = 0.02 is still below the least share, but a step up is checked against the
    // upper bound only.
    press(ids.moreShare('SOL'));
    press(ids.lessShare('ETH'));
    expect(shares()).toBe('BTC 0.05, ETH 0.94, SOL 0.02');
  });
});
