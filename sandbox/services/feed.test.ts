/*
 * Tests the feed over HTTP against a running sandbox: posts about copied bots, comments, paging,
 * moderation and pictures. One server serves all the tests, and a reset before each gives them a
 * fresh bot, whose id the helpers read from `bot`. Users come from `enter`, which returns senders
 * that carry the user's token, while commands bring about what users can't do themselves, such as
 * closing a post or moving the clock.
 */
import { request } from 'node:http';
import { servicePath } from '@/lib/common/wireHosts';
import { COMMENT_PATHS, FEED_PATHS, FeedRefusal, UPLOAD_PATH, type WireFeedPost } from '@/lib/trade/wireFeed';
import { type Sandbox, startSandbox } from '../server';
import { bearer, call, command } from '../testClient';

const FEED = servicePath('kolFApi');
const COMMENTS = servicePath('kolCApi');

let sandbox: Sandbox;
let bot: string;
beforeAll(async () => {
  sandbox = await startSandbox({ quiet: true });
});
// The reset has to come first, as the bot made after it is the one that the test talks about.
beforeEach(async () => {
  await command(sandbox, 'reset');
  ({
    ids: [bot],
  } = await command(sandbox, 'copyBots', { bots: [{ days: 0 }] }));
});
afterAll(() => sandbox.close());

/**
 * Creates an account and signs it in. The balance matters, because a user without money can't
 * comment; the default keeps the other tests clear of that refusal.
 */
async function enter(name: string, balances = { USDT: '1000' }) {
  const email = `${name}@zorvik.test`;
  const { accessToken } = await command(sandbox, 'accounts', { email, password: 'abcdefg1', nickname: name, balances });
  const headers = bearer(accessToken);
  const send = (method: string) => (path: string, body?: object) => call(sandbox, path, { method, body, headers });
  return { email, get: send('GET'), post: send('POST'), delete: send('DELETE') };
}

/** Sends or fetches a picture. */
const exchangeBytes = (url: string, method = 'GET', sent?: Buffer) =>
  new Promise<{ status?: number; body: Buffer }>((resolve, reject) => {
    const headers = sent && { 'content-type': 'image/jpeg' };
    const asking = request(url, { method, headers }, async (answer) => {
      // Collects raw pieces and joins them as a buffer, because decoding to text could change
      // bytes that aren't valid UTF-8.
      const pieces: Buffer[] = [];
      for await (const piece of answer) pieces.push(piece);
      resolve({ status: answer.statusCode, body: Buffer.concat(pieces) });
    });
    asking.on('error', reject).end(sent);
  });

/**
 * The address already has its question mark, so `query` has to begin with `&`.
 */
const discussion = (query = ''): string => `${FEED}${FEED_PATHS.discussion}?qv_order_id=${bot}${query}`;
const talk = (content: string) => ({
  content,
  action: 'discuss',
  qv_order_id: bot,
  qv_order_type: 'grid_v4',
});

// Ada's post makes false claims about amount, token, name and result, and the answer has to show
// what the sandbox knows instead. The deed then leaves the waiting list, can't be told again, and
// can't be told by somebody else either.
it('what a post says about a copy comes from the books, and each deed has one post', async () => {
  const ada = await enter('Ada');
  const params = { copy_type: 'copy_trade', copy_from: bot };
  const { running } = await command(sandbox, 'bots', { account: ada.email, running: 1, symbols: ['BTC/USDT'], params });
  const waiting = async () => (await ada.get(`${FEED}${FEED_PATHS.waiting}?qv_order_id=${bot}`)).data.list;
  const [deed] = await waiting();
  expect(deed).toMatchObject({ action: 'open', qv_order_id: running[0] });
  const post = { content: 'It runs', action: 'open', action_id: deed.action_id, qv_order_id: running[0] };
  // Differs from the truth in each field, so that a value taken over from the request would show
  // up below.
  const boast = { amount: '1000000', investment_token: 'BTC', nick_name: 'Somebody else', rota: '9' };
  const { data } = await ada.post(FEED + FEED_PATHS.post, { ...post, ...boast });
  expect(data).toMatchObject({ nick_name: 'Ada', investment_amount: deed.amount, investment_token: 'USDT' });
  // The claimed '9' would fail here; a copy that has just started has to be below 1.
  expect(Number(data.rota)).toBeLessThan(1);
  // An empty waiting list arrives as null, not as `[]`.
  expect(await waiting()).toBeNull();
  const again = await ada.post(FEED + FEED_PATHS.post, post);
  expect(again.code).toBe(FeedRefusal.toldAlready);
  const stranger = await enter('Eve');
  expect((await stranger.post(FEED + FEED_PATHS.post, post)).code).not.toBe(0);
});

