/*
 * Takes the app's wallet calls through conversions, transfers, a trial fund, balance history, the
 * address book and the older broker calls, all against one sandbox. Each test begins with a new
 * user holding 10000 USDT, and some switch to another user of their own. Commands to the sandbox
 * do what the app can't, such as moving the clock, paying in coins or reading a code that was
 * sent. Totals taken before and after show that money only changes place.
 */
import { firstValueFrom, type Observable } from 'rxjs';
import { sendVerifyCode } from '@/core/account/verifyCodes';
import { AssetAPILib, AssetBalancePeriod } from '@/lib/balances/AssetAPILib';
import { brokerCalls } from '@/lib/balances/brokerCalls';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { createTradeAPI } from '@/lib/trade/api/TradeAPI';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { call, command, send } from '../sandbox/testClient';
import { passDay, type SandboxUser, useSandbox } from './sandboxApp';

/**
 * Made once, before any user exists, and used for whichever user the running test has set up.
 */
const api = createTradeAPI({ market: ExchangeID.VURUDUZ2, cloudKeyId: '' });

let sandbox: Sandbox;
let user: SandboxUser;
beforeAll(async () => {
  sandbox = await startSandbox({ port: 0, quiet: true });
});
beforeEach(async () => {
  // A test that calls useSandbox again does not change this variable, which keeps the user made
  // here.
  user = await useSandbox(sandbox, { USDT: '10000' });
});
afterAll(() => sandbox.close());

/**
 * Settles on the first value and rejects if the call fails, or if it completes without a value.
 */
const answer = <T>(call: Observable<T>): Promise<T> => firstValueFrom(call);
const totals = () => send(sandbox, '/sandbox/totals', { method: 'GET' });

/** The user's coins by account, as the app reads them. */
async function coins() {
  const { trade, swap, total } = await answer(AssetAPILib.fetchFullBalance());
  // Keeps only coins with something free, so expectations needn't list empty ones: a free of '0'
  // is dropped, while '9000' stays, as a string.
  const inPlace = ({ currencies }: typeof trade) =>
    Object.fromEntries(Object.entries(currencies).flatMap(([coin, { free }]) => (Number(free) ? [[coin, free]] : [])));
  return { spot: inPlace(trade), futures: inPlace(swap), total: Number(total.total_in_usd) };
}

it('changes dollars and moves them between accounts without losing any', async () => {
  await useSandbox(sandbox, { USD: '10000' });
  // Taken once the user has been funded, so the comparison at the end covers only the conversion
  // and the transfers.
  const before = await totals();
  await answer(api.convertStableCoin('USD', 'BUSD', '1000'));
  await answer(AssetAPILib.futureTransferObservable('BUSD', '600', 'SPOT_TO_FUTURE'));
  await answer(AssetAPILib.futureTransferObservable('BUSD', '100', 'FUTURE_TO_SPOT'));
  // 1000 of the 10000 USD become BUSD, which leaves 9000. Of those 1000 BUSD, 600 go to futures
  // and 100 come back, so each side holds 500 and the total is still 10000.
  const places = { spot: { USD: '9000', BUSD: '500' }, futures: { BUSD: '500' }, total: 10000 };
  expect(await coins()).toEqual(places);

  // Both accounts hold 500 BUSD, so 501 is the smallest whole amount that must be refused, and a
  // refusal may not move anything.
  const notEnough = { code: -20002 };
  await expect(answer(api.convertStableCoin('BUSD', 'USD', '501'))).rejects.toMatchObject(notEnough);
  const back = AssetAPILib.futureTransferObservable('BUSD', '501', 'FUTURE_TO_SPOT');
  await expect(answer(back)).rejects.toMatchObject(notEnough);
  expect(await coins()).toEqual(places);
  expect(await totals()).toBe(before);
});

it('a trial fund is paid once, and is enough for the bot that its page leads to', async () => {
  const path = `${sandbox.url}/apis/wapi/v2/trial_fund`;
  const apply = () => answer(ObservableUtils.postWithAccessAndSpotAuth(`${path}/apply`, undefined, {}));
  const state = () => answer(ObservableUtils.getWithAccessAndSpotAuth(path));
  const wait = () => command(sandbox, 'clock', { advanceMs: 2000 });
  const before = await totals();
  // The second application comes after the clock has moved on, and reports the payment already
  // made instead of starting another.
  for (const status of ['APPLYING', 'PAID']) {
    expect(await apply()).toEqual({ status });
    await wait();
  }
  expect(await state()).toEqual({ application_status: 'PAID' });
  // The user began with USDT alone, so all the BTC here is the fund.
  const { BTC: fund } = (await coins()).spot;
  const pair = { base: 'ETH', quote: 'BTC' };
  const advice = await call(sandbox, '/strategy/v1.8/ai/strategy', { body: pair });
  const { high, low, grid_count } = advice.data.options.at(-1);
  const grid = { ...pair, earn_coin: 'BTC', top: high, bottom: low, row: grid_count };
  const { data } = await call(sandbox, '/strategy/v1.8/order/grid_pro/verify_order', { body: grid });
  // The fund must beat the bot's minimum by more than 5%: a minimum of 0.001 would call for over
  // 0.00105.
  expect(Number(data.min_quote_investment) * 1.05).toBeLessThan(Number(fund));
  // The fund is now in the user's account and yet the totals are unchanged, so it has to come out
  // of money that was already counted.
  expect(await totals()).toBe(before);

  const { email } = await useSandbox(sandbox);
  await command(sandbox, 'identity', { account: email, kycLevel: 1 });
  // Applying gets the same first answer as before. The rejection shows only in the state, after
  // the wait.
  expect(await apply()).toEqual({ status: 'APPLYING' });
  await wait();
  expect(await state()).toEqual({ application_status: 'REJECTED' });
});

