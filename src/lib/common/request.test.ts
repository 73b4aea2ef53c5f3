/*
 * Runs the request functions against a test server that answers as each case demands, and checks
 * how often something is sent, what a failure looks like and what an answer is unwrapped to.
 * Timers are fake, so a test has to move the time on before a pause or a retry can end. The number
 * of requests that reached the server is the main evidence: a read may be repeated, a change that
 * may have arrived must not be. Cases that concern tokens or sign-ins replace parts of the
 * installed dependency before they subscribe.
 */
import { firstValueFrom, lastValueFrom, type Observable, of, retry, Subject, throwError } from 'rxjs';
import type { TradingToken } from './dependency';
import { describeFailure, ErrorGenerate, isOutcomeUnknown, isUnanswered, type RequestFailure } from './failure';
import { NetworkUtils } from './NetworkUtils';
import { ObservableUtils } from './ObservableUtils';
import { request, requestData } from './request';
import { requestWithRetry } from './requestWithRetry';
import { signInChanged } from './signIn';
import { installTestDependency, queryOf, type TestAnswer, TestServer } from './testing';

const URL = 'https://api/orders/';
const ok: TestAnswer = { body: { code: 0, data: 'done' } };

/**
 * Turns the expected failure into the result, so that it can be compared and never counts as an
 * unhandled rejection. Both handlers go to a single `then`: with a separate `catch`, the error
 * thrown for a delivered value would be taken for the failure itself.
 */
const failureOf = (stream: Observable<unknown>): Promise<RequestFailure> =>
  firstValueFrom(stream).then(
    (value) => {
      throw new Error(`It delivered ${JSON.stringify(value)}`);
    },
    (failure) => failure,
  );

beforeEach(() => {
  jest.useFakeTimers();
  // Installs the plain dependency anew, so that what one test replaces doesn't reach the next.
  installTestDependency();
});
afterEach(() => jest.useRealTimers());

