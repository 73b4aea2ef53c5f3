/*
 * Tests how an account is closed: what keeps it open, which proofs are asked for in turn, and what
 * remains of an expert afterwards. Closing is a conversation over one path: the first call returns
 * a `session_id`, and later calls send it back with the proof that `require` named.
 */
import { servicePath } from '../../src/lib/common/wireHosts';
import { EXPERT_PATHS, FOLLOW_PATHS } from '../../src/lib/trade/wireExperts';
import { type Sandbox, startSandbox } from '../server';
import { bearer, call, command } from '../testClient';

const ANN = { email: 'ann@zorvik.test', password: 'Sunflower7' };

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startSandbox({ quiet: true });
});
beforeEach(() => command(sandbox, 'reset'));
afterAll(() => sandbox.close());

/**
 * Creates the account and returns a function that calls the closing path with its token. Called
 * without a body, that function begins a new closing.
 */
async function openAccount(details: object) {
  const { accessToken } = await command(sandbox, 'accounts', { ...ANN, ...details });
  return (body = {}) => call(sandbox, '/account/account/close_user', { body, headers: bearer(accessToken) });
}

const codeOfAnn = async () => (await command(sandbox, 'codes', { account: ANN.email })).code;

// 11 is exactly the limit, which already counts as money. The rows with 10,000 lie far above it
// and still expect another reason, because bots and orders are checked before the worth.
test.each([
  ['There is money in the account', '11', undefined],
  ['Bots are running', '10000', 'bots'],
  ['Orders are open', '10000', 'orders'],
])('an account stays open with the reason: %s', async (message, USDT, name) => {
  const close = await openAccount({ balances: { USDT } });
  // One body serves both commands: `running` is for bots, `open` and `symbols` for orders.
  if (name) await command(sandbox, name, { account: ANN.email, running: 1, open: 1, symbols: ['BTC/USDT'] });
  expect(await close()).toMatchObject({ code: -14401, message });
});

test('closing takes the right document and a code, and finds what has come in meanwhile', async () => {
  // 10 dollars are below the limit of 11, so closing can begin.
  const close = await openAccount({ balances: { USDT: '10' } });
  // Opens a fresh session each time and answers its first question, the document number.
  const begin = async (doc_number: string) => {
    const { data: step } = await close();
    expect(step.require).toEqual(['verify_kyc']);
    return { session_id: step.session_id, answer: await close({ session_id: step.session_id, doc_number }) };
  };
  expect((await begin('D7654321')).answer).toMatchObject({ code: -14400 });

  const late = await begin('D1234567');
  expect(late.answer.data.require).toEqual(['email_code']);
  // Brings the account to 15 dollars after the first check has passed.
  await command(sandbox, 'deposits', { account: ANN.email, balances: { USDT: '5' } });
  const { session_id } = late;
  // The code is right, yet closing is refused, since the account is checked again after the
  // confirmation.
  expect(await close({ session_id, email_code: await codeOfAnn() })).toMatchObject({ code: -14401 });
});

test('an expert goes with the account, and what they have written stays', async () => {
  // Below identity level 2 no document is asked for, so the first answer already leads to the
  // emailed code.
  const close = await openAccount({ kycLevel: 0 });
  const { id } = await command(sandbox, 'expert', { account: ANN.email });
  await command(sandbox, 'writeIdeas', { by: `Expert ${id}`, text: 'Buy low' });
  const { data } = await close();
  expect(await close({ session_id: data.session_id, email_code: await codeOfAnn() })).toMatchObject({ code: 0 });
  // Sends no token: the account's sign-ins ended with it, and these lists must be readable without
  // one.
  const ask = (path: string) => call(sandbox, path, { method: 'GET' });
  const { data: experts } = await ask(servicePath('tradeServiceHost') + FOLLOW_PATHS.publishers);
  expect(experts.map(({ user_id }: { user_id: string }) => user_id)).not.toContain(id);
  const { data: posts } = await ask(`${servicePath('kolApiHost')}${EXPERT_PATHS.list}?kol_user_id=${id}`);
  expect(posts.results).toHaveLength(1);
});
