/*
 * Checks which messages `answerOf` replies to and that `identityPage` keeps its script in one
 * piece. `ask` sends a message as JSON text with the expected key fixed to 'secret', so a test
 * varies only the message and the source of the token.
 */
import { answerOf, identityPage } from './identityPage';

const onFailed = jest.fn();
const ask = (message: object, getToken = async () => 'admitted') =>
  answerOf(JSON.stringify(message), 'secret', { getToken, onFailed });
const question = { eventId: 'getToken_1', eventName: 'getToken', key: 'secret' };

it('gives a token to its own page alone', async () => {
  expect(JSON.parse((await ask(question)) ?? '')).toEqual({ ...question, data: 'admitted' });
  const others = [
    { ...question, key: 'guessed' },
    { ...question, key: undefined },
    { ...question, eventName: 'close' },
    { eventName: 'failed', key: 'guessed' },
  ];
  expect(await Promise.all(others.map((message) => ask(message)))).toEqual(others.map(() => undefined));
  expect(onFailed).not.toHaveBeenCalled();
  expect(await answerOf('no JSON', 'secret', { getToken: async () => 'admitted', onFailed })).toBeUndefined();
});

it('tells the page why there is none', async () => {
  const answer = await ask(question, () => Promise.reject(new Error('too late')));
  expect(JSON.parse(answer ?? '')).toMatchObject({ error: 'too late' });
});

it('is not left by what stands in an address', () => {
  expect(identityPage('https://vendor/</script><script>', 'secret', 'window', 'post').split('</script>')).toHaveLength(
    2,
  );
});
