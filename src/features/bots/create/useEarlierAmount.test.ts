import { startableAmount } from './useEarlierAmount';

test.each([
  ['as it was', '4000', '40', '5000', '4000'],
  ['what is left, where coins came back', '4000', '40', '1234.567', '1234.56'],
  ['what a bot needs by now', '100', '113.201', '5000', '113.21'],
  ['as it was, where no bot could start', '4000', '40', '12', '4000'],
])('a bot is set up again with %s', (_, earlier, least, available, amount) => {
  expect(startableAmount(earlier, { least, available, places: 2 })).toBe(amount);
});
