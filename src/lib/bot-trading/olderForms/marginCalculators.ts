import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import { LiquidationCalculator } from '../../futures/LiquidationCalculator';
import type { SymbolRecord } from '../../quotation/symbolRecord';
import { GridFuturesTrend } from '../../trade/wireBotSettings';
import { ExchangeID } from '../../trade/wireExchangeIds';
import { type LeverageLevels, levelsOf, maxPositionAt, termsOf } from '../arbitrage/leverageLevels';
import { findPriceIndexInArr, type GridShape, getPriceInterverArr } from '../grid/ladder';
import { getPerGridValume } from '../grid/position';
import { isSet } from '../isSet';

/*
 * This file works out the prices at which other exchanges would close the position of a grid. The position grows as the
 * price runs through the grid against it: each level is tried with the amount that is held there.
 */

const { ROUND_CEIL, ROUND_FLOOR } = SafeDecimal;

export interface GridPosition extends GridShape {
  symbol: SymbolRecord;
  trend: GridFuturesTrend;
  /** Investment, with the borrowed part. */
  invest: string;
  /** Price at which the grid starts. */
  price: string;
  leverage: number;
  /** Fee rate as a fraction. */
  fee: string;
  /** Balance in the quote coin. */
  available: string;
}

export interface MarginInfo {
  /** Price at which the position is closed by force; empty while it isn't known, "0" where no price does that. */
  liquidationPrice: string;
  maxLeverageRate?: number;
  maxPosition?: number;
}

interface Step {
  gridPrice: SafeDecimal;
  /** Average cost of the contracts that are held at this level. */
  avgPrice: SafeDecimal;
  /** Amount held at this level, in the base coin. */
  position: SafeDecimal;
}

/**
 * Positions that a grid holds at its levels, from the largest to the smallest. At the far end of the grid there is
 * none.
 */
export function gridSteps(
  grid: GridShape & { trend: GridFuturesTrend },
  price: DecimalInput,
  volume: DecimalInput,
): Step[] {
  const ladder = isSet(price) && isSet(volume) ? getPriceInterverArr(grid) : undefined;
  if (!ladder) return [];
  const isLong = grid.trend === GridFuturesTrend.long;
  const levels = isLong ? ladder : ladder.toReversed();
  const last = levels.length - 1;
  const start = findPriceIndexInArr(ladder, price);
  const middle = isLong ? start : last - start;
  const first = new SafeDecimal(price).mul(last - middle);
  let bought = SafeDecimal.sum(levels.slice(0, middle));
  return levels.slice(0, last).map((gridPrice, index) => {
    const count = last - index;
    const avgPrice = index < middle ? first.add(bought).div(count) : new SafeDecimal(price);
    bought = bought.sub(gridPrice);
    return { gridPrice, avgPrice, position: SafeDecimal.mul(volume, count) };
  });
}

type PriceOf = (step: Step, grid: GridPosition) => SafeDecimal | undefined;

/** Liquidation price at the first level whose position is closed before the price has left that level. */
function liquidationIn(grid: GridPosition, priceOf: PriceOf): string {
  const { symbol, trend, price, invest } = grid;
  const isLong = trend === GridFuturesTrend.long;
  const volume = getPerGridValume(grid, { base: 0, quote: invest }, price);
  const steps = volume ? gridSteps(grid, price, volume.toDP(symbol.amount, SafeDecimal.ROUND_DOWN)) : [];
  for (const step of steps) {
    const found = priceOf(step, grid);
    const end = found && SafeDecimal.max(0, found);
    if (!end || (isLong ? end.gt(step.gridPrice) : end.lt(step.gridPrice))) continue;
    return NumberCommonUtils.formatterDecimalToStr(end, symbol.precision, isLong ? ROUND_CEIL : ROUND_FLOOR);
  }
  return '';
}

const initMargin = ({ avgPrice, position }: Step, { leverage }: GridPosition) => avgPrice.mul(position).div(leverage);

/** Liquidation price on exchanges where a part of the position's value, at its average price, must stay as margin. */
const keeping =
  (rateOf: (step: Step, grid: GridPosition) => DecimalInput, marginOf = initMargin): PriceOf =>
  (step, grid) => {
    const { avgPrice, position } = step;
    const kept = avgPrice.mul(position).mul(rateOf(step, grid));
    const distance = marginOf(step, grid).sub(kept).div(position).abs();
    return grid.trend === GridFuturesTrend.long ? avgPrice.sub(distance) : avgPrice.add(distance);
  };

