/*
 * Shows the summed profit of a bot's sales under a head that unfolds into one card per sale. The
 * sales are picked out of the bot's position records, and the total decides whether anything is
 * drawn at all. Amounts are formatted before they are coloured, so text and colour come from the
 * same value.
 */
import { useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { useOfBot } from '@/core/orders/liveOrderHooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { amountText, priceWithCoin } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { MessageKey } from '@/locales/en';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { Text } from '@/ui/text/Text';
import type { PairGrid } from '../pairGrid';
import { gridRecordIds } from './testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    head: { minHeight: 52, flexDirection: 'row', alignItems: 'center', gap: 8 },
    title: { flex: 1, fontSize: 14, lineHeight: 20, color: theme.accent },
    total: { fontSize: 14, lineHeight: 20, fontWeight: '700' },
    text: { paddingBottom: 12, fontSize: 12, lineHeight: 17, color: theme.accentSub },
    record: { marginBottom: 12, padding: 12, borderRadius: 12, backgroundColor: theme.bgSub },
    time: { fontSize: 11, lineHeight: 15, color: theme.accentSub },
    name: { fontSize: 13, color: theme.accentSub },
    value: { fontSize: 13 },
  });

interface Props {
  bot: PairGrid;
  title: MessageKey;
  style?: StyleProp<ViewStyle>;
}

/** Profit or loss on coins that the bot sold because its owner changed it. Nothing for bots that never did. */
export function ChangeProfits({ bot, title, style }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const colorOf = useGainColor();
  const dates = useDateFormatter();
  const $st = useStr();
  const { id, orderType, baseDisplay, quote } = bot;
  // Until the records arrive, the list is empty and the component stays out of the page.
  // GridPositionRecordPage asks for the same records under the same name.
  const { data = [] } = useOfBot(id, 'position', (api) => api.queryGridPositionRecordList(id, orderType));
  const [isExpanded, setExpanded] = useState(false);
  // A negative base amount means that coins left the bot. A record with base_amount -0.5 and
  // profit 3 is kept; one with base_amount 0.5 is dropped, and so is a sale with profit 0.
  const sales = data.filter(({ profit, base_amount }) => !new SafeDecimal(profit).isZero() && Number(base_amount) < 0);
  const total = SafeDecimal.sum(sales.map(({ profit }) => profit));
  // This return has to stay below the hooks: React needs the same hooks in the same order at every
  // render, and the total can change from zero to something else once the records are there.
  if (total.isZero()) return null;
  // Keeps the sign in the text, because colorOf is given this text and not the number.
  const gainText = (profit: SafeDecimal) => amountText(profit, quote, { sign: true });
  return (
    <View testID={gridRecordIds.changeProfits} style={style}>
      <TouchableOpacity aria-expanded={isExpanded} style={styles.head} onPress={() => setExpanded(!isExpanded)}>
        <Text style={styles.title}>{$st(title)}</Text>
        <Text style={[styles.total, { color: colorOf(gainText(total)) }]}>{gainText(total)}</Text>
        <Icon name={isExpanded ? 'chevronUp' : 'chevronDown'} size={16} color={theme.secondary} />
      </TouchableOpacity>
      {isExpanded && (
        <>
          <Text style={styles.text}>{$st('grid_pro_profit_add_position_des')}</Text>
          {sales.map((sale) => {
            const profit = gainText(new SafeDecimal(sale.profit));
            // Each row holds name, value and colour. The amount sold is negative in the record and
            // is shown without its sign, so -0.5 reads as 0.5 sold. The const assertion keeps the
            // rows as tuples, so that taking them apart below gives typed parts.
            const rows = [
              [$st('grid_change_sold'), amountText(new SafeDecimal(sale.base_amount).abs(), baseDisplay), theme.accent],
              [$st('grid_change_price'), priceWithCoin(sale.avg_price, quote, bot), theme.accent],
              [$st('grid_change_profit'), profit, colorOf(profit)],
            ] as const;
            return (
              <View key={String(sale.create_time)} style={styles.record}>
                <Text style={styles.time}>{dates.year_minute(Number(sale.create_time))}</Text>
                {rows.map(([name, value, color]) => (
                  <LeftRightTextRow
                    key={name}
                    leftText={name}
                    rightText={value}
                    leftTextStyle={styles.name}
                    rightTextStyle={[styles.value, { color }]}
                  />
                ))}
              </View>
            );
          })}
        </>
      )}
    </View>
  );
}
