import { screen } from '@testing-library/react-native';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { RebalanceRecord } from '@/lib/trade/api/rebalanceOperations';
import { SRRecordType } from '@/lib/trade/wireBotSettings';
import { hidden } from '@/ui/overlays/testing';
import { openPage } from '@/ui/testing';
import { SROrderCoins } from './holdings/SROrderCoins';
import { SROrderRecordItem } from './records/SROrderRecordItem';

const SOL = { base: 'SOL', baseDisplay: 'SOL' };

test('large amounts of coins are told to the last digit: they are what people own', () => {
  const record: RebalanceRecord = {
    recordId: '1',
    timestamp: 0,
    status: 'done',
    type: SRRecordType.rebalance,
    adjustInvestmentAmount: undefined,
    adjustInvestmentNominalAmount: undefined,
    noRecord: false,
    detail: [{ ...SOL, recordId: '1', side: 'buy', amount: '123.38271', averagePrice: '100' }],
  };
  const held = { ...SOL, isLeverage: false, amount: 4123.38271, value: new SafeDecimal(412338.271), color: 'red' };
  openPage(() => (
    <>
      <SROrderRecordItem item={record} quote="USDT" />
      <SROrderCoins title="" subTitle="" coins={[held]} quote="USDT" />
    </>
  ));
  expect(screen.getByText('123.38271', hidden)).toBeTruthy();
  expect(screen.getByText('4,123.38271 SOL', hidden)).toBeTruthy();
});
