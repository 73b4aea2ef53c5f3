import { decimalFigures } from './decimal';
import { gridFormFigures } from './gridForm';
import { marketFigures } from './markets';
import { profitFigures } from './profit';
import { quotationFigures } from './quotation';
import { startFigures } from './start';
import { uiKitFigures } from './uiKit';

/** Each group answers figures by name, with what they mean beside their code. */
const GROUPS: (() => Promise<Record<string, number>>)[] = [
  startFigures,
  decimalFigures,
  profitFigures,
  gridFormFigures,
  quotationFigures,
  uiKitFigures,
  marketFigures,
];

async function main() {
  const figures: Record<string, number> = {};
  for (const group of GROUPS) Object.assign(figures, await group());
  for (const [name, value] of Object.entries(figures)) figures[name] = Number(value.toPrecision(4));
  console.table(figures);
  console.log(JSON.stringify(figures));
}

main().catch((error) => {
  console.error(error);
  process.exit(1);
});
