/*
 * Lets a verified user pick a coin and a chain, and shows the deposit details for that pair. The
 * list is loaded, cut down to coins that support deposits and passed to ChosenCoin, which
 * remembers the wish by name and looks up the matching entry on each render.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { findCoin } from '@/core/wallet/chains';
import { useDWCoins } from '@/core/wallet/dwCoins';
import { VerifiedOnly } from '@/features/identity';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import { ChainButtons } from '@/ui/coins/ChainButtons';
import { CoinNotOffered, CoinRow } from '@/ui/coins/CoinRow';
import { NavigationHeader, NavigationRight } from '@/ui/headers/NavigationHeader';
import { FormPage } from '@/ui/layout/FormPage';
import { Loaded } from '@/ui/loading/Loaded';
import { TransactionRouterName } from '../routes';
import { depositIds } from '../testIds';
import { CoinOnChain } from './CoinOnChain';

/**
 * Used when the route names no coin.
 */
const DEFAULT_COIN = 'USDT';

const styles = StyleSheet.create({ body: { gap: 20 } });

const openDeposits = () =>
  navigate(MainRouterName.dwHistory, { subScreenActivity: TransactionRouterName.depositCryptoRecord });

function ChosenCoin({ coins }: { coins: readonly DWCoinInfo[] }) {
  const { currentCoin = DEFAULT_COIN } = useRouteParams<'Deposit'>();
  // The route's coin is just the starting value: later choices live here, and a changed parameter
  // doesn't replace them.
  const [wanted, setWanted] = useState<{ name: string; chain?: string }>({ name: currentCoin });
  const coin = findCoin(coins, wanted.name, wanted.chain);
  const choose = ({ coinName }: DWCoinInfo) => {
    // Choosing the same coin again keeps its chain. Another coin is stored without one, which
    // leaves the chain to findCoin. If no coin was found, any choice counts as new.
    if (coinName !== coin?.coinName) setWanted({ name: coinName });
  };
  // The wanted coin may be missing from the list, for example if it doesn't support deposits. The
  // user can still choose another.
  if (!coin) return <CoinNotOffered name={wanted.name} coins={coins} onChoose={choose} />;
  return (
    <>
      <CoinRow coin={coin} coins={coins} onChoose={choose} />
      <ChainButtons
        coin={coin}
        coins={coins}
        onChoose={({ coinName, protocol }) => setWanted({ name: coinName, chain: protocol })}
      />
      <CoinOnChain key={coin.currency} coin={coin} />
    </>
  );
}

/** Page for depositing crypto: the user's address for a coin, on the chain on which they send it. */
export default function DepositPage() {
  const $st = useStr();
  const coins = useDWCoins();
  const history = (
    <NavigationRight
      icon="clock"
      accessibilityLabel={$st('deposit_history')}
      testID={depositIds.history}
      onPress={openDeposits}
    />
  );
  return (
    <FormPage
      bodyStyle={styles.body}
      header={<NavigationHeader title={$st('balance_crypto_deposit')} rightComponent={history} />}
    >
      <VerifiedOnly from="deposit">
        <Loaded of={coins}>
          {(list) => <ChosenCoin coins={list.filter(({ supportDeposit }) => supportDeposit)} />}
        </Loaded>
      </VerifiedOnly>
    </FormPage>
  );
}
