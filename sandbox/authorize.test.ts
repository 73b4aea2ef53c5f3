/*
 * Checks which tokens and signatures `authorize` accepts, and with which code it refuses the
 * others. The first two groups call it directly on an exchange in this process, with tokens of two
 * users, so no server is needed. The last group starts a sandbox and fetches trading tokens the
 * way the app does. In the tables, undefined as the expected code means that the request passes.
 */
import { constants, createDecipheriv, createHmac, publicEncrypt } from 'node:crypto';
import { TEST_TRADING_KEY } from '../src/lib/common/wireTestKeys';
import { recordPassword } from './accounts';
import { authorize } from './authorize';
import { Exchange } from './exchange';
import type { ReceivedRequest } from './receive';
import { type Sandbox, startSandbox } from './server';
import type { RouteOptions, TokenNeed } from './service';
import { bearer, call, command } from './testClient';

const exchange = new Exchange({ quiet: true });
afterAll(() => exchange.clock.reset());

/**
 * Opens an account and a sign-in without any password proof. The password is therefore recorded
 * under a made-up id, which would not do for a real sign-in.
 */
function signInAs(email: string) {
  const account = { email, phone: '', master: 'email' as const, password: recordPassword('u', 'abcdefg1') };
  const signIn = exchange.signIns.open(exchange.openAccount(exchange.accounts.nextNumber(), account), {
    clientId: 'a',
    deviceId: 'b',
    name: '',
  });
  const [access, spot, swap, trader] = (['access', 'spot', 'swap', 'trader'] as const).map((kind) =>
    exchange.signIns.issue(kind, signIn),
  );
  // Also tells the compiler that none of the four is undefined.
  if (!access || !spot || !swap || !trader) throw new Error('No tokens');
  return { signIn, a: access.text, s: spot.text, w: swap.text, t: trader.text, spot, trader };
}

const ann = signInAs('ann@zorvik.test');
const ben = signInAs('ben@zorvik.test');

/**
 * Fills in a bare GET request, so each row names only what matters to it, and returns the code of
 * the refusal.
 */
function refusal(request: Partial<ReceivedRequest>, options: RouteOptions): number | undefined {
  const whole = {
    method: 'GET',
    url: '/x',
    path: '/x',
    query: {},
    headers: {},
    bytes: Buffer.alloc(0),
    text: '',
    ...request,
  };
  try {
    expect(authorize(exchange, whole, options)).toBe(ann.signIn);
    return undefined;
  } catch (error) {
    return (error as { code: number }).code;
  }
}

describe('tokens', () => {
  const texts: Record<string, string> = { '<a>': ann.a, '<s>': ann.s, '<w>': ann.w, '<t>': ann.t, '<other s>': ben.s };
  const ACCESS = 40101612;
  const TRADING = 40101632;

  // A header can join tokens with "|", in the places access, spot, swap and trader.
  // `accessAndSpot` takes "<a>|<s>" with or without empty places after it, while
  // `accessAndSpotByPlace` insists on all four places. The trader token may come second or in its
  // own place. Tokens of two users never go together, and `full` refuses an empty swap place.
  test.each<[TokenNeed, string, number | undefined]>([
    ['access', 'Bearer <a>', undefined],
    ['access', '<a>', undefined],
    ['access', '', ACCESS],
    ['access', 'Bearer <s>', ACCESS],
    ['spot', 'Bearer <s>', undefined],
    ['spot', 'Bearer <a>', TRADING],
    ['trader', 'Bearer <t>', undefined],
    ['accessAndSpot', 'Bearer <a>|<s>', undefined],
    ['accessAndSpot', '<a>|<s>||', undefined],
    ['accessAndSpot', 'Bearer <a>|<s>|', undefined],
    ['accessAndSpot', 'Bearer <a>|', TRADING],
    ['accessAndSpot', 'Bearer <a>|<other s>', TRADING],
    ['accessAndSpotByPlace', 'Bearer <a>|<s>||', undefined],
    ['accessAndSpotByPlace', 'Bearer <a>|<s>', TRADING],
    ['accessAndTrader', 'Bearer <a>|<t>', undefined],
    ['accessAndTrader', 'Bearer <a>|||<t>', undefined],
    ['accessAndTrader', 'Bearer <a>|<s>||', TRADING],
    ['full', 'Bearer <a>|<s>|<w>|<t>', undefined],
    ['full', 'Bearer <a>|<s>||<t>', TRADING],
  ])('%s with "%s"', (tokens, form, code) => {
    // The match is lazy, so "<a>|<s>" gives two names instead of one long one.
    const authorization = form.replace(/<.+?>/g, (name) => texts[name] ?? '');
    expect(refusal({ headers: { authorization } }, { tokens })).toBe(code);
  });
});

