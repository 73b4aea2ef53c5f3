import { ScrollView, StyleSheet, View } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { navigate } from '@/core/navigation/navigate';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { useDesk } from '@/features/bots';
import { MartingaleSubType, OrderParamsFavType } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderStatus } from '@/lib/trade/wireOrderStates';
import { PButton } from '@/ui/buttons/PButton';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { stopMartingale } from '../../martingaleMore';
import { useMartingaleDetail } from '../martingaleDetail';
import { martingaleDetailIds } from '../testIds';
import { ownLadder, type Parameter, parametersOf } from './parameters';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { padding: 12, gap: 12 },
    card: { paddingHorizontal: 16, paddingVertical: 6, borderRadius: 16, backgroundColor: theme.card },
    row: { minHeight: 40, paddingVertical: 8, flexDirection: 'row', alignItems: 'center', gap: 12 },
    title: { flex: 1, fontSize: 14, lineHeight: 20, color: theme.accentSub },
    value: {
      maxWidth: '60%',
      fontSize: 14,
      lineHeight: 20,
      fontWeight: '500',
      textAlign: 'right',
      color: theme.accent,
    },
    stop: { marginTop: 12, paddingHorizontal: 16 },
  });

/** Rows that say no more of an own ladder than that there is one. */
const OPENS_LADDER = ['step', 'volumeScale'];

function Row({ row: { name, title, value }, onPress }: { row: Parameter; onPress?: () => void }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  return (
    <TouchableOpacity
      testID={martingaleDetailIds.parameter(name)}
      disabled={!onPress}
      style={styles.row}
      onPress={onPress}
    >
      <Text style={styles.title}>{title}</Text>
      <Text style={styles.value}>{value}</Text>
      {onPress && <Icon name="chevronRight" size={14} color={theme.accent} />}
    </TouchableOpacity>
  );
}

/** The bot's parameters, and the way to stop it. */
export function ParametersPage() {
  const styles = useStyle(createStyles);
  const dates = useDateFormatter();
  const desk = useDesk();
  const { $st } = desk;
  const { bot, coin, signal } = useMartingaleDetail();
  const ladder = ownLadder(coin);
  const isTracking = bot.exchangeMTGOrder.subType === MartingaleSubType.smart_trade;
  const openLadder = () =>
    navigate('MartingaleDIYBookDetail', {
      item: {
        favourite_id: '',
        favourite_type: isTracking ? OrderParamsFavType.smart_martingale : OrderParamsFavType.martingale,
        title: $st('mtg_custom_mode'),
        data: { price_scale_param: ladder ?? [] },
      },
    });
  const created = { name: 'created', title: $st('grid_param_created'), value: dates.year_minute(bot.timestamp) };
  return (
    <ScrollView testID={martingaleDetailIds.parameters} contentContainerStyle={styles.page}>
      <View style={styles.card}>
        {[...parametersOf(bot, coin, signal, $st), created].map((row) => (
          <Row key={row.name} row={row} onPress={ladder && OPENS_LADDER.includes(row.name) ? openLadder : undefined} />
        ))}
      </View>
      {bot.state === ExchangeOrderStatus.submitted && (
        <View style={styles.stop}>
          <PButton
            type="cancelV2"
            block
            testID={martingaleDetailIds.stop}
            text={$st('grid_pro_stop')}
            onPress={() => stopMartingale(bot, desk)}
          />
        </View>
      )}
    </ScrollView>
  );
}
