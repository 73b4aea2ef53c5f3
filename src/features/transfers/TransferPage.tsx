import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { findCoin } from '@/core/wallet/chains';
import { useDWCoins } from '@/core/wallet/dwCoins';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { CoinNotOffered, CoinRow } from '@/ui/coins/CoinRow';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { Icon } from '@/ui/icons/Icon';
import { FormPage } from '@/ui/layout/FormPage';
import { Loaded } from '@/ui/loading/Loaded';
import { Text } from '@/ui/text/Text';
import { BalanceType } from './routes';
import { transferIds } from './testIds';
import { DEFAULT_COIN, transferableCoins } from './transferableCoins';

const BUTTON = 32;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { gap: 16 },
    accounts: { minHeight: 85, flexDirection: 'row', alignItems: 'center' },
    account: {
      flex: 1,
      alignSelf: 'stretch',
      justifyContent: 'center',
      gap: 4,
      paddingHorizontal: 20,
      borderRadius: 12,
      backgroundColor: theme.c_F8F9FB_1B1C1F,
    },
    label: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    name: { fontSize: 15, lineHeight: 21, fontWeight: '500', color: theme.accent },
    turn: {
      zIndex: 1,
      width: BUTTON,
      height: BUTTON,
      marginHorizontal: -BUTTON / 2 + 4,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: BUTTON / 2,
      boxShadow: '0 2px 6px #00000026',
      backgroundColor: theme.isLight ? '#FFFFFF' : '#34384A',
    },
  });

const NAMES = {
  [BalanceType.SPOT]: 'transfer_spot_account',
  [BalanceType.FUTURES]: 'transfer_future_account',
  [BalanceType.FUND]: 'transfer_fund_account',
} as const;

function Account({ label, type = BalanceType.FUND }: { label: string; type?: BalanceType }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <View style={styles.account}>
      <Text style={styles.label}>{label}</Text>
      <Text style={styles.name}>{$st(NAMES[type])}</Text>
    </View>
  );
}

/** A coin that moves between two balances, and which ones these are. */
function Choice({ coins }: { coins: readonly DWCoinInfo[] }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const { fromAccount, toAccount, transferCoin = DEFAULT_COIN } = useRouteParams<'TransferPage'>();
  const [[from, to], setAccounts] = useState([fromAccount, toAccount]);
  const [wanted, setWanted] = useState(transferCoin);
  const names = transferableCoins(from, to);
  const name = names.includes(wanted) ? wanted : DEFAULT_COIN;
  const choice = {
    coins: names.flatMap((each) => findCoin(coins, each) ?? []),
    onChoose: ({ coinName }: DWCoinInfo) => setWanted(coinName),
  };
  const coin = findCoin(coins, name);
  return (
    <>
      <View style={styles.accounts}>
        <Account label={$st('transfer_account_from')} type={from} />
        <TouchableOpacity
          testID={transferIds.turn}
          accessibilityLabel={$st('transfer_turn')}
          hitSlop={8}
          style={styles.turn}
          onPress={() => setAccounts([to, from])}
        >
          <Icon name="swap" size={16} color={theme.accent} />
        </TouchableOpacity>
        <Account label={$st('transfer_account_to')} type={to} />
      </View>
      {coin ? <CoinRow coin={coin} {...choice} /> : <CoinNotOffered name={name} {...choice} />}
    </>
  );
}

/** Chooses a transfer between the user's own balances. It moves nothing. */
export default function TransferPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const coins = useDWCoins();
  return (
    <FormPage bodyStyle={styles.body} header={<NavigationHeader title={$st('transfer_title')} />}>
      <Loaded of={coins}>{(list) => <Choice coins={list} />}</Loaded>
    </FormPage>
  );
}
