import { StyleSheet, View } from 'react-native';
import { isBaseSide } from '@/lib/earn/dualFigures';
import type { DualCoinType } from '@/lib/earn/wireDual';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';

const styles = StyleSheet.create({
  box: { width: 40, height: 34 },
  badge: { position: 'absolute', right: 0, bottom: 0 },
});

const SIZE = 34;

interface Props {
  base: string;
  currency: string;
  dual_type: DualCoinType;
}

/** Icon of the invested coin, with the coin that may come back instead as its badge. */
export function DualCoinIcon({ base, currency, dual_type }: Props) {
  const [own, other] = isBaseSide({ dual_type }) ? [base, currency] : [currency, base];
  return (
    <View style={styles.box}>
      <IconCoinMarket target={own} size={SIZE} />
      <IconCoinMarket target={other} size={SIZE / 2} style={styles.badge} />
    </View>
  );
}
