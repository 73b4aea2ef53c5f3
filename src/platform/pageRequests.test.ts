/*
 * Plays the page's side of the exchange with PageRequests: a message without an id reports the
 * page ready, one with an id answers a request. Fake timers let the wait for an answer run out at
 * once.
 */
import { PageRequests } from './pageRequests';

const KEY = 'secret';
const say = (message: object) => JSON.stringify({ key: KEY, ...message });

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it('keeps requests until the page is ready, and gives each its own answer', async () => {
  const requests = new PageRequests();
  const first = requests.ask({ word: 'one' });
  const posted: { id: string; word: string }[] = [];
  const post = (text: string) => void posted.push(JSON.parse(text));
  requests.hear(say({}), KEY, post);
  const second = requests.ask({ word: 'two' });
  expect(posted.map(({ word }) => word)).toEqual(['one', 'two']);
  // Answers in reverse order, "two" before "one", so that the results can only match if each
  // answer finds its request by id.
  for (const { id, word } of posted.reverse()) requests.hear(say({ id, answer: word.toUpperCase() }), KEY, post);
  expect(await Promise.all([first, second])).toEqual(['ONE', 'TWO']);
});

// 20,000 ms is exactly the time after which a request gives up.
it.each<[string, (requests: PageRequests) => void]>([
  ['nobody answers', () => jest.advanceTimersByTime(20_000)],
  ['the screen is left', (requests) => requests.close()],
])('fails when %s', async (_, happen) => {
  const requests = new PageRequests();
  const asked = requests.ask({});
  happen(requests);
  await expect(asked).rejects.toThrow('The page gave no answer');
});

it('hears only the page that has the key', () => {
  const requests = new PageRequests();
  const post = jest.fn();
  // The closing at the end rejects this request; without a handler that would be an unhandled
  // rejection.
  requests.ask({}).catch(() => {});
  requests.hear(JSON.stringify({ key: 'guessed' }), KEY, post);
  requests.hear('no JSON', KEY, post);
  expect(post).not.toHaveBeenCalled();
  requests.close();
});
