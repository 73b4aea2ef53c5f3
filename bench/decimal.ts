import { SafeDecimal } from '@/lib/common/SafeDecimal';

const PRICES = ['64250.17', '0.00001234', '3120.5', '1.0003', '98765.4321'];
const AMOUNTS = ['0.015', '1250000', '2.75', '10000.01', '0.00000001'];
const ROUNDS = 2000;
const RUNS = 15;

/** Sums, products and comparisons, as a screen makes them of amounts. Answers how many. */
function work(): number {
  let operations = 0;
  for (let n = 0; n < ROUNDS; n += 1) {
    let total = new SafeDecimal(n);
    for (const [index, price] of PRICES.entries()) {
      const value = new SafeDecimal(price).mul(AMOUNTS[index]);
      if (value.gt(total)) total = total.add(value);
      else total = total.add(price);
      operations += 3;
    }
  }
  return operations;
}

export async function decimalFigures() {
  const speeds: number[] = [];
  for (let n = 0; n < RUNS; n += 1) {
    const start = performance.now();
    speeds.push(work() / (performance.now() - start));
  }
  return {
    // SafeDecimal sums, products and comparisons in a millisecond, in the fastest run: others may be disturbed.
    decimalOpsPerMs: Math.max(...speeds),
  };
}
