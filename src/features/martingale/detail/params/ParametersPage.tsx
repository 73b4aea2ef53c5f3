/*
 * Lists a martingale's settings as rows, with a stop button below when `useBotActions` gives a
 * stop action. The bot, coin and signal come from the page's context; `parametersOf` turns them
 * into rows, and the creation time follows as the last one. For a bot with its own ladder, the
 * rows that can't show a single figure open the ladder's page instead.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { ParameterRow, useBotActions } from '@/features/bots';
import { MartingaleSubType, OrderParamsFavType } from '@/lib/trade/wireBotSettings';
import { PButton } from '@/ui/buttons/PButton';
import { useMartingaleDetail } from '../martingaleDetail';
import { martingaleDetailIds } from '../testIds';
import { ownLadder, parametersOf } from './parameters';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { padding: 12, gap: 12 },
    card: { paddingHorizontal: 16, paddingVertical: 6, borderRadius: 16, backgroundColor: theme.card },
    stop: { marginTop: 12, paddingHorizontal: 16 },
  });

/** Rows that have no figure for a bot with its own ladder. A press on one of them then opens the ladder. */
const OPENS_LADDER = ['step', 'volumeScale'];

/** The bot's parameters, and the way to stop it. */
export function ParametersPage() {
  const styles = useStyle(createStyles);
  const dates = useDateFormatter();
  const $st = useStr();
  const { bot, coin, signal } = useMartingaleDetail();
  const { stop } = useBotActions(bot);
  // Undefined for a bot with one numeric step. In that case no row can be pressed.
  const ladder = ownLadder(coin);
  const isTracking = bot.exchangeMTGOrder.subType === MartingaleSubType.smart_trade;
  // Hands the ladder over in the shape of a saved one, with its percents already as the user types
  // them. The empty fallback only satisfies the type, since the handler is attached only when
  // `ladder` exists.
  const openLadder = () =>
    navigate('MartingaleDIYBookDetail', {
      item: {
        favourite_id: '',
        favourite_type: isTracking ? OrderParamsFavType.smart_martingale : OrderParamsFavType.martingale,
        title: $st('mtg_custom_mode'),
        data: { price_scale_param: ladder ?? [] },
      },
    });
  // The name must differ from those in `parametersOf`, because names serve as React keys and in
  // the test IDs.
  const created = { name: 'created', title: $st('grid_param_created'), value: dates.year_minute(bot.timestamp) };
  return (
    <ScrollView testID={martingaleDetailIds.parameters} contentContainerStyle={styles.page}>
      <View style={styles.card}>
        {[...parametersOf(bot, coin, signal, $st), created].map(({ name, title, value }) => (
          <ParameterRow
            key={name}
            testID={martingaleDetailIds.parameter(name)}
            title={title}
            value={value}
            onPress={ladder && OPENS_LADDER.includes(name) ? openLadder : undefined}
          />
        ))}
      </View>
      {stop && (
        <View style={styles.stop}>
          <PButton type="cancelV2" block testID={martingaleDetailIds.stop} text={$st('grid_pro_stop')} onPress={stop} />
        </View>
      )}
    </ScrollView>
  );
}
