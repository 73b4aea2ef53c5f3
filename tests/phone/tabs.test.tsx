/*
 * Starts the app once and expects five tabs to draw without failures.
 */
import { openTab, startPhone, undrawable } from './phoneApp';

startPhone();

it.each(['ZORVIK', 'MARKET', 'TRADE', 'BUY_SELL', 'ACCOUNT'] as const)('a phone can draw the tab %s', async (tab) => {
  await openTab(tab);
  expect(undrawable()).toEqual([]);
});