describe('sending again', () => {
  // Lets a minute pass before it awaits the result. The pauses before failures and the waits
  // between retries run on the fake timers, so awaiting the result alone would never end. The call
  // has to be subscribed to already, as `failureOf` and `firstValueFrom` do at once.
  const flush = async <T>(result: Promise<T>): Promise<T> => {
    await jest.advanceTimersByTimeAsync(60_000);
    return result;
  };

  // The last column counts all requests, the first one included: "three times more" makes 4. The
  // `repeatable` option outweighs the method, in both directions: it lets a POST be repeated and
  // keeps a GET from it.
  it.each<[string, TestAnswer, () => Observable<unknown>, number]>([
    ['a read that times out, three times more', 'time out', () => NetworkUtils.get({ url: URL }), 4],
    ['a change that times out, never', 'time out', () => NetworkUtils.post({ url: URL, data: {} }), 1],
    ['a read after a status 500, once', { status: 500 }, () => requestData('GET', URL), 2],
    ['a change after a status 500, never', { status: 500 }, () => requestData('POST', URL, { body: {} }), 1],
    ['a deletion after a status 500, never', { status: 500 }, () => requestData('DELETE', URL), 1],
    [
      'a repeatable POST after a status 500, once',
      { status: 500 },
      () => requestData('POST', URL, { repeatable: true }),
      2,
    ],
    ['a read that does something, never', 'time out', () => requestData('GET', URL, { repeatable: false }), 1],
    ['after any other status, never', { status: 502 }, () => requestData('GET', URL), 1],
  ])('asks again: %s', async (_, answer, call, times) => {
    // The server gives the same bad answer each time, so the count shows where the repeating stops
    // by itself.
    const server = new TestServer(() => answer);
    await flush(failureOf(call()));
    expect(server.requests).toHaveLength(times);
  });

  it('keeps a change while the device is offline, and sends it once anything answers, whatever the device says', async () => {
    let isReached = false;
    const server = new TestServer(() => (isReached ? ok : 'lost'));
    // Counts only the POSTs, so that a request made to find out whether there is a connection
    // doesn't change the result.
    const sent = () => server.requests.filter(({ method }) => method?.toUpperCase() === 'POST').length;
    installTestDependency({ isOffline: () => of(true) });
    const change = requestData('POST', URL, { body: {} });
    const failure = await flush(failureOf(change));
    // The outcome is known here, since the change never left the device. That is why the same
    // stream may send it below.
    expect([sent(), isOutcomeUnknown(failure), isUnanswered(failure)]).toEqual([0, false, true]);
    isReached = true;
    expect(await flush(firstValueFrom(change))).toBe('done');
    expect(sent()).toBe(1);
  });

  it('sends a change once, however often its stream is subscribed to', async () => {
    const server = new TestServer(() => ok);
    const order = ObservableUtils.postWithTradeAuthV3;
    installTestDependency({ getTradingToken: () => of({ tradingToken: 'spot' } as TradingToken) });
    const stream = order(URL, undefined, { amount: '1' });
    expect(server.requests).toHaveLength(0);
    expect(await firstValueFrom(stream)).toBe('done');
    // The second subscriber gets the kept answer of the first run, without another request.
    expect(await firstValueFrom(stream)).toBe('done');
    expect(server.requests).toHaveLength(1);
  });

  it('never sends a change again that may have arrived, not even for an endless retry', async () => {
    const server = new TestServer(() => 'lost');
    const order = requestData('POST', URL, { body: {} });
    const failed = failureOf(order.pipe(retry(3)));
    // Each new subscription after the sending gets the kept failure after a pause of 100 ms.
    // Without that pause `retry()` would repeat without end in a single step and freeze the test;
    // with it, a minute holds some 600 rounds at most.
    const endless = order.pipe(retry()).subscribe();
    expect(await flush(failed)).toMatchObject({ code: 'ERR_NETWORK' });
    endless.unsubscribe();
    expect(server.requests).toHaveLength(1);
  });

  it('tries a change again that failed before it was sent', async () => {
    // An empty token makes the change fail with -401 before it is sent. The failed run is then
    // forgotten, so a new subscription asks for a token again, until `access` comes and the change
    // goes out once.
    const tokens = ['', '', 'access'];
    installTestDependency({ getAccessToken: () => of(tokens.shift() ?? '') });
    const server = new TestServer(() => ok);
    const order = ObservableUtils.postV2(URL, {}, undefined, true);
    expect(await flush(failureOf(order))).toMatchObject({ code: -401 });
    expect(await flush(firstValueFrom(order.pipe(retry())))).toBe('done');
    expect(server.requests).toHaveLength(1);
  });

  // A failed token renewal with an unknown outcome would make a change look as if it might have
  // arrived, so `requestAnswer` replaces that failure by the one for "not sent". A refusal has a
  // known outcome and keeps its code, and a read keeps either, since it can be repeated anyway.
  it.each<[string, code: number, call: typeof ObservableUtils.getV2, told: number | string]>([
    ['a change whose token got no answer was never sent', -99998, ObservableUtils.postV2, 'ERR_OFFLINE'],
    ['a change whose token was refused says why', -99999, ObservableUtils.postV2, -99999],
    ['a read whose token got no answer says so', -99998, ObservableUtils.getV2, -99998],
  ])('%s', async (_, code, call, told) => {
    installTestDependency({ getAccessToken: () => throwError(() => ({ code, message: 'no' })) });
    const server = new TestServer(() => ok);
    expect(await flush(failureOf(call(URL, {}, undefined, true)))).toMatchObject({ code: told });
    expect(server.requests).toHaveLength(0);
  });

  it('never sends a refused order again for somebody who has signed in meanwhile', async () => {
    const tokens = { tradingToken: 'spot' } as TradingToken;
    installTestDependency({ getTradingToken: () => of(tokens) });
    const server = new TestServer(() => {
      // The sign-in changes while the order is being answered. The number kept in the request's
      // config then differs from the present one, so the refused answer is passed on instead of a
      // second attempt.
      signInChanged();
      return { body: { code: 40101632, message: 'no' } };
    });
    const order = ObservableUtils.postWithTradeAuthV3(URL, undefined, { amount: '1' });
    expect(await flush(failureOf(order))).toMatchObject({ code: 40101632 });
    expect(server.requests).toHaveLength(1);
  });

  it('never sends what waits for its tokens once somebody else has signed in, however often it is tried', async () => {
    const waiting = new Subject<TradingToken>();
    installTestDependency({ getTradingToken: () => waiting });
    const server = new TestServer(() => ok);
    const order = ObservableUtils.postWithTradeAuthV3(URL, undefined, { amount: '1' });
    const outcomes = [order, ObservableUtils.getWithTradeAuthV3(URL)].map(failureOf);
    // Lets both calls get as far as waiting for their token. A `Subject` keeps no values, so a
    // call that subscribed after `next` would miss the token and wait forever.
    await flush(Promise.resolve());
    signInChanged();
    waiting.next({ tradingToken: 'of the next user' } as TradingToken);
    expect(await flush(Promise.all(outcomes))).toMatchObject([{ code: -402 }, { code: -402 }]);
    installTestDependency({ getTradingToken: () => of({ tradingToken: 'of the next user' } as TradingToken) });
    // The order keeps the sign-in of its first subscription, so it fails even now that a token is
    // there at once. A new order would belong to the new sign-in.
    expect(await flush(failureOf(order))).toMatchObject({ code: -402 });
    expect(server.requests).toHaveLength(0);
  });

  it('sends a read for each subscriber', async () => {
    const server = new TestServer(() => ok);
    const stream = requestData('GET', URL);
    await firstValueFrom(stream);
    await firstValueFrom(stream);
    expect(server.requests).toHaveLength(2);
  });
});

