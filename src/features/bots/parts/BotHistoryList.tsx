/*
 * Shows what `useBotHistory` finds for a query as a refreshable list of `BotCard`s.
 */
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { CommonRefreshList } from '@/ui/lists/CommonRefreshList';
import { BotCard } from '../card/BotCard';
import { type BotHistoryQuery, useBotHistory } from '../hooks/useBotHistory';

/**
 * Both functions stand outside the component, so the list gets the same ones on every render.
 */
const keyOf = ({ id }: BotOrder) => id;
const renderBot = ({ item }: { item: BotOrder }) => <BotCard bot={item} />;

/** Closed bots with their results. */
export function BotHistoryList({ emptyText, ...query }: BotHistoryQuery & { emptyText?: string }) {
  // `emptyText` is split off first, so the hook's query holds nothing that is only meant for
  // display.
  const history = useBotHistory(query);
  return (
    <CommonRefreshList
      {...history}
      renderItem={renderBot}
      keyExtractor={keyOf}
      ItemSeparatorComponent={null}
      initialNumToRender={4}
      footerEmptyDataText={emptyText}
    />
  );
}
