import { SafeDecimal } from '@/lib/common/SafeDecimal';

interface ChartScale {
  step: number;
  max: number;
  min: number;
  labelCount: number;
}

/** Smallest distance between two lines of a chart of funding rates. */
const LEAST_STEP = '0.00005';

/** Lines of a chart of funding rates, at round values and few enough to read. */
export function findFuturesChartsSteps(records: readonly { funding_rate: string }[]): ChartScale {
  if (records.length === 0) return { step: 0, max: 0, min: 0, labelCount: 0 };
  const rates = records.map(({ funding_rate }) => funding_rate);
  const [highest, lowest] = [SafeDecimal.max(...rates), SafeDecimal.min(...rates)];
  const range = highest.sub(lowest);
  const step = SafeDecimal.max(1, range.div(3).div(LEAST_STEP).ceil()).mul(LEAST_STEP);
  const [top, bottom] = [highest.div(step).ceil(), lowest.div(step).floor()];
  const room = top.eq(bottom) ? 1 : 0;
  return {
    step: step.toNumber(),
    max: top.add(room).mul(step).toNumber(),
    min: bottom.sub(room).mul(step).toNumber(),
    labelCount: range.div(step).floor().add(2).toNumber(),
  };
}
