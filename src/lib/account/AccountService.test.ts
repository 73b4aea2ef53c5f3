/*
 * Checks the requests that account calls send, and how their answers are read, against a test
 * server that records each request. One part is about where secrets travel: in the body and the
 * header, not in the address. Another reads the list of devices from answers of different shapes.
 * The last follows a request that is refused and sent again with new tokens.
 */
import { firstValueFrom, type Observable, of, switchMap } from 'rxjs';
import { getTradeDependencyInstance, type TradingToken } from '../common/dependency';
import { UNREADABLE_ANSWER } from '../common/failure';
import { ObservableUtils } from '../common/ObservableUtils';
import { installTestDependency, TestServer } from '../common/testing';
import { AccountService } from './AccountService';
import { IdentityService } from './IdentityService';
import { QVAccount } from './QVAccount';

/**
 * Good for an hour from now, in seconds, so it doesn't run out during the tests.
 */
const ACCESS = { use: 'access', token: 'access', expireAt: Date.now() / 1000 + 3600 } as const;

it.each<[string, () => Promise<unknown>]>([
  ['the service', () => firstValueFrom(AccountService.unbindOTP('123456'))],
  [
    'the client',
    () => {
      const account = new QVAccount('client', 'device', 'https://api/accountHost');
      account.updateToken(ACCESS);
      return account.unbindOTP('123456');
    },
  ],
])('keeps the authenticator code and the token out of the address, by the name in %s', async (_, unbind) => {
  installTestDependency();
  const server = new TestServer(() => ({ body: { code: 0, data: { done: true, data: {} } } }));
  await unbind();
  const [request] = server.requests;
  expect(server.urlOf()).toMatch(/\/otp\/unbind\?/);
  // Looks for the words "token" and "access" as well as the code, so a parameter's name would fail
  // the test just as its value would.
  expect(server.urlOf()).not.toMatch(/123456|token|access/);
  expect(JSON.parse(request?.data)).toMatchObject({ otp_code: '123456' });
  expect(request?.headers.Authorization).toBe('Bearer access');
});

it('sends the Social Security number with a bearer token, without which the service may refuse it', async () => {
  installTestDependency();
  const server = new TestServer(() => ({ body: { code: 0, data: {} } }));
  await firstValueFrom(IdentityService.saveSsn('123456789'));
  expect(server.header('Authorization')).toBe('Bearer access');
});

it('reads the signed-in devices from either place, also without others, and fails where there are none', async () => {
  installTestDependency();
  const account = new QVAccount('client', 'device', 'https://api/accountHost');
  account.updateToken(ACCESS);
  const devices = (data: object) => {
    // A new server for each answer, so that one account can be asked several times.
    new TestServer(() => ({ body: { code: 0, data: { done: true, data } } }));
    return account.getSignedDevices();
  };
  const [phone, browser] = [{ token_id: 'phone' }, { token_id: 'browser' }];
  const both = { current_device: [phone], logged_device: [browser] };
  expect(await devices(both)).toEqual(both);
  const alone = { current_device: [phone], logged_device: [] };
  // Here the lists lie one level deeper, and null for the other devices has to be read as an empty
  // list.
  expect(await devices({ data: { current_device: [phone], logged_device: null } })).toEqual(alone);
  await expect(devices({ data: {} })).rejects.toMatchObject({ code: UNREADABLE_ANSWER });
});

const getTokens = () => getTradeDependencyInstance().getTradingToken();
const form = ({ awsToken, tradingToken }: TradingToken) => ({ Authorization: `Bearer ${awsToken}|${tradingToken}|` });

// The second row writes the header itself, from the tokens of that moment. The repeated request
// must still carry the new ones.
it.each<[string, (body: object) => Observable<unknown>]>([
  ['withdraws', (body) => AccountService.withdraw({ ...body })],
  [
    'sends what its caller wrote',
    (body) => getTokens().pipe(switchMap((tokens) => ObservableUtils.postV2('https://api/x/', body, form(tokens)))),
  ],
])('%s with both tokens, and once more with new ones when they are refused', async (_, send) => {
  let tokens = { awsToken: 'A', tradingToken: 'S' } as TradingToken;
  installTestDependency({
    getAccessToken: (force) => {
      // Only one of the two tokens is renewed, so the header goes from "Bearer A|S|" to "Bearer
      // new|S|".
      if (force) tokens = { ...tokens, awsToken: 'new' };
      return of(tokens.awsToken);
    },
    getTradingToken: () => of(tokens),
  });
  // Refuses the first request and accepts those after it.
  const server = new TestServer((_, index) => ({ body: index ? { code: 0, data: 'id' } : { code: 40101612 } }));
  expect(await firstValueFrom(send({ amount: '1' }))).toBe('id');
  const sent = server.requests.map(({ headers, data }) => [headers.Authorization, data]);
  // Exactly two requests, with the same body: the repetition must neither lose the amount nor go
  // on after a success.
  expect(sent).toEqual([
    ['Bearer A|S|', '{"amount":"1"}'],
    ['Bearer new|S|', '{"amount":"1"}'],
  ]);
});
