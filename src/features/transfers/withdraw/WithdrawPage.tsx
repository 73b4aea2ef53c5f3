import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAccountData } from '@/core/account/useAccount';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { useDeviceFPInfo } from '@/core/native/deviceInfo';
import { useRouteParams } from '@/core/navigation/hooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { AppReportEventName } from '@/core/reports/eventNames';
import { ReportManager } from '@/core/reports/ReportManager';
import { findCoin } from '@/core/wallet/chains';
import { useDWCoins } from '@/core/wallet/dwCoins';
import { VerifiedOnly } from '@/features/identity';
import { AccountType } from '@/lib/account/accountVocabulary';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import { PButton } from '@/ui/buttons/PButton';
import { CoinNotOffered, CoinRow } from '@/ui/coins/CoinRow';
import { NavigationHeader, NavigationRight } from '@/ui/headers/NavigationHeader';
import { FormPage } from '@/ui/layout/FormPage';
import { Loaded } from '@/ui/loading/Loaded';
import { Text } from '@/ui/text/Text';
import { transferIds } from '../testIds';
import { openWithdrawals } from './openWithdrawals';
import { tellRestriction, useWithdrawRestriction } from './restriction';
import { WithdrawForm } from './WithdrawForm';

const DEFAULT_COIN = 'USDT';

const styles = StyleSheet.create({
  body: { gap: 20 },
  notice: { alignItems: 'center', gap: 16, paddingVertical: 24 },
  text: { fontSize: 14, lineHeight: 20, textAlign: 'center' },
});

/** Chinese phone numbers get no codes abroad. */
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

/** Says once for each visit that withdrawals are stopped; the form says it again. */
function useRestrictionNotice() {
  const restriction = useWithdrawRestriction();
  const $st = useStr();
  const dates = useDateFormatter();
  const isTold = useRef(false);
  useEffect(() => {
    if (!restriction || isTold.current) return;
    isTold.current = true;
    tellRestriction(restriction, $st, dates).subscribe();
  }, [restriction, $st, dates]);
  return restriction;
}

/** The chosen coin with its form. Each coin has a form of its own: no address or amount of another stays in it. */
function CoinToSend({ coins }: { coins: readonly DWCoinInfo[] }) {
  const { currentCoin, assetAddress } = useRouteParams<'withdraw'>();
  const wanted = assetAddress?.coin ?? currentCoin ?? DEFAULT_COIN;
  const [{ coin, first }, setChosen] = useState(() => ({
    coin: findCoin(coins, wanted, assetAddress?.chain || undefined),
    first: assetAddress,
  }));
  const restriction = useRestrictionNotice();
  const choose = (chosen: DWCoinInfo) => {
    if (chosen.coinName !== coin?.coinName) setChosen({ coin: chosen, first: undefined });
  };
  if (!coin) return <CoinNotOffered name={wanted} coins={coins} onChoose={choose} />;
  // Fees and limits of now, not of when it was chosen.
  const current = coins.find(({ currency }) => currency === coin.currency) ?? coin;
  return (
    <>
      <CoinRow coin={current} coins={coins} onChoose={choose} />
      <WithdrawForm
        key={coin.coinName}
        coin={current}
        coins={coins}
        first={first}
        restriction={restriction}
        onChain={(chosen) => setChosen({ coin: chosen, first })}
      />
    </>
  );
}

/** Counts the times that the page was opened: from those above it people come back with another address. */
function useOpenings(): number {
  const params = useRouteParams<'withdraw'>();
  const [last, setLast] = useState({ params, count: 0 });
  if (last.params !== params) setLast({ params, count: last.count + 1 });
  return last.count;
}

/** Crypto that goes out. */
export default function WithdrawPage() {
  const $st = useStr();
  const coins = useDWCoins();
  const mustAddEmail = useMustAddEmail();
  const openings = useOpenings();
  useDeviceFPInfo(MainRouterName.withdraw);
  useEffect(() => {
    void ReportManager.report(AppReportEventName.withdraw_coin_enter, { app_enter_from: '1' });
  }, []);
  const addEmail = () => navigate(MainRouterName.AccountBind, { bindType: AccountType.email });
  const history = (
    <NavigationRight
      icon="clock"
      accessibilityLabel={$st('withdraw_success_btn')}
      testID={transferIds.history}
      onPress={openWithdrawals}
    />
  );
  return (
    <FormPage
      bodyStyle={styles.body}
      header={<NavigationHeader title={$st('withdraw_title')} rightComponent={history} />}
    >
      <VerifiedOnly from="withdraw">
        {mustAddEmail ? (
          <Notice text={$st('dw_error_not_bind_email')} action={$st('dw_bind_email')} onPress={addEmail} />
        ) : (
          <Loaded of={coins}>{(list) => <CoinToSend key={openings} coins={list} />}</Loaded>
        )}
      </VerifiedOnly>
    </FormPage>
  );
}
