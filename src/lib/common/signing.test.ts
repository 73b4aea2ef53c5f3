/*
 * Checks the headers that requests carry when they reach the HTTP client: which tokens
 * `Authorization` holds and in what form, and whether `Signature` matches an HMAC computed here
 * independently with Node. The requests start from `Network`, from the older helpers or from a
 * `Signer`, and end in a `TestServer` that records them. The expected signature is built from the
 * recorded request, so any difference between the signed and the sent text makes a test fail.
 */
import { createHmac } from 'node:crypto';
import { firstValueFrom, of } from 'rxjs';
import { AuthType } from './authHeaders';
import type { TradingToken } from './dependency';
import { Network, type NetworkCall } from './Network';
import { NetworkUtils } from './NetworkUtils';
import { ObservableUtils } from './ObservableUtils';
import { Signer } from './Signer';
import { installTestDependency, TestServer } from './testing';
import { type ClientTradingTokenManager, TradeTokenType } from './tradingTokens';

/**
 * Each token and each secret is different, so a header or signature shows which of them was used.
 */
const tokens: TradingToken = {
  id: 'user',
  awsToken: 'A',
  tradingToken: 'S',
  apiSecret: 'spot secret',
  swapToken: 'W',
  swapApiSecret: 'swap secret',
  traderToken: 'T',
  traderApiSecret: 'trader secret',
  tokenExpire: 0,
};
const ORDERS = 'https://api/v1/orders/';
const digest = (text: string, secret: string) => createHmac('sha256', secret).update(text).digest('base64');

let server: TestServer;
// A new server takes over the shared HTTP client before each test, so `requests` starts empty and
// `server.header` reads the latest request of this test.
beforeEach(() => {
  installTestDependency({ getAccessToken: () => of('A'), getTradingToken: () => of(tokens) });
  server = new TestServer(() => ({ body: { code: 0, data: {} } }));
});

// The places are access, spot, swap and trader, parted by bars. A token that isn't asked for
// leaves its place empty: access and trader give `A|||T`, with two empty places between them.
it.each<[AuthType, string, boolean]>([
  [AuthType.Access, 'Bearer A', true],
  [AuthType.Spot, 'Bearer S', true],
  [AuthType.Trader, 'Bearer T', true],
  [AuthType.AccessAndSpot, 'Bearer A|S||', true],
  [AuthType.AccessAndTrader, 'Bearer A|||T', true],
  [AuthType.FullToken, 'A|S|W|T', false],
])('Network writes the tokens of %s by their places', async (authType, expected, needBearer) => {
  await firstValueFrom(Network.get({ url: ORDERS, authType, needBearer }));
  expect(server.header('Authorization')).toBe(expected);
});

// Unlike `Network`, these helpers leave no empty places: access and trader give `A|T` here, not
// `A|||T`.
it.each([
  ['get, bare', () => ObservableUtils.get(ORDERS, {}, {}, true), 'A'],
  ['getV2', () => ObservableUtils.getV2(ORDERS, {}, {}, true), 'Bearer A'],
  ['delete', () => NetworkUtils.delete({ url: ORDERS, authorize: true }), 'Bearer A'],
  ['access and spot', () => ObservableUtils.getWithAccessAndSpotAuth(ORDERS), 'Bearer A|S'],
  ['access and trader', () => ObservableUtils.getWithAccessAndTraderAuth(ORDERS), 'Bearer A|T'],
  ['all', () => NetworkUtils.getWithFullTokenAuth({ url: ORDERS }), 'Bearer A|S|W|T'],
])('the helpers write only the tokens that they name: %s', async (_, call, expected) => {
  await firstValueFrom(call());
  expect(server.header('Authorization')).toBe(expected);
});

describe('signatures cover what goes over the wire', () => {
  /** Path as phones and browsers send it: they parse an address first, and write some characters differently. */
  const wirePath = () => new URL(server.urlOf()).href.replace('https://api', '');
  const timestamp = () => server.header('Timestamp');

  // The last column is the secret that must sign. With several tokens in the header it is the spot
  // secret if the spot token is among them, and the trader secret for access and trader.
  it.each<[string, (call: NetworkCall) => ReturnType<typeof Network.get>, AuthType, object, string]>([
    ['GET', Network.get, AuthType.AccessAndSpot, { name: "it's a b&c:d" }, 'spot secret'],
    ['POST', Network.post, AuthType.AccessAndTrader, { amount: '1.50' }, 'trader secret'],
    ['DELETE', Network.delete$, AuthType.FullToken, { id: 7 }, 'spot secret'],
  ])('Network %s', async (method, send, authType, data, secret) => {
    await firstValueFrom(send({ url: ORDERS, authType, data, signature: true }));
    const body = server.requests[0]?.data ?? '';
    // Only the POST carries its data as a body. For GET and DELETE the body part of the signed
    // text is empty, and the data is covered through the query in the path.
    expect(body).toBe(method === 'POST' ? JSON.stringify(data) : '');
    // The order is method, path with query, body, timestamp, with nothing between them. The
    // timestamp is read back from the header, because the signature holds only for the value that
    // was sent with it.
    expect(server.header('Signature')).toBe(digest(`${method}${wirePath()}${body}${timestamp()}`, secret));
  });

  // The cast lets an object with a single method stand in for the token manager.
  const signer = new Signer({ requestTradingBotToken: () => of(tokens) } as ClientTradingTokenManager);

  it('the signer, with the token of the kind that is asked for', async () => {
    const body = '{"amount":"1"}';
    await firstValueFrom(signer.getSignRequestV2('POST', `${ORDERS}?a=it's`, body, TradeTokenType.trader));
    expect(server.header('Authorization')).toBe('Bearer T');
    // The body must arrive character for character, since the signature covers this very text.
    expect(server.requests[0]?.data).toBe(body);
    expect(server.header('Signature')).toBe(digest(`POST${wirePath()}${body}${timestamp()}`, 'trader secret'));
  });

  it('the trade RPC host, with scheme and host', async () => {
    await firstValueFrom(signer.getSignRequest('GET', "/trades?note=it's"));
    expect(server.header('Trade-Token')).toBe('S');
    expect(server.header('Signature')).toBe(digest(`GEThttps://api${wirePath()}${timestamp()}`, 'spot secret'));
  });

  it('refuses to send without the token', async () => {
    const empty = new Signer({
      requestTradingBotToken: () => of({ ...tokens, tradingToken: '' }),
    } as ClientTradingTokenManager);
    await expect(firstValueFrom(empty.getSignRequestV2('POST', ORDERS, '{}'))).rejects.toMatchObject({ code: -1 });
    // The refusal comes before anything is sent, so no unsigned request reaches the service.
    expect(server.requests).toHaveLength(0);
  });
});