// The order matters: Ada is barred only after her other refusals have been tested, and the post is
// closed last, because both states last for the rest of the test.
it('refuses comments for its reasons', async () => {
  const ada = await enter('Ada');
  const { data } = await ada.post(FEED + FEED_PATHS.post, talk('Who else?'));
  const say = async (who: typeof ada, content: string) =>
    (await who.post(COMMENTS + COMMENT_PATHS.comment, { content, obj_id: data.feed_id })).code;
  // The limit lies between these two: 280 characters pass, 281 don't.
  expect(await say(ada, 'x'.repeat(280))).toBe(0);
  expect(await say(ada, 'x'.repeat(281))).toBe(FeedRefusal.tooLong);
  expect(await say(ada, 'Join t.me/coins')).toBe(FeedRefusal.unfitLink);
  expect(await say(ada, 'Guaranteed profit here')).toBe(FeedRefusal.unfitContent);
  expect(await say(await enter('Poor', { USDT: '0' }), 'Hi')).toBe(FeedRefusal.noMoney);
  // A new writer, so that Ada's comments don't count towards the limit. Only the eleventh answer
  // is checked.
  const loud = await enter('Loud');
  const codes = [];
  for (let turn = 0; turn < 11; turn++) codes.push(await say(loud, 'Look'));
  expect(codes.at(-1)).toBe(FeedRefusal.tooManyThisMinute);
  await command(sandbox, 'barWriter', { account: ada.email });
  expect(await say(ada, 'Me again')).toBe(FeedRefusal.barred);
  // Ada is barred by now, so somebody else has to show the refusal for a closed post.
  const ben = await enter('Ben');
  await command(sandbox, 'closePost', { post: data.feed_id });
  expect(await say(ben, 'Late')).toBe(FeedRefusal.closed);
});

// The first page holds `ids[29]` down to `ids[20]`. Then three posts are added and one from that
// page is deleted. Paging by position would now start the second page at `ids[21]` and show two
// posts twice; the token has to go on at `ids[19]`.
it('pages neither double nor lose posts while others write and delete', async () => {
  const { ids } = await command(sandbox, 'writePosts', { bot, text: 'Post', count: 30 });
  const ada = await enter('Ada');
  const first = (await ada.get(discussion('&limit=10'))).data;
  await command(sandbox, 'writePosts', { bot, text: 'New', count: 3 });
  await command(sandbox, 'deletePost', { post: first.list[2].feed_id });
  const second = (await ada.get(discussion(`&limit=20&next_page_token=${first.next_page_token}`))).data;
  const idsOf = ({ list }: { list: WireFeedPost[] }) => list.map(({ feed_id }) => feed_id);
  // `ids` runs from oldest to newest and the feed the other way round. The copy keeps `reverse`
  // from changing `ids` itself.
  expect([...idsOf(first), ...idsOf(second)]).toEqual([...ids].reverse());
  expect(second.next_page_token).toBeNull();
});

it('moderators alone move and delete what others wrote', async () => {
  const [ada, mo] = [await enter('Ada'), await enter('Mo')];
  const { ids } = await command(sandbox, 'writePosts', { bot, text: 'Post', count: 3 });
  const pin = { feed_id: ids[0], qv_order_id: bot };
  const remove = `${FEED}${FEED_PATHS.post}?feed_id=${ids[1]}`;
  // Both requests are sent before the loop starts, and neither may have an effect, as the same two
  // are repeated below with the rights granted.
  for (const code of [(await ada.post(FEED + FEED_PATHS.top, pin)).code, (await ada.delete(remove)).code]) {
    expect(code).toBe(FeedRefusal.noRight);
  }
  await command(sandbox, 'moderator', { account: mo.email, rights: ['push_comment_to_top', 'feed_delete'] });
  expect((await mo.post(FEED + FEED_PATHS.top, pin)).code).toBe(0);
  expect((await mo.delete(remove)).code).toBe(0);
  // The moderator got two rights, and this deed needs another one, so rights have to be checked
  // one by one.
  expect((await mo.post(FEED + FEED_PATHS.push, pin)).code).toBe(FeedRefusal.noRight);
  const { list } = (await ada.get(discussion())).data;
  // The oldest post comes first because it was pinned, and `ids[1]` is gone.
  expect(list.map(({ feed_id }: WireFeedPost) => feed_id)).toEqual([ids[0], ids[2]]);
});

it('pictures come back byte by byte, and only pictures are taken', async () => {
  const ada = await enter('Ada');
  const bytes = Buffer.from([0xff, 0xd8, 0xff, 0xe0, 0x00, 0x80, 0xfe, 0xc3, 0x28]);
  // Uploading takes two steps: the first request gives an address to send to and the name under
  // which the picture can be fetched later.
  const send = async (body: Buffer) => {
    const { data } = await ada.get(`${servicePath('kolApiHost')}${UPLOAD_PATH}?content_type=image/jpeg&size=9`);
    const { status } = await exchangeBytes(data.upload_url, 'PUT', body);
    return { status, name: data.visit_url };
  };
  // This text has nine bytes, as announced and just like the picture below, so its size can't be
  // the reason for the refusal.
  expect((await send(Buffer.from('<script>;'))).status).toBe(403);
  const { status, name } = await send(bytes);
  expect(status).toBe(200);
  expect((await exchangeBytes(`${sandbox.url}/${name}`)).body).toEqual(bytes);
  const ben = await enter('Ben');
  // Ben names a picture that Ada sent, and his post has to be refused.
  expect((await ben.post(FEED + FEED_PATHS.post, { ...talk('Mine'), images: name })).code).not.toBe(0);
});

it('people copy a bot, talk about it and stop, on the clock of the exchange', async () => {
  // Moves the clock by 26 hours, so the test needn't wait for the copying and talking to happen.
  await command(sandbox, 'clock', { advanceMs: 26 * 3_600_000 });
  const ada = await enter('Ada');
  const { list } = (await ada.get(discussion())).data;
  const actions = list.map(({ action }: WireFeedPost) => action);
  // Asks only that these three kinds occur; other posts and their order don't matter.
  expect(actions).toEqual(expect.arrayContaining(['open', 'discuss', 'close']));
  // The count may be absent from a post, which then counts as 0.
  expect(list.some(({ comment_count = 0 }: WireFeedPost) => comment_count > 0)).toBe(true);
});
