/*
 * Puts a limit on spending into a form as a row that can be pressed for an explanation. The form
 * passes the symbol, the side and the token's record, and the row itself loads and stores nothing.
 * Amounts are given in the quote coin of the pair. The row and the sheet it opens read different
 * fields of the record.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { LeveragedToken } from '@/core/market/leveragedTokens';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { amountText } from '@/lib/common/figures';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { ExchangeOrderSide } from '@/lib/trade/wireOrderTypes';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { commonAlertShow } from '@/ui/sheets/commonAlertShow';
import { Text } from '@/ui/text/Text';
import { leveragedIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { minHeight: 24, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
    name: { flexDirection: 'row', alignItems: 'center', gap: 4 },
    title: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
    value: { fontSize: 13, lineHeight: 18, fontWeight: '700', color: theme.accent },
  });

interface Props {
  symbol: SymbolRecord;
  side: ExchangeOrderSide;
  /** Record of the token; nothing until it is known. */
  info: LeveragedToken | undefined;
}

/** Row that tells how much one order of a leveraged token may spend. Hidden for other coins and for sales. */
export default function QuotaRow({ symbol, side, info }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // The check comes after the hooks because a form can change side or symbol while the row stays
  // mounted, and React needs the same hooks in the same order at each render.
  if (!symbol.isLeverage || side !== ExchangeOrderSide.buy) return null;
  // Serves as the label of the row and as the title of the sheet, so the two match.
  const title = $st('trade_manual_leverage_amount_left');
  // Names `accountQuota` in the sheet, whereas the row shows `quota`. Until the record is known,
  // both reach `amountText` as undefined, so a press is possible before then.
  const explain = () =>
    commonAlertShow({
      title,
      content: $st('trade_manual_leverage_amount_left_desc', {
        most: amountText(info?.accountQuota, symbol.quote),
        token: symbol.baseDisplay,
      }),
      singleButton: true,
      confirmTitle: $st('trade_got_it'),
    });
  return (
    <TouchableOpacity testID={leveragedIds.quota} style={styles.row} hitSlop={8} onPress={explain}>
      <View style={styles.name}>
        <Text style={styles.title}>{title}</Text>
        <Icon name="info" size={14} color={theme.accentSub} />
      </View>
      <Text style={styles.value}>{amountText(info?.quota, symbol.quote)}</Text>
    </TouchableOpacity>
  );
}
