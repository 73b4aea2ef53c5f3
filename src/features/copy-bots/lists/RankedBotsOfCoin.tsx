/*
 * Reads the ranked bots of one coin, keeps those with a gain and lists them under a heading that
 * links to the full ranking. It has three outcomes: nothing while the answer is awaited, the
 * caller's replacement when there is no bot to show, and otherwise the list. It doesn't scroll by
 * itself, so it can stand inside a page that does.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { useAppSelector } from '@/core/store/AppState';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useAnswer } from '@/lib/common/streamHooks';
import { copyTradeReads } from '@/lib/trade/api/copyTradeReads';
import { parseBaseDisplay } from '@/lib/trade/symbolNames';
import { RobotProfitFilterTimeType } from '@/lib/trade/wireCopyTrade';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { RobotProfitRankItem } from '../parts/RobotProfitRankItem';
import { copyIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    head: { flexDirection: 'row', alignItems: 'center', gap: 8, marginBottom: 12 },
    title: { flex: 1, fontSize: 17, lineHeight: 24, fontWeight: '700', color: theme.accent },
    rows: { marginHorizontal: -14 },
  });

interface Props {
  /**
   * Sent as it is with the request; only the heading turns it into a display name.
   */
  coin: string;
  /** Shown instead of the list if no bot has earned with the coin lately, or if the list can't be read. */
  instead: ReactNode;
  /**
   * Handed on to each row unchanged. The heading's link doesn't call it.
   */
  onOpen?: (symbol: string) => void;
}

/** Bots that earned most with a coin, for a user who has just got that coin. */
export default function RankedBotsOfCoin({ coin, instead, onOpen }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // Undefined while nobody is signed in, which the request is told as false.
  const userId = useAppSelector(({ accountInfo }) => accountInfo.userId);
  // The key holds both values that the request depends on, so the answer for one user or coin
  // isn't taken for that of another.
  const ranked = useAnswer(`${userId} ${coin}`, () => copyTradeReads.rankedBotsOfCoin(coin, userId !== undefined));
  // Neither data nor a failure means that the answer is still on its way. Returning the
  // replacement here would make it flash up before the list.
  if (!ranked.data && !ranked.failure) return null;
  // A return of 0.05 stays, while 0 and -0.02 go. After a failure without data the list is empty,
  // which leads to the replacement below. Rows get their index after this filter, so the numbering
  // has no gaps.
  const bots = ranked.data?.filter(({ rota }) => new SafeDecimal(rota).gt(0)) ?? [];
  if (bots.length === 0) return instead;
  return (
    <View testID={copyIds.ofCoin}>
      <TouchableOpacity
        accessibilityRole="link"
        style={styles.head}
        hitSlop={10}
        onPress={() => navigate(MainRouterName.HomeRobotProfitRanking)}
      >
        <Text style={styles.title}>{$st('copy_ranked_of_coin', { coin: parseBaseDisplay(coin) })}</Text>
        <Icon name="chevronRight" size={16} color={theme.secondary} />
      </TouchableOpacity>
      <View style={styles.rows}>
        {bots.map((bot, index) => (
          <RobotProfitRankItem
            key={bot.qv_order_id}
            item={bot}
            index={index}
            period={RobotProfitFilterTimeType['7D']}
            onOpen={onOpen}
          />
        ))}
      </View>
    </View>
  );
}
