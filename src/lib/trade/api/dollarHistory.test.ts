/*
 * Checks how payments, bank accounts and withdrawals are read from the answers of a test server.
 * Here `answering` takes a function of the address, so one server can give each page its own
 * content; the trader is installed before each test.
 */
import { firstValueFrom } from 'rxjs';
import { TestServer } from '@/lib/common/testing';
import { requestSignatureBanks } from '../dollarBanks';
import { CircleDWAPI } from './CircleDWAPI';
import { dollarHistory } from './dollarHistory';
import { installTrader } from './testing';

beforeEach(() => installTrader());

const answering = (data: (url: string) => object) =>
  new TestServer(({ url = '' }) => ({ body: { code: 0, data: data(url) } }));

const us = { account_number: '1111', routing_number: '021000021' };
const none = { account_number: '', routing_number: '', swift_bic: '' };

it('reads every page of payments, each payment once, though a new one shifts the pages', async () => {
  // Newest first, from p31 down to p1.
  const payments = Array.from({ length: 31 }, (_, place) => ({ order_id: `p${31 - place}`, amount: '5' }));
  const server = answering((url) => {
    const page = Number(/page=(\d)/.exec(url)?.[1] ?? 0);
    // The newest payment is made once the first page has been read.
    const known = page === 0 ? payments.slice(1) : payments;
    // Page 0 gives p30 to p21 and a total of 30. Then p31 pushes all down by one: page 1 starts
    // with p21 again, and p1 moves to page 3. Stopping after the three pages of the first total
    // would lose p1, hence four requests below.
    return { total: known.length, records: known.slice(page * 10, page * 10 + 10) };
  });
  const moves = await firstValueFrom(dollarHistory.stripe_deposit());
  expect(moves.map(({ orderId }) => orderId)).toEqual(payments.slice(1).map(({ order_id }) => order_id));
  expect(server.requests).toHaveLength(4);
});

it('knows accounts by the number that counts, and which way takes them', async () => {
  const banks = [
    { bank_id: 'old', bank_account_us: none, bank_account_other: { account_number: '22', swift_bic: 'SW' } },
    { bank_id: 'ach', transfer_type: 'ach', bank_account_us: us, bank_account_iban: 'DE1' },
    { bank_id: 'wire', transfer_type: 'wire', bank_address: { bank_name: 'ABC', line1: 'DEF', line2: '' } },
  ];
  answering(() => ({ banks }));
  // `toMatchObject` also compares the length of arrays, so this proves that the "ach" account is
  // left out. The account without a `transfer_type` counts as a wire account.
  expect(await firstValueFrom(requestSignatureBanks('wire'))).toMatchObject([
    { bankId: 'old', bankNumber: '22', bankCode: 'SW', bankType: 'swift' },
    { bankId: 'wire', bankNumber: '', bankName: 'ABCDEF' },
  ]);
  // This account has an IBAN too, but its US number goes first.
  expect(await firstValueFrom(requestSignatureBanks('ach'))).toMatchObject([{ bankNumber: '1111', bankType: 'aba' }]);
  expect(await firstValueFrom(CircleDWAPI.getBanks())).toHaveLength(3);
  answering(() => ({}));
  expect(await firstValueFrom(CircleDWAPI.getRecords('WITHDRAW'))).toEqual([]);
});
