import { liquidationText } from './OlderFacts';

it.each([
  ['its price', { liquidatedPrice: 12 }, false, '$12'],
  ['nothing before it has started', { liquidatedPrice: 0 }, true, '--'],
  ['none below, for one that wins as the price rises', { liquidatedPrice: 0, trend: 'long' }, false, '0'],
  ['none above, for one that wins as it falls', { liquidatedPrice: 0, trend: 'short' }, false, '+∞'],
] as const)('the liquidation of a grid shows %s', (_, facts, waits, text) =>
  expect(liquidationText(facts, waits, (price) => `$${price}`)).toBe(text),
);
