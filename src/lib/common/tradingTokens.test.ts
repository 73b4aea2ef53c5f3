/*
 * Tests how trading tokens are fetched, shared, kept and dropped. A scripted server plays the
 * token service: it unwraps the secret from each request with the private key and encrypts the API
 * secret with it, so a readable `apiSecret` proves the whole round trip. The user, the forced
 * renewals and the manager are shared variables that are reset before each test. Spot tokens are
 * numbered by request, which shows the exchange that each one came from.
 */
import { constants, createCipheriv, generateKeyPairSync, privateDecrypt } from 'node:crypto';
import { firstValueFrom, of } from 'rxjs';
import { HOUR } from '@/lib/common/durations';
import { signInChanged } from './signIn';
import { installTestDependency, type TestAnswer, TestServer } from './testing';
import { ClientTradingTokenManager } from './tradingTokens';

const { publicKey, privateKey } = generateKeyPairSync('rsa', {
  modulusLength: 2048,
  publicKeyEncoding: { type: 'spki', format: 'pem' },
  privateKeyEncoding: { type: 'pkcs8', format: 'pem' },
});

/** Encrypts a text as the token service does, with the secret that it received. */
function encryptFor(wrappedSecret: string, text: string): string {
  const block = privateDecrypt(
    { key: privateKey, padding: constants.RSA_NO_PADDING },
    Buffer.from(wrappedSecret, 'base64'),
  );
  // The block is 0, 2, non-zero filler, 0, secret. The search starts at index 2 to pass over the
  // leading 0 and find the one that ends the filler.
  const secret = block.subarray(block.indexOf(0, 2) + 1);
  // AES-256 needs a key of 32 bytes, so the secret must have exactly that length. Its first 16
  // bytes are also the initialization vector.
  const cipher = createCipheriv('aes-256-cbc', secret, secret.subarray(0, 16));
  return cipher.update(text, 'utf8', 'base64') + cipher.final('base64');
}

let userId: string | undefined;
/**
 * The `force` argument of each request for an access token, in order.
 */
let forced: (boolean | undefined)[];
let manager: ClientTradingTokenManager;

const serve = (answer: (secret: string, index: number) => TestAnswer) =>
  new TestServer((request, index) => answer(request.data && JSON.parse(request.data).secret, index));

const spotOnly = (expire_at: number) => (secret: string, index: number) => ({
  body: {
    code: 0,
    data: { spot: { token: `spot ${index}`, api_secret: encryptFor(secret, 'the secret'), expire_at } },
  },
});

beforeEach(() => {
  userId = 'ann';
  forced = [];
  manager = new ClientTradingTokenManager();
  installTestDependency({
    getUserId: () => of(userId),
    getAccessToken: (force) => {
      forced.push(force);
      return of(`access of ${userId}`);
    },
    getRSAPublicKey: () => of(publicKey),
  });
});

const ask = () => firstValueFrom(manager.requestTradingBotToken());

it('exchanges once for all who ask, and reads the encrypted secret', async () => {
  const server = serve(spotOnly(Date.now() + HOUR));
  const answers = await Promise.all([ask(), ask(), ask()]);
  expect(server.requests).toHaveLength(1);
  expect(answers[2]).toMatchObject({ tradingToken: 'spot 0', apiSecret: 'the secret', swapToken: '', traderToken: '' });
  // The fourth call comes after the exchange has ended and is served from the kept tokens, with a
  // newly read access token.
  expect(await ask()).toMatchObject({ tradingToken: 'spot 0', awsToken: 'access of ann' });
  expect(server.requests).toHaveLength(1);
});

it('never gives one user the exchange of another', async () => {
  const server = serve(spotOnly(Date.now() + HOUR));
  const ofAnn = ask();
  // Ann's exchange is still under way. Exchanges are filed under sign-in and user, so Bob's call
  // starts its own instead of joining hers.
  userId = 'bob';
  const ofBob = await ask();
  expect(ofBob).toMatchObject({ id: 'bob', awsToken: 'access of bob' });
  expect((await ofAnn).id).toBe('ann');
  expect(server.requests).toHaveLength(2);
});

// Tokens count as good while at least 180 seconds are left. One second on either side of that
// leaves room for the time the test itself takes.
it.each([
  [181_000, 1],
  [179_000, 2],
])('with %i ms left asks the service %i times', async (left, times) => {
  const server = serve(spotOnly(Date.now() + left));
  await ask();
  await ask();
  expect(server.requests).toHaveLength(times);
});

it('never ends by time when the service names no end', async () => {
  const server = serve(spotOnly(0));
  await ask();
  // An end of 0 is filtered out, and `Math.min` of no values is `Infinity`.
  expect((await ask()).tokenExpire).toBe(Number.POSITIVE_INFINITY);
  expect(server.requests).toHaveLength(1);
});

it('renews the access token when the exchange refuses it; after other failures it goes on with empty tokens', async () => {
  // Codes by request: the first two are refused, and the third finds no code here and succeeds.
  const refusals = [40101612, -1];
  serve((secret, index) => {
    const code = refusals[index];
    return code ? { body: { code, message: 'no' } } : spotOnly(Date.now() + HOUR)(secret, index);
  });
  expect(await ask()).toMatchObject({ id: 'default', tradingToken: '' });
  // One read for the exchange, one after the refusal to see whether the token has changed
  // meanwhile, and, as it hasn't, a forced one.
  expect(forced).toEqual([false, false, true]);
  // Empty tokens are never kept, so this call starts another exchange.
  expect(await ask()).toMatchObject({ tradingToken: 'spot 2' });
});

it('never hands a token of an earlier sign-in to the same user', async () => {
  const server = serve(spotOnly(Date.now() + HOUR));
  const late = ask();
  // The sign-in number is part of the owner, so the exchange under way no longer matches: the next
  // call doesn't join it, and its late result isn't kept.
  signInChanged();
  expect(await ask()).toMatchObject({ tradingToken: 'spot 1' });
  await late;
  await ask();
  expect(server.requests).toHaveLength(2);
});
