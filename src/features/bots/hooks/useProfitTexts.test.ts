/*
 * Checks that the yearly pace follows the result with taken money, while the card's total and the
 * history's end keep to the bot's own result.
 */
import { profitTexts } from './useProfitTexts';

const lost = { totalProfit: -7, totalProfitPercent: -0.7 };
const earned = { totalProfit: 117, totalProfitPercent: 11.7 };

// 124 were taken out of a bot that has lost 7 since.
it.each([
  ['runs', { ...lost, totalWithTaken: 117, totalWithTakenPercent: 11.7 }, '-7.00 (-0.70%)'],
  ['has ended', { ...earned, heldTotalPercent: -0.7 }, '+117.00 (+11.70%)'],
])('a year counts what was taken out of a bot that %s, and its history goes on as it was', (_, figures, total) => {
  const texts = profitTexts(figures, 'USDT');
  expect(texts).toMatchObject({ totalProfit: total, totalPace: 11.7, totalPaceTone: 'gain', heldTotal: -0.7 });
});

it.each([
  [10, 'bot_total_with_taken'],
  [-10, 'bot_total_with_loss'],
])('money that left a bot took %d of its result along, and the name of the whole tells', (taken, withTakenTitle) => {
  // With 10 taken, 15 isn't below 5, so the title is the usual one; with -10, the whole is -5,
  // which is below 5, and the title names a loss.
  expect(profitTexts({ totalProfit: 5, totalWithTaken: 5 + taken }, 'USDT')).toMatchObject({ withTakenTitle });
});
