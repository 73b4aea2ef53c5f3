/*
 * Ends a bot's work in both ways while the coin check is still unanswered, and lets the user leave
 * the page before the answer comes. The order of the `act` calls is the case itself: start,
 * navigate, answer. If the confirm button were on screen afterwards, the question would have
 * followed the user to the other page.
 */
import { act, screen } from '@testing-library/react-native';
import { Subject } from 'rxjs';
import { navigate } from '@/core/navigation/navigate';
import type { Desk } from '@/features/bots';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { TradeUtils } from '@/lib/trade/TradeUtils';
import { overlayIds } from '@/ui/overlays/testIds';
import { appSheet, hidden, settle } from '@/ui/overlays/testing';
import { openStack } from '@/ui/testing';
import type { ArbitrageBot } from '../arbitrageBot';
import { interruptArbitrage, stopArbitrage } from './endWork';

beforeEach(() => jest.useFakeTimers());

test.each([
  ['a stop', stopArbitrage],
  ['an interruption', interruptArbitrage],
])('the question before %s is not asked over the page that a message has opened meanwhile', async (_, end) => {
  const adding = { status: 'adjust_position', adding_position: true };
  const bot = TradeUtils.convertToExchangeOrder(changedBot(SERVER_BOTS.fsa, adding)) as ArbitrageBot;
  // Emits nothing by itself, so the check stays pending until the test answers it. An `of(...)`
  // would answer before the navigation.
  const info = new Subject();
  openStack({ Security: () => null });
  const desk = { api: { queryCoinTransferInfo: () => info }, sheet: appSheet(), $st: (key: string) => key };
  await act(async () => end(bot, desk as unknown as Desk));
  await act(async () => navigate('Security'));
  await act(async () => info.next({ spotCoins: [], futureCoins: [] }));
  settle();
  expect(screen.queryByTestId(overlayIds.action(1), hidden)).toBeNull();
});
