import { memo, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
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
import { isLeveragedToken } from '@/lib/trade/symbolNames';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { TitledPage } from '@/ui/layout/TitledPage';
import { ListNotice } from '@/ui/lists/ListNotice';
import { RowList } from '@/ui/lists/RowList';
import { BalancesPending } from '@/ui/loading/BalancesPending';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { toast } from '@/ui/overlays/toast';
import { HIDDEN_AMOUNT } from '@/ui/text/hiddenAmount';
import { Text } from '@/ui/text/Text';
import { ASSET_ROW_HEIGHT, AssetRow } from '../parts/AssetRow';
import { ICON_SIZE } from '../parts/CircleIcon';
import { HeaderEye } from '../parts/HeaderEye';
import { freeCoins, marketOf, worthOf } from '../summary/freeCoins';
import { useMoney } from '../summary/useMoney';
import { assetsIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    top: { height: 8 },
    foot: { paddingBottom: 24 },
    // All rows together look like one card.
    row: { marginHorizontal: 14, paddingHorizontal: 14, backgroundColor: theme.card },
    first: { borderTopLeftRadius: 16, borderTopRightRadius: 16 },
    last: { borderBottomLeftRadius: 16, borderBottomRightRadius: 16 },
    change: { width: 64, fontSize: 13, textAlign: 'right' },
  });

interface RowProps {
  coin: BalanceRow;
  isFirst: boolean;
  isLast: boolean;
}

const CoinBalanceRow = memo(function CoinBalanceRow({ coin, isFirst, isLast }: RowProps) {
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
    <View style={[styles.row, isFirst && styles.first, isLast && styles.last]}>
      <AssetRow
        testID={assetsIds.freeCoin(currency)}
        icon={<IconCoinMarket target={currency} isLeverage={isLeveragedToken(currency)} size={ICON_SIZE} />}
        name={currencyAlias}
        text={fullName}
        figure={money(worthOf(coin) ?? '')}
        subFigure={isShown ? amountText(balance, currency, { unit: false }) : HIDDEN_AMOUNT}
        end={<Text style={[styles.change, { color }]}>{change}</Text>}
        onPress={open}
      />
    </View>
  );
});

/** List of the coins outside bots, each with its price change of the last day. */
export default function FreeBalanceListPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const rows = useAssetsOutsideBots();
  const coins = useMemo(() => rows && freeCoins(rows), [rows]);
  return (
    <TitledPage title={$st('coin_account_assets')} rightComponent={<HeaderEye />}>
      {coins ? (
        <RowList
          rows={coins}
          rowHeight={ASSET_ROW_HEIGHT}
          header={<View style={styles.top} />}
          keyExtractor={({ currency }) => currency}
          renderRow={(coin) => (
            <CoinBalanceRow coin={coin} isFirst={coin === coins[0]} isLast={coin === coins.at(-1)} />
          )}
          footer={<View style={styles.foot}>{coins.length === 0 && <ListNotice text={$st('assets_none')} />}</View>}
        />
      ) : (
        <BalancesPending height={320} />
      )}
    </TitledPage>
  );
}
