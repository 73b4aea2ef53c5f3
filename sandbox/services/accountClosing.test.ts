import { type Sandbox, startSandbox } from '../server';
import { bearer, call, command } from '../testClient';

const ANN = { email: 'ann@zorvik.test', password: 'Sunflower7' };

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startSandbox({ quiet: true });
});
beforeEach(() => command(sandbox, 'reset'));
afterAll(() => sandbox.close());

async function openAccount(details: object) {
  const { accessToken } = await command(sandbox, 'accounts', { ...ANN, ...details });
  return (body = {}) => call(sandbox, '/account/account/close_user', { body, headers: bearer(accessToken) });
}

const codeOfAnn = async () => (await command(sandbox, 'codes', { account: ANN.email })).code;

test.each([
  ['There is money in the account', '11', undefined],
  ['Bots are running', '10000', 'bots'],
  ['Orders are open', '10000', 'orders'],
])('an account stays open with the reason: %s', async (message, USDT, name) => {
  const close = await openAccount({ balances: { USDT } });
  if (name) await command(sandbox, name, { account: ANN.email, running: 1, open: 1, symbols: ['BTC/USDT'] });
  expect(await close()).toMatchObject({ code: -14401, message });
});

test('closing takes the right document and a code, and finds what has come in meanwhile', async () => {
  const close = await openAccount({ balances: { USDT: '10' } });
  const begin = async (doc_number: string) => {
    const { data: step } = await close();
    expect(step.require).toEqual(['verify_kyc']);
    return { session_id: step.session_id, answer: await close({ session_id: step.session_id, doc_number }) };
  };
  expect((await begin('D7654321')).answer).toMatchObject({ code: -14400 });

  const late = await begin('D1234567');
  expect(late.answer.data.require).toEqual(['email_code']);
  await command(sandbox, 'deposits', { account: ANN.email, balances: { USDT: '5' } });
  const { session_id } = late;
  expect(await close({ session_id, email_code: await codeOfAnn() })).toMatchObject({ code: -14401 });
});
