/*
 * Checks that the card shows the current price with a way to its chart while the bot runs, and the
 * closing price without one after it has ended. Both cases share one portfolio, so the status
 * alone makes the difference.
 */
import { screen } from '@testing-library/react-native';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { TradeUtils } from '@/lib/trade/TradeUtils';
import { openPage } from '@/ui/testing';
import type { RecurringBuy } from '../recurringBot';
import { EnhancedAipCardBody } from './EnhancedAipCardBody';

/**
 * The closing price is set in both cases on purpose: the open bot must show its current price in
 * spite of it.
 */
const PORTFOLIO = [{ base: 'BTC', interval: '86400', per_volume: '50', closed_price: '64000' }];

test.each([
  ['open', 'Price'],
  ['canceled', 'Closing price'],
] as const)('a bot that is %s tells its price as "%s"', (status, title) => {
  const record = changedBot(SERVER_BOTS.enhanced_aip, { portfolio: PORTFOLIO }, { status });
  const bot = TradeUtils.convertToExchangeOrder(record) as RecurringBuy;
  openPage(() => <EnhancedAipCardBody bot={bot} visible />);
  expect(screen.getByText(title)).toBeTruthy();
  // The chart belongs to the current price, which only a running bot shows.
  expect(screen.queryAllByA11yHint('open the chart')).toHaveLength(bot.isRunning ? 1 : 0);
});
