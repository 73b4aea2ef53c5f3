/*
 * Shows the arithmetic behind a payout: the principal, the interest on it, the strike if the coin
 * was converted, and the sum that came back, with the formula in words below. The figures are
 * derived from the one `order` by the helpers of `dualFigures`, and no state is kept. After a
 * conversion, a second card offers a button that opens the product search for the opposite
 * direction, bounded by the order's own strike.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { amountText, priceWithCoin } from '@/lib/common/figures';
import { dualOrderConvertInfo, dualOrderInvestInfo, earnedOf, isBaseSide, isTrialOrder } from '@/lib/earn/dualFigures';
import { DualCoinType, type WireDualOrder } from '@/lib/earn/wireDual';
import { PButton } from '@/ui/buttons/PButton';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { Text } from '@/ui/text/Text';
import { dualIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { padding: 16, gap: 8, borderRadius: 16, backgroundColor: theme.card },
    title: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
    text: { fontSize: 13, lineHeight: 19, color: theme.accentSub },
    row: { marginTop: 0, paddingVertical: 3 },
    name: { color: theme.accentSub },
  });

/** How the amount that came back is made up, and a link to products that change it back into the invested coin. */
export function RefundExplanation({ order }: { order: WireDualOrder }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // May be falsy, in which case nothing is rendered. The hooks stand above that early return
  // because React needs them to run in the same order at each render.
  const info = dualOrderConvertInfo(order);
  // An investment of the trial fund brings its profit alone: there is nothing to explain.
  if (!info || isTrialOrder(order)) return null;
  const { value, coin } = dualOrderInvestInfo(order);
  const { base, quote, currency, strike } = order;
  const isBase = isBaseSide(order);
  const exact = { exact: true } as const;
  const price = priceWithCoin(strike, currency, exact);
  // Principal and interest are in the invested coin, while the last row uses `info.coin`, which
  // can be another one after a conversion. The translated names double as React keys below, so no
  // two of them may be the same.
  const rows = [
    [$st('dual_principal'), amountText(value, coin, exact)],
    [$st('dual_interest'), amountText(earnedOf(order), coin, exact)],
    ...(info.convert ? [[$st('dual_strike'), price] as const] : []),
    [$st('dual_came_back'), amountText(info.count, info.coin, exact)],
  ] as const;
  const title = $st(isBase ? 'dual_buy_low_of' : 'dual_sell_high_of', { base });
  // Turns the direction round: a converted base-side order with strike 30000 leads to `currency`
  // products with `maxStrike` 30000, so the coin isn't bought back for more than it was sold for.
  // The other side gets `base` products with 30000 as `minStrike`.
  const searchBack = () =>
    navigate(MainRouterName.DualCoinFMSearchPage, {
      groupInfo: {
        title,
        ...{ base, quote, currency },
        dual_type: isBase ? DualCoinType.currency : DualCoinType.base,
      },
      title,
      ...(isBase ? { maxStrike: strike } : { minStrike: strike }),
    });
  return (
    <>
      <View style={styles.card}>
        <Text style={styles.title}>{$st('dual_made_up_title')}</Text>
        {rows.map(([name, sum]) => (
          <LeftRightTextRow key={name} leftText={name} rightText={sum} leftTextStyle={styles.name} style={styles.row} />
        ))}
        <Text style={styles.text}>
          {$st(info.convert ? (isBase ? 'dual_formula_sold' : 'dual_formula_bought') : 'dual_formula_kept')}
        </Text>
      </View>
      {info.convert && (
        <View style={styles.card}>
          <Text style={styles.title}>{$st('dual_convert_tips_new', { coin })}</Text>
          <Text style={styles.text}>
            {$st(isBase ? 'dual_convert_tips_desc_down' : 'dual_convert_tips_desc_up', {
              base,
              currency,
              price,
            })}
          </Text>
          <PButton
            block
            testID={dualIds.search}
            text={$st('dual_convert_tips_search_product', { coin })}
            onPress={searchBack}
          />
        </View>
      )}
    </>
  );
}
