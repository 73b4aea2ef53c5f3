/*
 * Runs the groups of measurements named on the command line, or all of them if none is named, and
 * gathers their figures in one flat object. That object is rounded, printed as a table, held
 * against the limits of the start group, and printed again as JSON. A figure over its limit still
 * lets the report finish, while a thrown error ends the run at once.
 */
import { botListFigures } from './botList';
import { buyFormFigures } from './buyForm';
import { chartFigures } from './chart';
import { decimalFigures } from './decimal';
import { gridFormFigures } from './gridForm';
import { largeAccountFigures } from './largeAccount';
import { marketFigures } from './markets';
import { profitFigures } from './profit';
import { quotationFigures } from './quotation';
import { START_LIMITS, startFigures } from './start';
import { uiKitFigures } from './uiKit';

/** Groups of figures. What a figure means stands beside the code that measures it. */
const GROUPS: Record<string, () => Promise<Record<string, number>>> = {
  start: startFigures,
  decimal: decimalFigures,
  profit: profitFigures,
  gridForms: gridFormFigures,
  quotation: quotationFigures,
  uiKit: uiKitFigures,
  markets: marketFigures,
  bots: botListFigures,
  largeAccount: largeAccountFigures,
  chart: chartFigures,
  buyForm: buyFormFigures,
};

async function main(asked: string[]) {
  // Checked before anything is measured, so a mistyped name doesn't cost a long run.
  const unknown = asked.find((name) => !(name in GROUPS));
  if (unknown) throw new Error(`There is no group "${unknown}", but ${Object.keys(GROUPS).join(', ')}`);
  const figures: Record<string, number> = {};
  for (const [name, measure] of Object.entries(GROUPS)) {
    // Groups run one after another, in the order of `GROUPS`, so they don't compete for the
    // processor.
    if (asked.length === 0 || asked.includes(name)) Object.assign(figures, await measure());
  }
  // Four significant digits: 1234.56 becomes 1235. The limits below see the rounded value.
  for (const [name, value] of Object.entries(figures)) figures[name] = Number(value.toPrecision(4));
  console.table(figures);
  for (const [name, limit] of Object.entries(START_LIMITS)) {
    const value = figures[name];
    // A figure is missing when its group wasn't asked for; one equal to its limit fails.
    if (value === undefined || value < limit) continue;
    console.error(`${name} is ${value}: it should stay below ${limit}.`);
    // Unlike `process.exit`, this lets the JSON below still be printed.
    process.exitCode = 1;
  }
  console.log(JSON.stringify(figures));
}

main(process.argv.slice(2)).catch((error) => {
  console.error(error);
  process.exit(1);
});
