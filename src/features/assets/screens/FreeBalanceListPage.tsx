import { ScrollView, StyleSheet, View } from 'react-native';
import { useAssetsOutsideBots } from '@/core/balances/balanceHooks';
import { useShowsBalances } from '@/core/balances/balanceSettings';
import { useStr } from '@/core/i18n/useTranslators';
import { useExchangeSymbolData } from '@/core/market/symbolHooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { BalanceRow } from '@/lib/balances/balanceRecords';
import { amountText, percentText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { TitledPage } from '@/ui/layout/TitledPage';
import { ListNotice } from '@/ui/lists/ListNotice';
import { BalancesPending } from '@/ui/loading/BalancesPending';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { toast } from '@/ui/overlays/toast';
import { HIDDEN_AMOUNT } from '@/ui/text/hiddenAmount';
import { Text } from '@/ui/text/Text';
import { AssetRow } from '../parts/AssetRow';
import { ICON_SIZE } from '../parts/CircleIcon';
import { HeaderEye } from '../parts/HeaderEye';
import { freeCoins, marketOf, worthOf } from '../summary/freeCoins';
import { useMoney } from '../summary/useMoney';
import { assetsIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    content: { paddingTop: 8, paddingBottom: 24 },
    card: { marginHorizontal: 14, paddingHorizontal: 14, borderRadius: 16, backgroundColor: theme.card },
    change: { width: 64, fontSize: 13, textAlign: 'right' },
  });

function CoinBalanceRow({ coin }: { coin: BalanceRow }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const money = useMoney();
  const isShown = useShowsBalances();
  const markets = useExchangeSymbolData();
  const { currency, currencyAlias, fullName, balance, usdChangePercent } = coin;
  const change = percentText(SafeDecimal.known(usdChangePercent)?.mul(100), { sign: true });
  const color = useGainColor()(change);
  const open = () => {
    const symbol = markets && marketOf(currency, markets);
    if (symbol) navigate(MainRouterName.CoinMarket, { symbol });
    else toast($st('assets_no_market'));
  };
  return (
    <AssetRow
      testID={assetsIds.freeCoin(currency)}
      icon={<IconCoinMarket target={currency} size={ICON_SIZE} />}
      name={currencyAlias}
      text={fullName}
      figure={money(worthOf(coin) ?? '')}
      subFigure={isShown ? amountText(balance, currency, { unit: false }) : HIDDEN_AMOUNT}
      end={<Text style={[styles.change, { color }]}>{change}</Text>}
      onPress={open}
    />
  );
}

/** The coins outside bots, each with what it has done today. */
export default function FreeBalanceListPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const rows = useAssetsOutsideBots();
  const coins = rows && freeCoins(rows);
  return (
    <TitledPage title={$st('coin_account_assets')} rightComponent={<HeaderEye />}>
      {coins ? (
        <ScrollView contentContainerStyle={styles.content}>
          <View style={styles.card}>
            {coins.map((coin) => (
              <CoinBalanceRow key={coin.currency} coin={coin} />
            ))}
          </View>
          {coins.length === 0 && <ListNotice text={$st('assets_none')} />}
        </ScrollView>
      ) : (
        <BalancesPending height={320} />
      )}
    </TitledPage>
  );
}
