/*
 * Adds up the user's staked coins and rewards over the groups and shows them as three dollar
 * amounts. Groups in which the user has something determine which tickers are requested, and the
 * latest prices from those tickers turn coin amounts into money. The subscription lives in this
 * component, which is why a price change doesn't reach its parent.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useTickerBatch } from '@/core/market/tickerHooks';
import { usePageFocused } from '@/core/PageFocusManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { coinAmountsToUsdt } from '@/lib/earn/dollarSums';
import type { StakingProductGroup } from '@/lib/earn/stakingFigures';
import { Card } from '@/ui/layout/Card';
import { dollarAmount } from '@/ui/numbers/dollarAmount';
import { Text } from '@/ui/text/Text';
import { Figure } from '../parts/Figure';
import { stakingIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    label: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    total: { fontSize: 26, lineHeight: 34, fontWeight: '700', color: theme.accent },
    row: { flexDirection: 'row', gap: 16 },
  });

/**
 * Used both in the requested pairs and in the lookup key, which have to agree for a price to be
 * found.
 */
const QUOTE = 'USD';
/**
 * The constant tuple also serves as the type of worth's argument, so a sum that the filter doesn't
 * look at can't be shown.
 */
const TOTALS = ['amount', 'profit24h', 'profit'] as const;

/**
 * Worth of all that the user has staked, and of its rewards. New prices draw only this card again, not the coins below.
 */
export function FixedProductHeaderCard({ groups }: { groups: readonly StakingProductGroup[] }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // One sum other than zero is enough: a group with amount 0 and profit 0.25 stays, since its
  // rewards still count. Groups with three zeros are dropped, and no price is requested for them.
  const own = groups.filter((group) => TOTALS.some((field) => !new SafeDecimal(group[field]).isZero()));
  const pairs = own.map(({ type }) => ({ base: type, quote: QUOTE }));
  const tickers = useTickerBatch(usePageFocused(), pairs);
  // For SOL the price is looked up under "SOL/USD". Until the tickers are there the lookup gives
  // undefined, and an absent total is passed on to dollarAmount as undefined.
  const worth = (field: (typeof TOTALS)[number]) => {
    const amounts = own.map((group) => ({ coin: group.type, amounts: group[field] }));
    return dollarAmount(coinAmountsToUsdt(amounts, (coin) => tickers?.get(`${coin}/${QUOTE}`)?.latest)?.toString());
  };
  return (
    <Card>
      <View>
        <Text style={styles.label}>{$st('fsa_balance_assets')}</Text>
        <Text testID={stakingIds.total} style={styles.total}>
          {worth('amount')}
        </Text>
      </View>
      <View style={styles.row}>
        <Figure name={$st('fsa_24h_profit')} value={worth('profit24h')} />
        <Figure name={$st('fsa_accumulated_profit')} value={worth('profit')} />
      </View>
    </Card>
  );
}
