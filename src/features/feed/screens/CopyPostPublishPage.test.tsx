/*
 * Opens the publish page for a copy, lets the request end without an answer, and checks that the
 * page finds the post among the user's newest ones. The three cases vary how the service may
 * describe that post.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { of, throwError } from 'rxjs';
import { ErrorGenerate, NO_ANSWER } from '@/lib/common/failure';
import { now } from '@/lib/common/serverTime';
import { settled } from '@/lib/common/testing';
import { copyTradeReads } from '@/lib/trade/api/copyTradeReads';
import { feedCalls } from '@/lib/trade/api/feedCalls';
import { openPage } from '@/ui/testing';
import { feedIds } from '../testIds';
import CopyPostPublishPage from './CopyPostPublishPage';

/**
 * The user's copy is 8 and follows bot 7, so the page must treat a post about either as the same.
 */
const COPY = { action: 'open', action_id: '3', qv_order_id: '8', copy_from: '7' };

test.each([
  ['7', undefined],
  ['7', ['']],
  ['8', []],
])('a post about a copy has arrived if the newest one is about bot %s and has the pictures %j', async (bot, images) => {
  jest
    .spyOn(copyTradeReads, 'queryOrderFeedListTradingBotOrder')
    .mockReturnValue(of({ bot_name: 'Evergreen' }) as never);
  const lost = throwError(() => ErrorGenerate.generateError(NO_ANSWER, 'lost'));
  jest.spyOn(feedCalls, 'cbOrderFeedCreateRequest').mockReturnValue(lost);
  // Each list of images has to count as zero pictures, and bot 8 has to be turned into 7, to match
  // the empty post sent below.
  const post = { action: 'open', create_time: now(), images, trading_bot_data: { qv_order_id: bot } };
  jest.spyOn(feedCalls, 'queryOrderFeedListByUserId').mockReturnValue(of({ items: [post], total: 1 }) as never);
  openPage(CopyPostPublishPage, COPY, { accountInfo: { userId: '1', nickname: 'Ada' } });
  // Nothing is typed first: a post with the action "open" may be empty.
  fireEvent.press(screen.getByTestId(feedIds.publish));
  await act(settled);
  // This text stands for success. If the post weren't recognised, the lost failure would reach the
  // form and another message would appear.
  expect(screen.getByText('Posted')).toBeTruthy();
});
