import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { amountText } from '@/lib/common/figures';
import type { CopyBot } from '@/lib/trade/api/copyTradeReads';
import { PButton } from '@/ui/buttons/PButton';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { Text } from '@/ui/text/Text';
import { copyReports } from '../copyReports';
import { openCopyBot } from '../openCopyBot';
import { copyIds } from '../testIds';
import { Maker } from './Maker';
import { Returns } from './Returns';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: {
      marginHorizontal: 14,
      marginBottom: 12,
      padding: 16,
      borderRadius: 16,
      borderWidth: 1,
      borderColor: theme.divider,
      backgroundColor: theme.card,
    },
    name: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 14 },
    title: { flexShrink: 1, fontSize: 17, lineHeight: 23, fontWeight: '700', color: theme.accent },
    pair: { fontSize: 12, lineHeight: 16, color: theme.accentSub },
    returns: { marginTop: 8 },
    copies: { marginTop: 8, flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
    small: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    button: { marginTop: 14 },
  });

/** A bot that people can copy, with what sums it up. */
export const CopyBotCard = memo(function CopyBotCard({ item, from }: { item: CopyBot; from: string }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const open = (button: 'detail' | 'copy') => () => {
    copyReports.card(item, from, button);
    openCopyBot(item, from);
  };
  const { base = '', quote = '' } = item.params ?? {};
  return (
    <View testID={copyIds.card(item.qv_order_id)} style={styles.card}>
      <TouchableOpacity onPress={open('detail')}>
        <Maker bot={item} />
        <View style={styles.name}>
          <IconCoinMarket target={base} size={22} />
          <Text style={styles.title} numberOfLines={1}>
            {item.bot_name}
          </Text>
          <Text style={styles.pair}>{`${base}/${quote}`}</Text>
        </View>
        <View style={styles.returns}>
          <Returns bot={item} />
        </View>
        <View style={styles.copies}>
          <Text style={styles.small}>{$st('copy_count', { count: item.invest_num })}</Text>
          {item.invest_num > 0 && (
            <Text style={styles.small}>{amountText(item.invest_num_amount, item.investment_token)}</Text>
          )}
        </View>
      </TouchableOpacity>
      <PButton
        small
        block
        type="cancelV2"
        style={styles.button}
        text={$st(item.is_copy_trade ? 'button_check_my_copy_bot' : 'button_look_at_bot')}
        onPress={open('copy')}
      />
    </View>
  );
});
