import type { PairName } from '@/lib/quotation/symbolRecord';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { CommonRefreshList } from '@/ui/lists/CommonRefreshList';
import { BotCard } from '../card/BotCard';
import { useBotHistory } from '../hooks/useBotHistory';

const Nothing = () => null;
const doNothing = () => {};
const keyOf = ({ id }: BotOrder) => id;
const renderBot = ({ item }: { item: BotOrder }) => <BotCard bot={item} />;

/** Closed bots with their results. */
export function BotHistoryList({ pair }: { pair: PairName | undefined }) {
  const history = useBotHistory(pair ?? {});
  return (
    <CommonRefreshList
      {...history}
      renderItem={renderBot}
      keyExtractor={keyOf}
      ItemSeparatorComponent={Nothing}
      initialNumToRender={4}
      onHeaderRefresh={doNothing}
      onFooterRefresh={doNothing}
    />
  );
}
