/*
 * Checks how Attempt decides whether a post has arrived when its answer is lost. A fake service
 * records what it publishes and takes its failures from a list the test fills, while a second
 * stream plays the user's newest entries. The sends of one test share one Attempt, because what it
 * remembers of a lost answer decides what the next send does.
 */
import { defer, of, throwError } from 'rxjs';
import { MINUTE } from '@/lib/common/durations';
import { ErrorGenerate } from '@/lib/common/failure';
import { now } from '@/lib/common/serverTime';
import { Attempt, type Entry, type PublishedEntry } from './Attempt';

const ENTRY: Entry = { title: '', content: 'Two days in ', pictures: 1, action: 'open', bot: '7' };
const lost = ErrorGenerate.generateError(502, 'lost');
const refused = ErrorGenerate.generateError(4030, 'refused');

/** The service: publishes what arrives, and answers as the test wants. */
function service() {
  const state = { published: [] as PublishedEntry[], answers: [] as unknown[], isReadable: true, arrives: true };
  const publish = (entry: Entry) =>
    defer(() => {
      // An empty list of answers means success: shift then gives undefined. As this runs on
      // subscription, a send that ends before publishing neither uses up an answer nor adds an
      // entry.
      const failure = state.answers.shift();
      // A lost answer still leaves the entry published unless arrives is false; a refused one
      // leaves nothing behind.
      if (failure !== refused && state.arrives) state.published.push({ ...entry, create_time: now() });
      return failure ? throwError(() => failure) : of('answer');
    });
  const newest = defer(() => (state.isReadable ? of([...state.published]) : throwError(() => refused)));
  const attempt = new Attempt();
  return { state, send: (entry = ENTRY) => attempt.send(entry, publish(entry), newest) };
}

test('an entry whose answer was lost is published once, also when nobody can look at first', async () => {
  const { state, send } = service();
  state.answers = [lost];
  await expect(send()).resolves.toBeUndefined();
  expect(state.published).toHaveLength(1);
  await expect(send()).resolves.toBe('answer');

  state.answers = [lost];
  state.isReadable = false;
  await expect(send()).rejects.toBe(lost);
  // This send stops at the failed look and repeats the remembered failure. Had it published, the
  // empty list of answers would have made it resolve to 'answer' and the count below would be 4.
  await expect(send()).rejects.toBe(lost);
  expect(state.published).toHaveLength(3);
  state.isReadable = true;
  await expect(send()).resolves.toBeUndefined();
  expect(state.published).toHaveLength(3);
});

test('an entry that was refused, or never arrived, goes out again', async () => {
  const { state, send } = service();
  state.answers = [refused, lost];
  await expect(send()).rejects.toBe(refused);
  state.arrives = false;
  await expect(send()).rejects.toBe(lost);
  state.arrives = true;
  // The lost entry isn't among the newest ones, so the same text is published now, as the first
  // that arrives.
  await expect(send()).resolves.toBe('answer');
  expect(state.published).toHaveLength(1);
});

test.each<[string, Partial<PublishedEntry>, boolean]>([
  ['as it was sent', {}, true],
  ['without the blanks at its end, and without an empty title', { title: undefined, content: 'Two days in' }, true],
  ['from before', { create_time: now() - 2 * MINUTE }, false],
  ['of another title', { title: 'News' }, false],
  ['of another text', { content: 'Three days in' }, false],
  ['with more pictures', { pictures: 2 }, false],
  ['about something else', { action: 'close' }, false],
  ['about another bot', { bot: '8' }, false],
  ['to somebody else', { answers: '5' }, false],
])('after a lost answer, an entry %s counts as the one that was sent: %p', async (_, other, isSame) => {
  const { state, send } = service();
  state.arrives = false;
  state.answers = [lost];
  // The entry is there beforehand and the request itself doesn't arrive, so the outcome depends on
  // the comparison alone. An entry two minutes old fails it, since Attempt looks back one minute
  // from the send.
  state.published = [{ ...ENTRY, create_time: now(), ...other }];
  const sending = send();
  if (isSame) await expect(sending).resolves.toBeUndefined();
  else await expect(sending).rejects.toBe(lost);
});
