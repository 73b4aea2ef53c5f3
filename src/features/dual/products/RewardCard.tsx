/*
 * Illustrates a product with a fixed sum: a title naming the amount, a sentence with the strike
 * and the time left, and a chart for that same amount. Everything is derived from the product, and
 * nothing the user has typed enters it.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { amountText, priceWithCoin } from '@/lib/common/figures';
import { type DualProduct, investCoin, isBaseSide } from '@/lib/earn/dualFigures';
import { Text } from '@/ui/text/Text';
import { DualPriceChart } from '../chart/DualPriceChart';
import { useTimeLeft } from '../parts/times';

/**
 * Amounts for the two sides of a product, as text like the other decimal figures.
 */
const EXAMPLE = { base: '1', currency: '10000' } as const;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { gap: 12 },
    title: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: theme.accent },
    text: { marginTop: 2, fontSize: 13, lineHeight: 18, color: theme.accentSub },
  });

/** Price chart of a product, with what it would bring for an example amount. */
export function DCFMRewardChartView({ product }: { product: DualProduct }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const left = useTimeLeft(product.expire_time);
  // A product on the base side takes 1, any other takes 10000, in the coin that investCoin names.
  // Title and chart must share this value, or the words would describe another sum than the
  // drawing.
  const amount = isBaseSide(product) ? EXAMPLE.base : EXAMPLE.currency;
  return (
    <View style={styles.body}>
      <View>
        <Text style={styles.title}>
          {$st('dual_example_title', { amount: amountText(amount, investCoin(product), { exact: true }) })}
        </Text>
        <Text style={styles.text}>
          {$st('dual_example_text', {
            base: product.base,
            strike: priceWithCoin(product.strike, product.currency, { exact: true }),
            left,
          })}
        </Text>
      </View>
      <DualPriceChart of={product} amount={amount} />
    </View>
  );
}
