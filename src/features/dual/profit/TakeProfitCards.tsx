/*
 * Provides the two kinds of card on the take-profit page. One presents a finished product with its
 * figures and a running time, the other just a title and a description from an entry. They share
 * one set of styles, and neither decides where a press leads: the page passes that in.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { percentText, priceWithCoin } from '@/lib/common/figures';
import { type DualProduct, periodRate } from '@/lib/earn/dualFigures';
import type { WireTakeProfitEntry } from '@/lib/earn/wireDual';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { Text } from '@/ui/text/Text';
import { DualCoinIcon } from '../parts/DualCoinIcon';
import { useTimeLeft } from '../parts/times';
import { dualProfitIds } from '../testIds';

/**
 * The title and the name look the same but differ in layout. The title sits directly in the row
 * and needs flex to fill it, while the name is stacked over a description inside a view that
 * already does so.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { padding: 16, gap: 14, borderRadius: 16, backgroundColor: theme.card },
    head: { flexDirection: 'row', alignItems: 'center', gap: 12 },
    texts: { flex: 1, minWidth: 0 },
    title: { flex: 1, fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
    name: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
    figures: { flexDirection: 'row', gap: 8 },
    figure: { flex: 1, gap: 2 },
    small: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    value: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
  });

/** Card of a suggested product, whose coin, price and day are chosen already. */
export function DualTakeProfitGroupItem({ product, onPress }: { product: DualProduct; onPress: () => void }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const colorOf = useGainColor();
  // Time left until the product ends, used as the third figure below.
  const left = useTimeLeft(product.expire_time);
  // The title below uses the selling text whatever the side of the product, so the card suits only
  // products that sell the base coin at the strike.
  const { base, currency, strike, annualized } = product;
  // The interest is the return over the whole time of the product. periodRate gives a fraction, so
  // it is multiplied by 100 before it is formatted: 0.0015 becomes 0.15 percent. Each name is also
  // the React key of its figure and has to be unique among the three.
  const figures = [
    [$st('dual_annualized'), annualized],
    [$st('dual_interest'), percentText(periodRate(product).mul(100), { places: 3 })],
    [$st('dual_ends_after'), left],
  ] as const;
  // All three values pass through colorOf, the time left included. Where it returns no colour, the
  // value takes the accent colour of the theme, so each figure has a defined colour without a
  // special case for the time.
  return (
    <TouchableOpacity testID={dualProfitIds.ready(base)} style={styles.card} onPress={onPress}>
      <View style={styles.head}>
        <DualCoinIcon {...product} />
        <Text style={styles.title}>
          {$st('dual_sell_at', { base, strike: priceWithCoin(strike, currency, { exact: true }) })}
        </Text>
        <Icon name="chevronRight" size={18} color={theme.secondary} />
      </View>
      <View style={styles.figures}>
        {figures.map(([name, value]) => (
          <View key={name} style={styles.figure}>
            <Text style={styles.small}>{name}</Text>
            <Text style={[styles.value, { color: colorOf(value) ?? theme.accent }]}>{value}</Text>
          </View>
        ))}
      </View>
    </TouchableOpacity>
  );
}

/** Card that leads to a choice of products, or to a plan. */
export function DualTakeProfitCustomizeItem({ entry, onPress }: { entry: WireTakeProfitEntry; onPress: () => void }) {
  // Title and description are shown as the entry brings them, with no text in place of an empty
  // one. The test ID comes from the entry's product_id, which the page also uses as the key.
  const styles = useStyle(createStyles);
  const theme = useTheme();
  return (
    <TouchableOpacity testID={dualProfitIds.entry(entry.product_id)} style={styles.card} onPress={onPress}>
      <View style={styles.head}>
        <View style={styles.texts}>
          <Text style={styles.name}>{entry.title}</Text>
          <Text style={styles.small}>{entry.description}</Text>
        </View>
        <Icon name="chevronRight" size={18} color={theme.secondary} />
      </View>
    </TouchableOpacity>
  );
}
