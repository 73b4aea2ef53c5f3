/*
 * Lists a bot's rounds page by page and lets the user unfold single rows. Raw rounds come from the
 * trade API by page token, take in the news of the same bot, and pass through toRoundItem before
 * the list draws them. The round number ties it all together: it identifies a round for the pager,
 * the list and the set of unfolded rows.
 */
import { useCallback, useMemo, useState } from 'react';
import { View } from 'react-native';
import { map } from 'rxjs';
import { useTradeAPI } from '@/core/market/providerHooks';
import { useNewsOfBot } from '@/core/orders/liveOrderHooks';
import { useTokenPages } from '@/lib/common/useTokenPages';
import type { MartingaleRound } from '@/lib/trade/api/martingaleRounds';
import { CommonRefreshList } from '@/ui/lists/CommonRefreshList';
import { useMartingaleDetail } from '../martingaleDetail';
import { martingaleDetailIds } from '../testIds';
import { RoundRow } from './RoundRow';
import { RoundsHeader } from './RoundsHeader';
import { toRoundItem } from './rounds';

/**
 * Asks only for the round number, so that it fits both the raw rounds in the pager and the
 * finished items in the list.
 */
const idOf = ({ round }: Pick<MartingaleRound, 'round'>): string => String(round);

/** The bot's rounds with what they earned, the latest first. */
function useRounds() {
  const api = useTradeAPI();
  const { bot } = useMartingaleDetail();
  const { id: orderId, isRunning } = bot;
  const { convertCoin, currentRound } = bot.exchangeMTGOrder;
  // Set only for a stopped bot that sold its coins. If such a bot stopped in round 7, toRoundItem
  // marks round 7 as sold, unless an earlier rule there applies; undefined matches no round.
  const soldAtStop = !isRunning && convertCoin ? currentRound : undefined;
  // The first page is read without a token. A null token for the next page becomes undefined. The
  // callback changes only with the API or the bot, so an ordinary render doesn't hand the pager a
  // new reader.
  const read = useCallback(
    (pageToken?: string) =>
      api.queryMTGRoundList({ orderId, pageToken }).pipe(
        map(({ pairedOrderList, nextPageToken }) => ({
          items: pairedOrderList,
          nextPageToken: nextPageToken ?? undefined,
        })),
      ),
    [api, orderId],
  );
  const news = useNewsOfBot(orderId);
  const pages = useTokenPages({ read, idOf, news });
  const { list: rounds } = pages;
  // Keeps the same item objects between renders until the raw rounds or the bot's end change.
  const list = useMemo(
    () => rounds.map((round) => toRoundItem(round, { isRunning, soldAtStop })),
    [rounds, isRunning, soldAtStop],
  );
  // The list must come after the spread, or the raw rounds would take the place of the converted
  // ones.
  return { ...pages, list };
}

export function RoundsPage() {
  const rounds = useRounds();
  // Holds round numbers rather than positions, so a new round at the top doesn't unfold a
  // different row.
  const [expanded, setExpanded] = useState<ReadonlySet<number>>(new Set());
  // Works from the state that the updater passes in and so needs no dependencies: the rows get the
  // same function on every render.
  const toggle = useCallback(
    (round: number) =>
      setExpanded((before) => {
        // Builds a new set, since React skips the render if it gets the same object back. From 3
        // and 5, toggling 5 leaves 3, while toggling 4 gives 3, 5 and 4.
        const others = [...before].filter((each) => each !== round);
        return new Set(before.has(round) ? others : [...others, round]);
      }),
    [],
  );
  // The last of the rounds loaded so far, so the mark moves down as further pages arrive. It is
  // undefined for an empty list.
  const last = rounds.list.at(-1)?.round;
  return (
    <View testID={martingaleDetailIds.rounds} style={{ flex: 1 }}>
      <CommonRefreshList
        {...rounds}
        keyExtractor={idOf}
        renderItem={({ item }) => (
          <RoundRow item={item} isExpanded={expanded.has(item.round)} isLast={item.round === last} onToggle={toggle} />
        )}
        ItemSeparatorComponent={null}
        ListHeaderComponent={<RoundsHeader hasRounds={rounds.list.length > 0} />}
      />
    </View>
  );
}
