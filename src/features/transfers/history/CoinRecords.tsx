/*
 * Shows the user's coin deposits or withdrawals as a list of cards. Each direction has its own
 * component, because deposits also watch for wallet switches and remember that the user has
 * deposited, while withdrawals offer actions for their address. Both hand their live records and
 * the coin lookup to one shared list, which gives every card the reload of those records to call
 * after a try to cancel.
 */
import { type ReactNode, useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { useAppSelector } from '@/core/store/AppState';
import type { LiveData } from '@/core/useLive';
import { useCoinMoves } from '@/core/wallet/coinMoves';
import { useCoinOf } from '@/core/wallet/dwCoins';
import { rememberDeposit } from '@/core/wallet/hadDeposit';
import { useWalletSwitches } from '@/core/wallet/walletSwitch';
import { useAddressActions } from '@/features/address-book';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import type { DWRecord } from '@/lib/trade/walletRecords';
import { RefreshFlatList } from '@/ui/lists/RefreshFlatList';
import { useLiveList } from '@/ui/lists/useLiveList';
import { useWalletSwitchSheet } from '../parts/useWalletSwitchSheet';
import { RecordCard } from './RecordCard';
import type { RecordsProps } from './recordKinds';

/**
 * Stands in while no data is there. One shared array keeps the same identity between renders,
 * which a literal in the default would not.
 */
const NOTHING: readonly DWRecord[] = [];

const styles = StyleSheet.create({ list: { gap: 12, padding: 16 } });

const keyOf = ({ id }: DWRecord) => id;

interface ListProps {
  moves: LiveData<readonly DWRecord[]>;
  coinOf: (currency: string) => DWCoinInfo | undefined;
  Header?: () => ReactNode;
  /**
   * Left out for deposits, so their cards show no button beside the address.
   */
  onAddress?: (record: DWRecord, coin: DWCoinInfo) => void;
}

function RecordList({ moves, coinOf, Header, onAddress }: ListProps) {
  return (
    <RefreshFlatList
      {...useLiveList(moves)}
      keyExtractor={keyOf}
      contentContainerStyle={styles.list}
      ListHeaderComponent={Header}
      renderItem={({ item }) => (
        <RecordCard record={item} coin={coinOf(item.currency)} onAddress={onAddress} onCancelTried={moves.reload} />
      )}
    />
  );
}

function Deposits({ Header }: Pick<RecordsProps, 'Header'>) {
  const moves = useCoinMoves('deposit');
  const coinOf = useCoinOf();
  const { data = NOTHING } = moves;
  useWalletSwitches(data, coinOf, useWalletSwitchSheet());
  const userId = useAppSelector(({ accountInfo }) => accountInfo.userId);
  const hasDeposits = data.length > 0;
  // Depends on whether there are deposits, not on the records, so a reload that brings more of
  // them doesn't run it again. It waits until the user is known as well.
  useEffect(() => {
    if (hasDeposits && userId) rememberDeposit(userId);
  }, [hasDeposits, userId]);
  return <RecordList moves={moves} coinOf={coinOf} Header={Header} />;
}

function Withdrawals() {
  const openActions = useAddressActions();
  return (
    <RecordList
      moves={useCoinMoves('withdraw')}
      coinOf={useCoinOf()}
      onAddress={({ address = '', tag }, { coinName, protocol }) =>
        openActions({ coin: coinName, chain: protocol, address, memo: tag })
      }
    />
  );
}

/** List of the user's deposits or withdrawals of coins, with every step as it happens. */
const CoinRecords = ({ type, Header }: RecordsProps) =>
  type === 'deposit' ? <Deposits Header={Header} /> : <Withdrawals />;
export default CoinRecords;
