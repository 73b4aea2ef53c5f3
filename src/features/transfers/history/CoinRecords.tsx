import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { useAppSelector } from '@/core/store/AppState';
import { useCoinMoves } from '@/core/wallet/coinMoves';
import { useCoinOf } from '@/core/wallet/dwCoins';
import { rememberDeposit } from '@/core/wallet/hadDeposit';
import { useWalletSwitches } from '@/core/wallet/walletSwitch';
import type { DWRecord } from '@/lib/trade/walletRecords';
import { RefreshFlatList } from '@/ui/lists/RefreshFlatList';
import { useLiveList } from '@/ui/lists/useLiveList';
import { useWalletSwitchSheet } from '../parts/useWalletSwitchSheet';
import { MissingDeposit } from './MissingDeposit';
import { RecordCard } from './RecordCard';
import type { RecordsProps } from './recordKinds';

const styles = StyleSheet.create({ list: { gap: 12, padding: 16 } });

const NOTHING: readonly DWRecord[] = [];

const keyOf = ({ id }: DWRecord) => id;

/** Coins that came in, or went out, with every step as it happens. */
export default function CoinRecords({ type }: RecordsProps) {
  const isDeposit = type === 'deposit';
  const records = useLiveList(useCoinMoves(type));
  const coinOf = useCoinOf();
  useWalletSwitches(isDeposit ? records.data : NOTHING, coinOf, useWalletSwitchSheet());
  const userId = useAppSelector(({ accountInfo }) => accountInfo.userId);
  const hasDeposits = isDeposit && records.data.length > 0;
  useEffect(() => {
    if (hasDeposits && userId) rememberDeposit(userId);
  }, [hasDeposits, userId]);
  return (
    <RefreshFlatList
      {...records}
      keyExtractor={keyOf}
      contentContainerStyle={styles.list}
      ListHeaderComponent={isDeposit ? MissingDeposit : undefined}
      renderItem={({ item }) => <RecordCard record={item} coin={coinOf(item.currency)} />}
    />
  );
}