describe('failures', () => {
  it.each<[string, TestAnswer, Partial<RequestFailure>]>([
    [
      'a refusal',
      { body: { code: -20, message: 'no', data: { left: 1 } } },
      { code: -20, message: 'no', data: { left: 1 } },
    ],
    ['a refusal with an HTTP status', { status: 403, body: { code: -9, message: 'no' } }, { code: -9, message: 'no' }],
    ['a status in place of a code', { body: { status: 7, data: null } }, { code: 7 }],
    ['a time-out', 'time out', { code: 'ECONNABORTED' }],
    ['no answer', 'lost', { code: 'ERR_NETWORK' }],
    ['a bare status', { status: 404 }, { code: 404 }],
    ['an empty answer', { body: null }, { code: 3841, message: 'formatter code message error: \nnull' }],
  ])('arrive in one form: %s', async (_, answer, expected) => {
    new TestServer(() => answer);
    // The call carries a query, a password and an access token. The failure may name only the
    // path, since descriptions of failures are written to the log.
    const failure = await failureOf(ObservableUtils.post(`${URL}?client_id=x`, { password: 'pass' }, {}, true));
    expect(failure).toMatchObject({ ...expected, path: '/orders/' });
    expect(JSON.stringify(failure) + describeFailure(failure)).not.toMatch(/access|pass|Bearer/);
  });

  // A status of 504 leaves the outcome unknown even when the body holds a code, whereas a status
  // of 500 with the code given here counts as a definite refusal.
  it.each<[boolean, TestAnswer]>([
    [true, { body: { code: 50401800, message: 'request_time_out' } }],
    [true, { status: 504, body: { code: 40021000, message: 'no' } }],
    [true, { status: 502 }],
    [false, { body: { code: 50020299, message: 'no' } }],
    [false, { status: 500, body: { code: 50321498, message: 'no' } }],
  ])('leave the outcome unknown (%s) after %j', async (isUnknown, answer) => {
    new TestServer(() => answer);
    expect(isOutcomeUnknown(await failureOf(requestData('POST', URL, { body: {} })))).toBe(isUnknown);
  });

  // A code that is a text stays a text. Whatever has no code gets -1, and where nothing at all was
  // thrown the message is empty.
  it.each<[unknown, Partial<RequestFailure>]>([
    [new Error('no camera'), { code: -1, message: 'no camera' }],
    [
      { code: '-10', message: 'closed' },
      { code: '-10', message: 'closed' },
    ],
    ['broken', { code: -1, message: 'broken' }],
    [undefined, { code: -1, message: '' }],
  ])('keep what was thrown elsewhere: %p', (thrown, expected) => {
    expect(ErrorGenerate.formatterError(thrown)).toMatchObject(expected);
  });

  it.each([
    ['not now', 'text of -9'],
    // Callers choose a text by words such as "type=sms", so the message isn't translated.
    ['wrong, type=sms', 'wrong, type=sms'],
    ['{"message":"TAPI_WALLET_OVERLOAD"}', '{"message":"TAPI_WALLET_OVERLOAD"}'],
  ])("keep the service's own words beside the translated ones: %s", async (serverMessage, message) => {
    // A translation is on offer for each code, so a message that stays as it was has been left
    // alone on purpose. `serverMessage` holds the original words in all three cases.
    installTestDependency({ translateServerError: (code) => `text of ${code}` });
    new TestServer(() => ({ body: { code: -9, message: serverMessage } }));
    expect(await failureOf(request('GET', URL))).toMatchObject({ message, serverMessage });
  });
});

