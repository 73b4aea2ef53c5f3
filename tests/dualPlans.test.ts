/*
 * Takes one user through a plan from refusal to repayment, against a sandbox server that runs for
 * the whole file. The app's own API calls do what a user would do, while `command` acts on the
 * sandbox from outside. The sandbox totals are read before and after, so that no step may create
 * or lose money.
 */
import { firstValueFrom, type Observable } from 'rxjs';
import { checkAnswer } from '@/features/dual/exam/examRules';
import { EXAM } from '@/features/dual/exam/questions';
import { AssetAPILib } from '@/lib/balances/AssetAPILib';
import { DualCoinMgrAPI } from '@/lib/earn/dualPreCalls';
import { DUAL_REFUSALS, type WireDualPreProduct } from '@/lib/earn/wireDual';
import { DualCoinMgrPermission } from '@/lib/earn/wireDualPre';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { command, send } from '../sandbox/testClient';
import { useSandbox } from './sandboxApp';

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startSandbox({ port: 0, quiet: true });
});
afterAll(() => sandbox.close());

const answer = <T>(call: Observable<T>): Promise<T> => firstValueFrom(call);
const totals = () => send(sandbox, '/sandbox/totals', { method: 'GET' });
/**
 * Answers are keyed by question index. The second element of the result is what the application
 * for permission takes.
 */
const rightAnswers = checkAnswer(Object.fromEntries(EXAM.map((each) => [each.qIndex, each.trueAnswerIndex])), EXAM)[1];

async function coins(coin: string) {
  const { trade, dual } = await answer(AssetAPILib.fetchFullBalance());
  // A coin that is missing from an account counts as 0.
  return [trade, dual].map(({ currencies }) => Number(currencies[coin]?.total ?? 0));
}

it('who passes the exam puts money into a plan, and gets all of it back from support', async () => {
  const { email } = await useSandbox(sandbox, { BTC: '2', USDT: '5000' });
  const before = await totals();
  const plans = await answer(DualCoinMgrAPI.queryProducts());
  const [plan] = plans as [WireDualPreProduct];
  const invest = (amount: string) => answer(DualCoinMgrAPI.invest(plan, amount));
  // The same plan and amount are accepted further down, so only the permission makes the
  // difference.
  await expect(invest('0.5')).rejects.toMatchObject({ code: DUAL_REFUSALS.quota });

  await expect(answer(DualCoinMgrAPI.applyForPermission('00000'))).rejects.toBeDefined();
  expect(await answer(DualCoinMgrAPI.getPermissionType())).toEqual({});
  await answer(DualCoinMgrAPI.applyForPermission(rightAnswers));
  expect(await answer(DualCoinMgrAPI.getPermissionType())).toEqual({ status: DualCoinMgrPermission.ACCEPTED });

  await invest('0.5');
  expect(await coins('BTC')).toEqual([1.5, 0.5]);
  const records = await answer(DualCoinMgrAPI.investRecords(plan.product_id));
  expect(records).toMatchObject([{ base_amount: '0.50000000', currency_amount: '0' }]);
  // Only 1.5 BTC is left in the trade account, 0.1 too little.
  await expect(invest('1.6')).rejects.toMatchObject({ code: DUAL_REFUSALS.balance });

  await command(sandbox, 'dualPre', { account: email, payBack: true });
  expect(await coins('BTC')).toEqual([2, 0]);
  expect(await totals()).toBe(before);
});
