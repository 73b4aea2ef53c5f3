/*
 * Checks that gaps in the answers about posts, comments and notifications are filled with defaults
 * instead of costing the user the whole list, while a refusal still fails.
 */
import { firstValueFrom, type Observable } from 'rxjs';
import { TestServer } from '@/lib/common/testing';
import { expertCalls } from './expertCalls';
import { feedCalls } from './feedCalls';
import { installTrader } from './testing';

beforeEach(() => installTrader());

/**
 * The call is built before its server exists, which works because the request goes out only on
 * subscription.
 */
function answerTo<T>(call: Observable<T>, body: object): Promise<T> {
  new TestServer(() => ({ body }));
  return firstValueFrom(call);
}

// The missing author is rebuilt from `kol_user_id`, here "7", with an empty name; a known author
// stays as sent.
it('a post without its author and a comment without its text are listed with the others', async () => {
  const written = { type: 'kol_content_info', timestamp: 1 };
  const known = { user_id: '8', display_name: 'Ann', display_image: 'a.png' };
  const results = [
    { ...written, result: { content_id: '1', kol_user_id: '7', kol_data: null } },
    { ...written, result: { content_id: '2', kol_user_id: '8', kol_data: known } },
  ];
  const { items } = await answerTo(expertCalls.queryContentList({ type: 'find' }, false), {
    code: 0,
    data: { results },
  });
  expect(items.map(({ result }) => result)).toMatchObject([
    { kol_data: { user_id: '7', display_name: '' } },
    { kol_data: known },
  ]);

  const list = [{ comment_id: '1' }, { comment_id: '2', content: 'Hi' }];
  const comments = await answerTo(feedCalls.cbCommentList('7', false), { code: 0, data: { list, total: 2 } });
  expect(comments.list.map(({ content }) => content)).toEqual(['', 'Hi']);
});

// Showing a refusal as 0 would tell the user that notifications are off, though their state is
// unknown.
it('notifications that an accepted answer doesn’t name are off, and a refusal tells nothing about them', async () => {
  const told = (body: object) => answerTo(expertCalls.queryNotifications('7'), body);
  expect(await told({ code: 0 })).toEqual({ app: 0, sms: 0 });
  expect(await told({ code: 0, data: { app: 1, sms: null } })).toEqual({ app: 1, sms: 0 });
  await expect(told({ code: 5, message: 'out of order' })).rejects.toMatchObject({ code: 5 });
});