// A body without `code` and `status` is its own payload, even if it has a field named `data`.
// Inside a payload, fields that are null are dropped, and a payload of null becomes `undefined`.
it.each<[unknown, unknown]>([
  [{ code: 0, data: 5 }, 5],
  [{ code: 0, data: null }, undefined],
  [{ code: 0, data: { coins: [{ name: 'BTC', chain: null }], next: null } }, { coins: [{ name: 'BTC' }] }],
  [{ status: 0, data: 5 }, 5],
  [
    { data: 0, other: 1 },
    { data: 0, other: 1 },
  ],
  [
    [1, 2],
    [1, 2],
  ],
])('unwraps %j', async (body, payload) => {
  new TestServer(() => ({ body }));
  expect(await firstValueFrom(requestData('GET', URL))).toEqual(payload);
});

/**
 * Needs the whole envelope: if it were given the unwrapped `done`, the result would be "all of
 * undefined".
 */
const whole = (body: { data: string }) => `all of ${body.data}`;
it.each<[string, (url: string) => Observable<unknown>, object]>([
  ['GET', (url) => ObservableUtils.createGetRequestObservable(url, { Own: 'h' }, whole), {}],
  ['GET', (url) => ObservableUtils.createGetRequestObservableV2(url, { Own: 'h' }, { a: 1 }, whole), { a: '1' }],
  ['DELETE', (url) => ObservableUtils.createDeleteRequestObservable(url, { Own: 'h' }, whole), {}],
  ['DELETE', (url) => ObservableUtils.createDeleteRequestObservableV2(url, { Own: 'h' }, { a: 1 }, whole), { a: '1' }],
  ['POST', (url) => ObservableUtils.createPostRequestObservable(url, { Own: 'h' }, { b: 1 }, whole), { b: 1 }],
  ['PUT', (url) => ObservableUtils.createPutRequestObservable(url, { Own: 'h' }, { b: 1 }, whole), { b: 1 }],
  ['PATCH', (url) => ObservableUtils.createPatchRequestObservable(url, { Own: 'h' }, { b: 1 }, whole), { b: 1 }],
])('%s by position: headers, then query or body, then what becomes of the whole answer', async (method, call, sent) => {
  const server = new TestServer(() => ok);
  expect(await firstValueFrom(call(URL))).toBe('all of done');
  const [request] = server.requests;
  expect(request?.method).toBe(method.toLowerCase());
  expect(server.header('Own')).toBe('h');
  // A request without a body is judged by its query, whose values are texts: hence `'1'` for the
  // number 1. The match is partial, because the common parameters are in the query too.
  expect(request?.data ? JSON.parse(request.data) : queryOf(request ?? {})).toMatchObject(sent);
});

