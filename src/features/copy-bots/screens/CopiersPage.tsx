/*
 * Lists the copiers of a bot page by page, with a switch between two orders. The switch sets
 * `isProfit`, from which the title, the rows and the rank type follow. Another rank type makes a
 * new `read`, and that is how the change of order reaches `useTokenPages`.
 */
import { useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { map } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { useTokenPages } from '@/lib/common/useTokenPages';
import { copyTradeReads } from '@/lib/trade/api/copyTradeReads';
import { CopyTradeInvestmentRankingType } from '@/lib/trade/wireCopyTrade';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { TitledPage } from '@/ui/layout/TitledPage';
import { CommonRefreshList } from '@/ui/lists/CommonRefreshList';
import { SliderTopBar } from '@/ui/tabs/SliderBar';
import { CopierRow } from '../parts/CopierRow';

const styles = StyleSheet.create({
  bar: { paddingHorizontal: 16, paddingBottom: 8 },
  row: { paddingHorizontal: 20 },
});

const idOf = ({ id }: { id: string }): string => id;

/** All users who have copied a bot, sorted by their investment or by their profit. */
export default function CopiersPage() {
  const $st = useStr();
  const { qv_order_id = '', qv_order_type = ExchangeOrderType.gridV4 } = useRouteParams<'CopyBotRank'>();
  const [isProfit, setProfit] = useState(false);
  // Ordering by amount sends no rank type at all; only the order by profit is named.
  const rankType = isProfit ? CopyTradeInvestmentRankingType.profit_rank : undefined;
  // Places count from 0 on each page, so the token is part of the id: the third copier of a page
  // read without a token is "undefined 2", the third of a page with token "abc" is "abc 2". Such
  // an id holds within one order only, since the other order gives the same ids to other copiers.
  const read = useCallback(
    (token?: string) =>
      copyTradeReads
        .queryCopyTradeInvestmentRanking({ qv_order_id, qv_order_type }, token, rankType)
        // Copiers have no id, only a nickname that others can have too. Their place in the list tells them apart.
        .pipe(
          map((page) => ({ ...page, items: page.items.map((copier, place) => ({ copier, id: `${token} ${place}` })) })),
        ),
    [qv_order_id, qv_order_type, rankType],
  );
  // The bar counts places, so false is place 0, by amount, and true is place 1, by profit.
  return (
    <TitledPage title={$st(isProfit ? 'copy_top_profits' : 'copy_top_copiers')}>
      <View style={styles.bar}>
        <SliderTopBar
          items={[{ text: $st('copy_by_amount') }, { text: $st('copy_by_profit') }]}
          index={Number(isProfit)}
          onSelected={(place) => setProfit(place === 1)}
        />
      </View>
      <CommonRefreshList
        {...useTokenPages({ read, idOf })}
        keyExtractor={idOf}
        ItemSeparatorComponent={null}
        renderItem={({ item, index }) => (
          <View style={styles.row}>
            <CopierRow copier={item.copier} {...{ index, isProfit }} />
          </View>
        )}
      />
    </TitledPage>
  );
}