it('tells what the user had on earlier days', async () => {
  await passDay(sandbox);
  await passDay(sandbox);
  const { items } = await answer(AssetAPILib.getBalancesHistory(AssetBalancePeriod.week));
  expect(items).toHaveLength(8);
  expect(items.map(({ total_in_usd }) => new SafeDecimal(total_in_usd).toString())).toEqual(Array(8).fill('10000'));
  // Timestamps are in seconds, so dividing by 86,400 gives days. The first seven must follow each
  // other without a gap, as in 20000, 20001 up to 20006; the eighth entry is not checked for its
  // day.
  const days = items.slice(0, 7).map(({ timestamp }) => timestamp / 86_400);
  expect(days.every((day, index) => day === (days[0] ?? 0) + index)).toBe(true);
});

it('saves addresses, and lets none join the whitelist without a code', async () => {
  // Requests a code for one usage, then reads it from the sandbox as the user would from the mail.
  // The order matters, as the code has to be sent before it can be read.
  const confirm = async (usage: string) => {
    const { data } = await answer(sendVerifyCode(usage, ['email'], 'en', { session: { token: user.accessToken } }));
    const { code } = await command(sandbox, 'codes', { account: user.email });
    return { ...data, email_code: code } as Record<string, string>;
  };
  await expect(answer(AssetAPILib.setWhiteListStatus('on', {}))).rejects.toMatchObject({ code: 40320735 });
  await answer(AssetAPILib.setWhiteListStatus('on', await confirm('open_whitelist_withdraw')));
  expect(await answer(AssetAPILib.getWhiteListStatus())).toEqual({ whitelist_status: 'on' });

  const address = { coin: 'BTC', code: 'BTC', address: 'bc1qexample', tag: 'Home' };
  const { address_id } = await answer(AssetAPILib.addAddressBookItem(address));
  // The same address under another tag is refused, and the error names the tag it is already saved
  // under.
  await expect(answer(AssetAPILib.addAddressBookItem({ ...address, tag: 'Other' }))).rejects.toMatchObject({
    code: 40020337,
    data: { duplicate_address_tag: 'Home' },
  });
  const join = { address_id, action: 'add' } as const;
  // Without codes any error will do here; the same request goes through below once the codes are
  // added.
  await expect(answer(AssetAPILib.modifyAddressBookItemWhiteListStatus(join))).rejects.toBeTruthy();
  const codes = await confirm('move_to_whitelist_address');
  await answer(AssetAPILib.modifyAddressBookItemWhiteListStatus({ ...join, ...codes }));
  await answer(AssetAPILib.modifyAddressBookItemTag(address_id, 'Safe'));
  const saved = await answer(AssetAPILib.getAddressBookWithCoin('BTC'));
  // A single entry shows that the refused duplicate left nothing behind, and that the new tag
  // didn't take the address off the whitelist.
  expect(saved).toEqual([expect.objectContaining({ tag: 'Safe', whitelist: true })]);
  await answer(AssetAPILib.deleteAddressBookItem({ address_id, action: 'delete' }));
  expect(await answer(AssetAPILib.getAddressBookItems())).toEqual([]);
});

it('the first wallet service tells the same as the one of today', async () => {
  const { fetchDepositWithdrawHistory, fetchMergeBalance, fetchVerifyCode, fetchZorvikSpotBalance } = brokerCalls({
    market: ExchangeID.VURUDUZ2,
    cloudKeyId: '',
  });
  // The address comes first because the deposit below is paid to it.
  const { address } = await answer(api.requestCoinAddress('BTC'));
  await command(sandbox, 'coins', { coin: 'BTC', address, amount: '0.5' });
  const [deposit] = await answer(fetchDepositWithdrawHistory('BTC', 'deposit'));
  expect(deposit).toMatchObject({ amount: '0.5', fee: '0', type: 'deposit' });
  // Comparing with a list of one also shows that the deposit isn't reported twice.
  expect(await answer(api.fetchDepositWithdrawHistoryV2('BTC', 'deposit'))).toEqual([deposit]);

  const rows = await answer(fetchMergeBalance());
  expect(rows).toContainEqual(expect.objectContaining({ currency: 'USDT', available: '10000' }));
  expect((await answer(fetchZorvikSpotBalance())).trade).toEqual(rows);
  expect(await answer(api.requestAllBrokerCoinsV2())).toEqual(await answer(api.requestAllBrokerCoins()));

  expect(await answer(fetchVerifyCode('email'))).toBe(true);
  // That the call answers true is not enough: a code of digits must really be there for this
  // account.
  expect((await command(sandbox, 'codes', { account: user.email })).code).toMatch(/^\d+$/);
  expect(await answer(fetchVerifyCode('voice'))).toBe(true);
});
