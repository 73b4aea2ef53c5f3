import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { map } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { useTokenPages } from '@/lib/common/useTokenPages';
import { copyTradeReads } from '@/lib/trade/api/copyTradeReads';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { TitledPage } from '@/ui/layout/TitledPage';
import { CommonRefreshList } from '@/ui/lists/CommonRefreshList';
import { CopierRow } from '../parts/CopierRow';

const styles = StyleSheet.create({ row: { paddingHorizontal: 20 } });

const idOf = ({ id }: { id: string }): string => id;

/** Everybody who has copied a bot, the largest copies first. */
export default function CopiersPage() {
  const $st = useStr();
  const { qv_order_id = '', qv_order_type = ExchangeOrderType.gridV4 } = useRouteParams<'CopyBotRank'>();
  const read = useCallback(
    (token?: string) =>
      copyTradeReads
        .queryCopyTradeInvestmentRanking({ qv_order_id, qv_order_type }, token)
        // Nobody is named but by a nickname, which others can have too: a place is what tells them apart.
        .pipe(
          map((page) => ({ ...page, items: page.items.map((copier, place) => ({ copier, id: `${token} ${place}` })) })),
        ),
    [qv_order_id, qv_order_type],
  );
  return (
    <TitledPage title={$st('copy_top_copiers')}>
      <CommonRefreshList
        {...useTokenPages({ read, idOf })}
        keyExtractor={idOf}
        ItemSeparatorComponent={null}
        renderItem={({ item, index }) => (
          <View style={styles.row}>
            <CopierRow copier={item.copier} index={index} />
          </View>
        )}
      />
    </TitledPage>
  );
}