it('lets a phone neither keep nor send cookies: they would outlive the sign-out', async () => {
  const server = new TestServer(() => ok);
  await firstValueFrom(requestData('GET', URL));
  expect(server.requests[0]?.withCredentials).toBe(false);
});

describe('common query parameters', () => {
  it('join the given ones, which win', async () => {
    const server = new TestServer(() => ok);
    await firstValueFrom(requestData('GET', URL, { params: { os: 'ios', page: 1 } }));
    // The given `os` replaces the common one in its place, and `page` follows at the end.
    expect(server.urlOf()).toBe(`${URL}?client_id=client&device_id=device&app_ver=1.0.0&os=ios&page=1`);
  });

  it('are there once when the URL holds them already', async () => {
    const server = new TestServer(() => ok);
    const url = ObservableUtils.buildUrlWithCommonParams(`${URL}?a=1`, { b: 'x y', c: undefined });
    // The undefined `c` is left out, and the space is encoded. Sending this URL must not add the
    // common parameters a second time.
    expect(url).toBe(`${URL}?a=1&client_id=client&device_id=device&app_ver=1.0.0&os=android&b=x%20y`);
    await firstValueFrom(requestData('GET', url));
    expect(server.urlOf()).toBe(url);
  });
});

describe('requestWithRetry', () => {
  it('waits longer each time and begins anew after an answer', async () => {
    const sources: Subject<number>[] = [];
    const factory = () => {
      const source = new Subject<number>();
      sources.push(source);
      return source;
    };
    // The source of the present attempt. The factory makes a new one for each attempt, so the
    // length of `sources` is the number of attempts.
    const last = () => sources[sources.length - 1];
    // `lastValueFrom` waits for the end, so the value 1 sent midway doesn't settle it. The `catch`
    // makes the last error the result.
    const result = lastValueFrom(requestWithRetry(factory, { maxRetryCount: 2 })).catch((error) => error);
    last()?.error('one');
    jest.advanceTimersByTime(1000);
    last()?.error('two');
    jest.advanceTimersByTime(1999);
    expect(sources).toHaveLength(2);
    jest.advanceTimersByTime(1);
    expect(sources).toHaveLength(3);
    // The answer sets the count back to 0. So `three` is followed by a wait of 1 s again and
    // `four` by 2 s, and `five` is the third failure in a row, which exceeds the limit of 2.
    last()?.next(1);
    last()?.error('three');
    jest.advanceTimersByTime(1000);
    expect(sources).toHaveLength(4);
    last()?.error('four');
    jest.advanceTimersByTime(2000);
    last()?.error('five');
    expect(await result).toBe('five');
  });

  it.each([
    ['ends after one round of time-outs where there is a limit', { maxRetryCount: 3 }, 4],
    ['goes on after them without one', {}, 8],
  ])('%s', async (_, options, times) => {
    const server = new TestServer(() => 'time out');
    // The case with a limit ends in a failure, which RxJS would report as unhandled without an
    // `error` handler.
    const asking = requestWithRetry(() => requestData('GET', URL), options).subscribe({ error: () => {} });
    // One round is four requests, as the client itself repeats a read that times out. Without a
    // limit a second round follows after 1 s, which makes 8; the next wait is 2 s, so a third one
    // doesn't begin in this time.
    await jest.advanceTimersByTimeAsync(3000);
    expect(server.requests).toHaveLength(times);
    asking.unsubscribe();
  });
});
