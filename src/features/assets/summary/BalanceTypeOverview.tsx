import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import type { BalanceTotals } from '@/lib/balances/balanceRecords';
import { CircleChart } from '@/ui/charts/CircleChart';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { assetsIds } from '../testIds';
import { TradeTypeConfigs } from '../tradeTypes';
import { balanceShares } from './balanceShares';
import { Card } from './Card';
import { useMoney } from './useMoney';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { minHeight: 40, flexDirection: 'row', alignItems: 'center', gap: 10 },
    name: { flex: 1, fontSize: 14, lineHeight: 20, color: theme.accent },
    amount: { fontSize: 14, lineHeight: 20, fontWeight: '500', color: theme.accent },
  });

/** Card that shows how the total is made up: money that trades, and money that earns interest. */
export function BalanceTypeOverview({ totals }: { totals: BalanceTotals }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const money = useMoney();
  const shares = balanceShares(totals);
  const rows = [
    { name: 'trade', usd: totals.tradeTotalInUSD },
    { name: 'finance', usd: totals.financeTotalInUSD },
  ] as const;
  return (
    <Card>
      {rows.map(({ name, usd }) => {
        const { icon, name: title } = TradeTypeConfigs[name];
        const share = shares[name];
        return (
          <View key={name} testID={assetsIds.share(name)} style={styles.row}>
            <Icon name={icon} size={16} />
            <Text style={styles.name}>{$st(title)}</Text>
            <Text style={styles.amount}>{money(usd)}</Text>
            <CircleChart
              height={32}
              innerRadius={12}
              fontSize={9}
              reversal={share < 50}
              contextText={`${share}%`}
              pieData={[
                { key: 'share', value: String(share), color: [theme.primary, theme.primary] },
                { key: 'rest', value: String(100 - share), color: [theme.divider, theme.divider] },
              ]}
            />
          </View>
        );
      })}
    </Card>
  );
}