const BYBIT_RATE = '0.005';
const BYBIT_TIER = 1_000_000;

/** Part of a position's value that must stay as margin: more for each started million. */
export const bybitRate = ({ avgPrice, position }: Pick<Step, 'avgPrice' | 'position'>): SafeDecimal =>
  SafeDecimal.max(1, avgPrice.mul(position).abs().div(BYBIT_TIER).ceil()).mul(BYBIT_RATE);

const FTX_TIERS = [1, 3, 5, 10, 20, 50, 100, 101];
/** Factors for the extra margin that a larger position needs, by coin. */
const IMF_FACTORS: Readonly<Record<string, number>> = Object.fromEntries(
  [
    'BTC .002 ETH .0004 USDT .00001 EOS .002 XRP .00002 BNB .0005 TRX .00001 LEO .0002 BCH .0008 ALGO .00015 LTC .0004',
    'BSV .001 ALT .0008 MID .001 SHIT .002 HT .0003 OKB .0003 EXCH .003 ETC .0002 TOMO .0002 ATOM .0005 XTZ .0004',
    'TRYB .000002 MATIC .00004 DOGE .00002 BTMX .0001 ADA .00004 PAXG .002 XAUT .002 LINK .0004 DRGN .001 BRZ .000002',
    'THETA .0002 KNC .001 PRIV .002 DEFI .004 CUSDT .00001 COMP .005 BAL .0025 MKR .02 VET .0001 SXP .0005 DMG .0008',
    'DOT .01 RUNE .001 AMPL .0005 MTA .001 SOL .001',
  ]
    .flatMap((line) => [...line.matchAll(/(\w+) (\.\d+)/g)])
    .map(([, coin = '', factor]) => [coin, Number(factor)]),
);

export function ftxRate(position: DecimalInput, coin: string, leverage: number): SafeDecimal {
  const tier = FTX_TIERS.find((each) => each >= leverage) ?? 1;
  const bySize = SafeDecimal.sqrt(position).mul(IMF_FACTORS[coin] ?? 0);
  const fraction = SafeDecimal.max(new SafeDecimal(1).div(tier), bySize);
  return SafeDecimal.max(tier <= 20 ? '0.03' : '0.006', fraction.mul('0.6'));
}

const BITGET_KEPT = '0.005';
export const BITGET_FEE = '0.0006';

const bitget: PriceOf = (step, grid) => {
  const { avgPrice, position } = step;
  const way = grid.trend === GridFuturesTrend.long ? 1 : -1;
  const margin = initMargin(step, grid).div(position).mul(way);
  return avgPrice.sub(margin).div(new SafeDecimal(1).sub(new SafeDecimal(BITGET_KEPT).add(BITGET_FEE).mul(way)));
};

function rozaridInfo(grid: GridPosition, levels: LeverageLevels | undefined): MarginInfo {
  const tiers = levels && levelsOf(grid.symbol, levels);
  if (!levels || !tiers) return { liquidationPrice: '' };
  const terms = termsOf(grid.symbol, levels);
  const way = grid.trend === GridFuturesTrend.long ? 1 : -1;
  const liquidationPrice = liquidationIn(grid, (step) => {
    const { avgPrice, position } = step;
    const margin = initMargin(step, grid).sub(avgPrice.mul(position).mul(grid.fee || 0));
    const held = [{ quantity: position.mul(way), avgPrice }];
    return LiquidationCalculator.calcuLiquidationPrice({ positions: held, margin, tiers });
  });
  return { liquidationPrice, maxLeverageRate: terms?.max_leverage, maxPosition: maxPositionAt(terms, grid.leverage) };
}

const PRICES: Readonly<Record<string, PriceOf>> = {
  [ExchangeID.BYBIT]: keeping(bybitRate),
  // On this exchange, the user's whole balance stands behind the position.
  [ExchangeID.FTX]: keeping(
    ({ position }, { symbol, leverage }) => ftxRate(position, symbol.base.split('.')[0] ?? '', leverage),
    (_step, { available }) => new SafeDecimal(available),
  ),
  [ExchangeID.BITGET]: bitget,
};

/** Margin terms of an exchange for a grid. `levels` are only needed for the exchange that publishes them. */
export function futureMarginInfo(market: string, grid: GridPosition, levels?: LeverageLevels): MarginInfo {
  if (market === ExchangeID.ROZARID) return rozaridInfo(grid, levels);
  const priceOf = PRICES[market];
  return { liquidationPrice: priceOf ? liquidationIn(grid, priceOf) : '' };
}
