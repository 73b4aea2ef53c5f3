import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAccountData } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { useDeviceFPInfo } from '@/core/native/deviceInfo';
import { useRouteParams } from '@/core/navigation/hooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName, type RouteParams } from '@/core/navigation/routes';
import { AppReportEventName } from '@/core/reports/eventNames';
import { ReportManager } from '@/core/reports/ReportManager';
import { findCoin } from '@/core/wallet/chains';
import { useDWCoins } from '@/core/wallet/dwCoins';
import type { Destination } from '@/core/wallet/savedAddresses';
import { VerifiedOnly } from '@/features/identity';
import { useWithdrawRestriction } from '@/features/withdrawals';
import { AccountType } from '@/lib/account/accountVocabulary';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import { PButton } from '@/ui/buttons/PButton';
import { CoinNotOffered, CoinRow } from '@/ui/coins/CoinRow';
import { NavigationHeader, NavigationRight } from '@/ui/headers/NavigationHeader';
import { FormPage } from '@/ui/layout/FormPage';
import { Loaded } from '@/ui/loading/Loaded';
import { LoadingView } from '@/ui/loading/LoadingView';
import { Text } from '@/ui/text/Text';
import { transferIds } from '../testIds';
import { openWithdrawals } from './openWithdrawals';
import { useFirstCoin } from './useFirstCoin';
import { WithdrawForm } from './WithdrawForm';

const styles = StyleSheet.create({
  body: { gap: 20 },
  notice: { alignItems: 'center', gap: 16, paddingVertical: 24 },
  text: { fontSize: 14, lineHeight: 20, textAlign: 'center' },
});

/** Whether the user has to add an email address first: Chinese phone numbers get no codes abroad. */
function useMustAddEmail(): boolean {
  const [email, phone] = useAccountData();
  return phone.startsWith('+86') && !email;
}

function Notice({ text, action, onPress }: { text: string; action: string; onPress: () => void }) {
  return (
    <View style={styles.notice}>
      <Text style={styles.text}>{text}</Text>
      <PButton type="primary" text={action} testID={transferIds.noticeAction} onPress={onPress} />
    </View>
  );
}

interface ChosenCoin {
  name: string;
  /** Absent for the coin's usual chain. */
  chain?: string;
  /** Address with which the page was opened, if there was one. */
  first?: Destination;
}

/** The coin with which the page was opened; undefined if there was none. */
function askedCoin({ currentCoin, assetAddress: first }: NonNullable<RouteParams['withdraw']>): ChosenCoin | undefined {
  if (first) return { name: first.coin, chain: first.chain || undefined, first };
  return currentCoin ? { name: currentCoin } : undefined;
}

/**
 * The coin to withdraw. `openings` counts how often a link or message has led the user to another coin or to an
 * address, for which the form begins anew. A message about the current coin leaves the form as it is.
 */
function useChosenCoin() {
  const params = useRouteParams<'withdraw'>();
  const [chosen, choose] = useState(() => askedCoin(params));
  const [last, setLast] = useState({ params, openings: 0 });
  if (last.params !== params) {
    const asked = askedCoin(params);
    const isNew = asked && (asked.first || asked.name.toUpperCase() !== chosen?.name.toUpperCase());
    setLast({ params, openings: last.openings + (isNew ? 1 : 0) });
    if (isNew) choose(asked);
  }
  return { chosen, choose, openings: last.openings };
}

interface CoinToSendProps {
  coins: readonly DWCoinInfo[];
  chosen: ChosenCoin | undefined;
  onChoose: (coin: ChosenCoin) => void;
}

/** The chosen coin with its form. Each coin has a form of its own: no address or amount of another stays in it. */
function CoinToSend({ coins, chosen, onChoose }: CoinToSendProps) {
  const firstCoin = useFirstCoin(coins);
  // The first coin is chosen once: while the user types, another one can become worth more.
  useEffect(() => {
    if (!chosen && firstCoin) onChoose({ name: firstCoin });
  }, [chosen, firstCoin, onChoose]);
  const mayWithdraw = useWithdrawRestriction();
  if (!chosen) return <LoadingView />;
  const { name, chain, first } = chosen;
  // Read from the list again, for the coin's current fees and limits.
  const coin = findCoin(coins, name, chain);
  const choose = ({ coinName }: DWCoinInfo) => {
    if (coinName !== coin?.coinName) onChoose({ name: coinName });
  };
  if (!coin) return <CoinNotOffered name={name} coins={coins} onChoose={choose} />;
  return (
    <>
      <CoinRow coin={coin} coins={coins} onChoose={choose} />
      <WithdrawForm
        key={coin.coinName}
        coin={coin}
        coins={coins}
        first={first}
        mayWithdraw={mayWithdraw}
        onChain={({ coinName, protocol }) => onChoose({ name: coinName, chain: protocol, first })}
      />
    </>
  );
}

/** Page for withdrawing crypto. */
export default function WithdrawPage() {
  const $st = useStr();
  const coins = useDWCoins();
  const mustAddEmail = useMustAddEmail();
  const { chosen, choose, openings } = useChosenCoin();
  useDeviceFPInfo(MainRouterName.withdraw);
  useEffect(() => {
    void ReportManager.report(AppReportEventName.withdraw_coin_enter, { app_enter_from: '1' });
  }, []);
  const addEmail = () => navigate(MainRouterName.AccountBind, { bindType: AccountType.email });
  const history = (
    <NavigationRight
      icon="clock"
      accessibilityLabel={$st('withdraw_history')}
      testID={transferIds.history}
      onPress={openWithdrawals}
    />
  );
  return (
    <FormPage
      bodyStyle={styles.body}
      visit={openings}
      header={<NavigationHeader title={$st('withdraw_title')} rightComponent={history} />}
    >
      <VerifiedOnly from="withdraw">
        {mustAddEmail ? (
          <Notice text={$st('dw_error_not_bind_email')} action={$st('dw_bind_email')} onPress={addEmail} />
        ) : (
          <Loaded of={coins}>
            {(list) => (
              <CoinToSend
                key={openings}
                coins={list.filter(({ supportWithdraw }) => supportWithdraw)}
                chosen={chosen}
                onChoose={choose}
              />
            )}
          </Loaded>
        )}
      </VerifiedOnly>
    </FormPage>
  );
}
