/*
 * Renders records and holdings of a rebalance bot and checks the texts that a user reads. Amounts
 * must keep all their digits, and a record must name what happened to its coins without saying it
 * twice.
 */
import { screen } from '@testing-library/react-native';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { RebalanceRecord } from '@/lib/trade/api/rebalanceOperations';
import { SRRecordType } from '@/lib/trade/wireBotSettings';
import { hidden } from '@/ui/overlays/testing';
import { openPage } from '@/ui/testing';
import { SROrderCoins } from './holdings/SROrderCoins';
import { SROrderRecordItem } from './records/SROrderRecordItem';

const SOL = { base: 'SOL', baseDisplay: 'SOL' };

/**
 * A finished purchase that the tests take as a base; the later test replaces its type and its
 * details.
 */
const RECORD: RebalanceRecord = {
  recordId: '1',
  timestamp: 0,
  status: 'done',
  type: SRRecordType.rebalance,
  adjustInvestmentAmount: undefined,
  adjustInvestmentNominalAmount: undefined,
  noRecord: false,
  detail: [{ ...SOL, recordId: '1', side: 'buy', amount: '123.38271', averagePrice: '100' }],
};

test('large amounts of coins are told to the last digit: they are what people own', () => {
  // The value fits a price of 100: 4123.38271 * 100 = 412338.271.
  const held = { ...SOL, isLeverage: false, amount: 4123.38271, value: new SafeDecimal(412338.271), color: 'red' };
  openPage(() => (
    <>
      <SROrderRecordItem item={RECORD} quote="USDT" />
      <SROrderCoins title="" subTitle="" coins={[held]} quote="USDT" />
    </>
  ));
  // A string given to `getByText` has to match the whole text, so an amount rounded to 123.38
  // would fail here.
  expect(screen.getByText('123.38271', hidden)).toBeTruthy();
  expect(screen.getByText('4,123.38271 SOL', hidden)).toBeTruthy();
});

// The last column is the text for a record without trades. `undefined` means that this type must
// not speak of trades at all.
test.each([
  ['rebalance', /^Sell SOL$/, /nothing to trade/],
  ['allocate_out', /^Returned SOL$/, undefined],
  ['allocate_out_admin', /^Returned SOL$/, undefined],
  ['adjust_investment_out', /^Sell SOL$/, undefined],
  ['adjust_investment_in', /^Sell SOL$/, undefined],
] as const)('a record of the type %s says once what became of the coins', (type, operation, nothing) => {
  const detail = [{ ...SOL, recordId: '1', side: 'sell' as const, amount: '1', averagePrice: '100' }];
  // One page shows two records of the same type, the first with a sale and the second with no
  // details.
  openPage(() => (
    <>
      <SROrderRecordItem item={{ ...RECORD, type, detail }} quote="USDT" />
      <SROrderRecordItem item={{ ...RECORD, type, detail: [], noRecord: true }} quote="USDT" />
    </>
  ));
  expect(screen.getByText(operation, hidden)).toBeTruthy();
  // Where no text is expected, the same pattern is searched for and must be found 0 times. Where
  // one is expected, the count of 1 also catches a text that appears twice.
  expect(screen.queryAllByText(nothing ?? /nothing to trade/, hidden)).toHaveLength(nothing ? 1 : 0);
});
