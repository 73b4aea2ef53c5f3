import { StyleSheet, View } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useTranslators } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import type { WireTransferRecord } from '@/lib/trade/wireBotAnswers';
import { TransferType } from '@/lib/trade/wireBotSettings';
import type { MessageKey } from '@/locales/en';
import { Text } from '@/ui/text/Text';
import { botIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { marginHorizontal: 12, marginTop: 10, padding: 14, borderRadius: 12, backgroundColor: theme.card },
    time: { fontSize: 11, lineHeight: 15, color: theme.accentSub },
    row: { marginTop: 6, flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
    text: { flexShrink: 1, fontSize: 14, lineHeight: 20, fontWeight: '500' },
  });

type Names = Readonly<Record<'in' | 'out', MessageKey>>;

const NAMES: Partial<Record<TransferType, Names>> = {
  [TransferType.investment]: {
    in: 'mtg_add_and_withdraw_history_add_investment',
    out: 'mtg_add_and_withdraw_history_withdraw_investment',
  },
  [TransferType.margin]: { in: 'transfer_type_margin_in', out: 'transfer_type_margin_out' },
};

/** Money that went into a bot or came out of it. */
export function TransferItem({ transferRecord }: { transferRecord: WireTransferRecord }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const dates = useDateFormatter();
  const { $st, $num } = useTranslators();
  const { transfer_id, type, direction, amount, coin = '', create_time } = transferRecord;
  const isIn = direction === 'in';
  const name = NAMES[type]?.[isIn ? 'in' : 'out'];
  const tone = [styles.text, { color: isIn ? theme.increase : theme.decrease }];
  return (
    <View testID={botIds.transfer(transfer_id)} style={styles.card}>
      <Text style={styles.time}>{dates.year_second(Number(create_time))}</Text>
      <View style={styles.row}>
        <Text style={tone}>{name && $st(name)}</Text>
        <Text style={tone}>{`${isIn ? '+' : '-'}${$num(amount, { coin })} ${coin}`}</Text>
      </View>
    </View>
  );
}
