/*
 * Checks on the rendered question when `confirmBot` adds the note that others can see the bot.
 * Each case opens a page with a user and a list of publishers, asks the question, counts the notes
 * and presses the action button.
 */
import { act, fireEvent, screen, within } from '@testing-library/react-native';
import type { TradePublisher } from '@/core/follow/tradeFollowSlice';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { overlayIds } from '@/ui/overlays/testIds';
import { settle } from '@/ui/overlays/testing';
import { openPage } from '@/ui/testing';
import { confirmBot } from './confirmBot';

const expert = (user_id: string, publish_type: string) => ({ user_id, publish_type }) as TradePublisher;
/**
 * Carl is left out on purpose: he stands for a user who isn't a publisher at all.
 */
const publisherList = [expert('ann', 'postAndShowOrder'), expert('bob', 'postAndNotShowOrder')];

beforeAll(() => jest.useFakeTimers());
afterEach(() => settle());

// The number is the expected count of notes. Each case with 0 fails for another reason: the bot
// type, the publish type, or a user missing from the list.
test.each([
  ['ann', ExchangeOrderType.gridV4, 1],
  // No expert's page shows bots of this type.
  ['ann', ExchangeOrderType.twap, 0],
  ['bob', ExchangeOrderType.gridV4, 0],
  ['carl', ExchangeOrderType.gridV4, 0],
])('only an expert whose page shows a new bot is told that others see it: %s, %s', async (userId, type, count) => {
  openPage(() => null, {}, { accountInfo: { userId }, tradeFollow: { publisherList } });
  act(() => void confirmBot({ type, create: () => Promise.resolve(), notes: ['You can lose money.'] }));
  const question = within(await screen.findByTestId(overlayIds.money));
  expect(question.getByText('You can lose money.')).toBeTruthy();
  expect(question.queryAllByText(/Others can see this bot/)).toHaveLength(count);
  fireEvent.press(question.getByTestId(overlayIds.action(0)));
});
