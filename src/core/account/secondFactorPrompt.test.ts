/*
 * Runs `getBindData` over a table of account states and compares the scene and the ordered factor
 * keys, joined into one list, with what is expected. An empty list stands for no prompt.
 */
import type { AccountInfo } from './accountInfo';
import { getBindData } from './secondFactorPrompt';

const email = { account: 'ann@zorvik.test', account_type: 'email' } as const;
const phone = { account: '+15550100', account_type: 'phone_number' } as const;
const ann: Partial<AccountInfo> = { userId: 'ann', accounts: [email], otpState: 'not_bound' };

// Balance counts only when `forced` is false: '0.01' is above zero and gives a prompt, '0' and an
// unknown balance give none. An unknown `otpState` blocks even a forced prompt.
it.each<[string, Partial<AccountInfo>, boolean, boolean, string | undefined, string[]]>([
  ['before a trade', ann, true, true, '0', ['trading', 'phone', 'otp']],
  ['after the sign-in', ann, true, false, '0', ['account_sign', 'phone', 'otp']],
  ['with money', { ...ann, accounts: [phone] }, false, false, '0.01', ['old_user_bot', 'otp', 'email']],
  ['without money', ann, false, false, '0', []],
  ['while the balance is not known', ann, false, false, undefined, []],
  ['while the authenticator is not known', { ...ann, otpState: undefined }, true, true, '1', []],
  ['with an authenticator', { ...ann, otpState: 'bound' }, true, true, '1', []],
  ['with two names', { ...ann, accounts: [email, phone] }, true, true, '1', []],
])('a second factor is offered %s, or not', (_, account, forced, trading, balance, offered) => {
  const prompt = getBindData(account, (key) => key, forced, trading, balance);
  expect(prompt ? [prompt.scene, ...prompt.bindData.map(({ key }) => key)] : []).toEqual(offered);
});
