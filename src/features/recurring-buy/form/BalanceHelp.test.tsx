/*
 * Checks when the help strip below an amount appears, with 3 USD at hand, no USDT and a least cost
 * of 5.
 */
import { screen } from '@testing-library/react-native';
import { openPage } from '@/ui/testing';
import { recurringIds } from '../testIds';
import { BalanceHelp } from './BalanceHelp';

test.each([
  ['less than a buy can cost', '4.99', false],
  ['more than there is', '5', true],
  ['no more than there is', '3', false],
])('help with the balance, for %s', (_, amount, helps) => {
  // With no USDT a switch couldn't pay, so the case of 5 gets the offer of more USD.
  const funds = { usdAvailable: '3', usdtAvailable: '0' };
  openPage(() => <BalanceHelp base="BTC" quote="USD" least="5" {...{ amount, funds }} />);
  expect(screen.queryByTestId(recurringIds.help) !== null).toBe(helps);
});