describe('signatures', () => {
  const REFUSED = -10001;
  // The signature covers the address as it was sent, so "%20" must not be decoded before signing.
  const url = '/apis/x/?client_id=a%20b&q=1';
  const hmac = (text: string, secret: string) => createHmac('sha256', secret).update(text).digest('base64');

  // Signs the text followed by the timestamp, by default with Ann's spot secret. `shift` moves the
  // timestamp in milliseconds, and the remaining fields become headers that the signature doesn't
  // cover.
  function signed(text: string, { shift = 0, secret = ann.spot.secret, ...headers }: Record<string, string | number>) {
    const timestamp = String(exchange.clock.now() + Number(shift));
    return { timestamp, signature: hmac(text + timestamp, String(secret)), ...headers } as Record<string, string>;
  }

  test.each<[string, Partial<ReceivedRequest>, TokenNeed, number | undefined]>([
    ['path and query', { headers: signed(`GET${url}`, { authorization: ann.s }) }, 'spot', undefined],
    ['another query', { headers: signed('GET/apis/x/?q=1', { authorization: ann.s }) }, 'spot', REFUSED],
    ['a late clock', { headers: signed(`GET${url}`, { authorization: ann.s, shift: -61_000 }) }, 'spot', REFUSED],
    [
      'the body of a POST',
      { method: 'POST', text: '{"a":1}', headers: signed(`POST${url}{"a":1}`, { authorization: ann.s }) },
      'spot',
      undefined,
    ],
    [
      'a changed body',
      { method: 'POST', text: '{"a":2}', headers: signed(`POST${url}{"a":1}`, { authorization: ann.s }) },
      'spot',
      REFUSED,
    ],
    [
      'the trader secret',
      { headers: signed(`GET${url}`, { authorization: `${ann.a}|||${ann.t}`, secret: ann.trader.secret }) },
      'accessAndTrader',
      undefined,
    ],
    [
      'the access token with a spot secret',
      { headers: signed(`GET${url}`, { authorization: ann.a }) },
      'access',
      undefined,
    ],
    [
      'the whole address beside a token header',
      {
        headers: signed(`GEThttp://local:1${url}`, { authorization: ann.a, 'trade-token': ann.s, host: 'local:1' }),
      },
      'accessAndSpot',
      undefined,
    ],
  ])('%s', (_, request, tokens, code) => {
    expect(refusal({ url, ...request }, { tokens, signed: true })).toBe(code);
  });
});

describe('the exchange of trading tokens', () => {
  let sandbox: Sandbox;
  beforeAll(async () => {
    sandbox = await startSandbox({ quiet: true });
  });
  afterAll(() => sandbox.close());

  test('secrets come back under the secret that was sent, and access tokens expire', async () => {
    const { accessToken } = await command(sandbox, 'accounts', { email: 'ann@zorvik.test', password: 'abcdefg1' });
    // Its 32 characters serve as the 32 bytes of an AES-256 key, so the length must stay.
    const secret = '0123456789abcdef0123456789ABCDEF';
    const key = { key: TEST_TRADING_KEY, padding: constants.RSA_PKCS1_PADDING };
    const sent = {
      body: { secret: publicEncrypt(key, Buffer.from(secret)).toString('base64') },
      headers: bearer(accessToken),
    };
    const { data } = await call(sandbox, '/apis/mapi/v1/trade_token/', sent);
    // The first 16 characters of the secret are also the initialization vector.
    const cipher = createDecipheriv('aes-256-cbc', secret, secret.slice(0, 16));
    expect(cipher.update(data.spot.api_secret, 'base64', 'utf8') + cipher.final('utf8')).toMatch(/^\w{32}$/);
    expect(data.trader.expire_at).toBeGreaterThan(Date.now());

    // After two hours the same request with the same token is refused, because the access token
    // has run out.
    await command(sandbox, 'clock', { advanceMs: 2 * 3_600_000 });
    expect(await call(sandbox, '/apis/mapi/v1/trade_token/', sent)).toMatchObject({ code: 40101612 });
  });
});
