import { type GridForm, gridUserParams, rangeFigures } from '@/lib/bot-trading/grid/GridClassicProcessor';
import { GRID_FORM } from '@/lib/bot-trading/testing';

const RUNS = 60;

/** The grid form that takes the longest to work out: 1000 prices, and an investment in both coins. */
const form: GridForm = {
  ...GRID_FORM,
  top: '98765.43',
  bottom: '12345.67',
  count: '1000',
  currentPrice: '64250.17',
  useAllCoins: true,
  amount: { moved: 'text', text: '0.0123', slider: 0 },
  maxGrids: 1000,
};
const fee = '0.0005';
const limit = { amount: { min: '0.001', max: null }, cost: { min: '5', max: null } };

function workOut(gridType: GridForm['gridType']): number {
  const start = performance.now();
  const typed = { ...form, gridType };
  const answers = { fee: { fee, error: '' }, minInvest: '', limit };
  const params = gridUserParams(typed, answers, rangeFigures(typed, fee, form.symbol.precision));
  const time = performance.now() - start;
  if (!params.profitPerGrid || !params.required) throw new Error('The form of the benchmark has no figures');
  return time;
}

export async function gridFormFigures() {
  const times = Array.from({ length: RUNS }, () => Math.max(workOut('arithmetic'), workOut('geometric')));
  times.sort((a, b) => a - b);
  return {
    // Milliseconds for all figures of a grid form with 1000 prices, worked out once: the median of the slower spacing.
    gridFormMs: times[Math.floor(RUNS / 2)] ?? Number.NaN,
  };
}
