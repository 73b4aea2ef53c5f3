/*
 * Chooses what the tab of the current round shows. A submitted bot that isn't waiting goes to
 * `RunningRound`, which loads the round and puts its header above either the ladder of orders or
 * the reason for the pause; other bots get `MartingaleStateView`. `RoundLadder` works out the
 * planned orders and merges them with the round's figures into the lines of the ladder.
 */
import { useMemo } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { isWaiting } from '@/features/bots';
import { plannedOrders } from '@/lib/bot-trading/martingale/round';
import { MartingaleSubType } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderStatus } from '@/lib/trade/wireOrderStates';
import { Loaded } from '@/ui/loading/Loaded';
import { MarketsPending } from '@/ui/loading/MarketsPending';
import { useMartingaleDetail } from '../martingaleDetail';
import { BetweenRounds } from './BetweenRounds';
import { ladderLines } from './ladderLines';
import { MartingaleStateView } from './MartingaleStateView';
import { OrderLadder } from './OrderLadder';
import { RoundHeader } from './RoundHeader';
import { TrailingLegend } from './TrailingLegend';
import { type RoundNow, useRoundOfBot } from './useRoundOfBot';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { padding: 12, gap: 12 },
    card: { paddingVertical: 12, paddingHorizontal: 12, borderRadius: 16, backgroundColor: theme.card },
  });

function RoundLadder({ round: { round, figures, currentPrice } }: { round: RoundNow }) {
  const styles = useStyle(createStyles);
  const { bot, coin, symbolInfo } = useMartingaleDetail();
  const { subType } = bot.exchangeMTGOrder;
  // The current price isn't a dependency: a new price with the same figures redraws the lines but
  // doesn't plan the orders again.
  const planned = useMemo(
    () => (round ? plannedOrders(figures, subType, coin, round) : undefined),
    [figures, subType, coin, round],
  );
  // The symbol comes from the page's context and may be absent even when the round is there. This
  // return has to stay below the hooks.
  if (!round || !planned || !symbolInfo) return <MarketsPending height={180} />;
  return (
    <View style={styles.card}>
      <OrderLadder
        lines={ladderLines(figures, planned, round, currentPrice)}
        symbol={symbolInfo}
        currentPrice={currentPrice}
      />
    </View>
  );
}

/**
 * A component of its own, so that `useRoundOfBot` runs only for a bot that gets this far.
 */
function RunningRound() {
  const styles = useStyle(createStyles);
  const { bot } = useMartingaleDetail();
  return (
    <Loaded of={useRoundOfBot()}>
      {(round) => (
        <ScrollView contentContainerStyle={styles.page}>
          <RoundHeader round={round} />
          {round.isBetweenRounds ? <BetweenRounds round={round} /> : <RoundLadder round={round} />}
          {bot.exchangeMTGOrder.subType === MartingaleSubType.smart_trade && <TrailingLegend />}
        </ScrollView>
      )}
    </Loaded>
  );
}

/** The bot's current round, or the reason why there is none. */
export function CurrentRoundPage() {
  const { bot } = useMartingaleDetail();
  // A submitted bot can still be waiting for its condition, so the state alone doesn't decide.
  return bot.state === ExchangeOrderStatus.submitted && !isWaiting(bot) ? <RunningRound /> : <MartingaleStateView />;
}
