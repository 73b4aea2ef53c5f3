/*
 * Lists what a withdrawal costs and its least amount, with one row for each coin and chain. The
 * page takes the coins of the wallet, drops those that can't be withdrawn, sorts the rest and
 * hands them to a list with rows of fixed height. The heading and the rows are laid out separately
 * but share their styles and column widths, which keeps the figures under their labels.
 */
import { memo, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { getCurrencyDisplayName } from '@/core/wallet/chains';
import { useDWCoins } from '@/core/wallet/dwCoins';
import { amountText } from '@/lib/common/figures';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { HairLineDivider } from '@/ui/layout/HairLineDivider';
import { usePageWidth } from '@/ui/layout/pageWidth';
import { TitledPage } from '@/ui/layout/TitledPage';
import { RowList } from '@/ui/lists/RowList';
import { Loaded } from '@/ui/loading/Loaded';
import { ownSize } from '@/ui/text/ownSize';
import { Text } from '@/ui/text/Text';
import { supportIds } from '../testIds';

/**
 * Full height of a row, including its divider. The row style takes 59 of the 60 points and leaves
 * one for the line below. The list is told 60, so a change of the row's content must keep this
 * sum.
 */
const ROW = 60;

/**
 * Width of a page, in points, for which the columns are made. On narrower pages, the figures leave more room to the
 * names of chains.
 */
const USUAL_WIDTH = 390;

/**
 * Both the heading and each row call this, so their columns change together. A page of 375 points
 * gets 78 and 62, one of exactly 390 gets 100 and 100. The narrow form thus gives 60 points to the
 * names.
 */
function useColumns() {
  const isNarrow = usePageWidth() < USUAL_WIDTH;
  return { least: { width: isNarrow ? 78 : 100 }, fee: { width: isNarrow ? 62 : 100 } };
}

/**
 * `head` and `row` need the same gap and horizontal padding, or the labels would no longer stand
 * above the figures. In the heading, `label` comes last in the style arrays so that its smaller
 * size and paler colour win over those of `figure`.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    head: { flexDirection: 'row', gap: 12, paddingHorizontal: 18, paddingVertical: 6 },
    label: { fontSize: 12, lineHeight: 16, color: theme.accentSub },
    row: { height: ROW - 1, flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 18, ...ownSize },
    coin: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8 },
    name: { flexShrink: 1, fontSize: 14, lineHeight: 18, fontWeight: '700', color: theme.accent },
    figure: { fontSize: 14, textAlign: 'right', color: theme.accent },
    line: { marginHorizontal: 18 },
  });

/** Allows a line break before the chain, which stands in brackets behind the coin. */
const inLines = (name: string): string => name.replace('(', '\u200B(');

/**
 * Key for sorting. The coin comes first, so its chains stand next to each other, and the currency
 * decides between them.
 */
const nameOf = ({ coinName, currency }: DWCoinInfo) => `${coinName}/${currency}`;

/** Row with the fee of a coin on one chain. */
const WithdrawFeeItem = memo(function WithdrawFeeItem({ coin }: { coin: DWCoinInfo }) {
  const $st = useStr();
  const styles = useStyle(createStyles);
  const columns = useColumns();
  return (
    <View testID={supportIds.coinFee(coin.currency)}>
      <View style={styles.row}>
        <View style={styles.coin}>
          <IconCoinMarket target={coin.coinName} size={24} />
          <Text numberOfLines={2} style={styles.name}>
            {inLines(getCurrencyDisplayName(coin, $st))}
          </Text>
        </View>
        <Text style={[styles.figure, columns.least]}>{amountText(coin.limits.withdraw.min)}</Text>
        <Text style={[styles.figure, columns.fee]}>{amountText(coin.fee)}</Text>
      </View>
      <HairLineDivider style={styles.line} />
    </View>
  );
});

/** Page with the fee and the least amount of withdrawals, for each coin. */
export default function WithdrawFeePage() {
  const $st = useStr();
  const styles = useStyle(createStyles);
  const columns = useColumns();
  const coins = useDWCoins();
  // `filter` makes a new array, so the sorting in place leaves the shared `coins.data` untouched.
  // The result is kept until that data changes, which spares sorting again at each render.
  const data = useMemo(
    () =>
      coins.data?.filter(({ supportWithdraw }) => supportWithdraw).sort((a, b) => nameOf(a).localeCompare(nameOf(b))),
    [coins.data],
  );
  // The prepared rows replace `data`, while the rest of `coins` reaches `Loaded` as it is. Until
  // the coins are known `data` stays undefined, which differs from an empty list.
  return (
    <TitledPage title={$st('account_withdraw_fee')}>
      <Loaded of={{ ...coins, data }} empty={$st('no_data')}>
        {(known) => (
          <>
            <View style={styles.head}>
              <Text style={[styles.coin, styles.label]}>{$st('withdraw_fee_coin')}</Text>
              <Text style={[styles.figure, columns.least, styles.label]}>{$st('min_withdraw_count')}</Text>
              <Text style={[styles.figure, columns.fee, styles.label]}>{$st('trading_fee')}</Text>
            </View>
            <RowList rows={known} rowHeight={ROW} renderRow={(coin) => <WithdrawFeeItem coin={coin} />} />
          </>
        )}
      </Loaded>
    </TitledPage>
  );
}
