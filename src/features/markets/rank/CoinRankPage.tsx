/*
 * Shows the ranking of coins, which loads further coins as the user reaches its end. The page
 * gathers the coins, the value of the whole market and the known markets, and hands them to the
 * rows; a row gets its live price by itself while it is visible and the page active. Total and
 * coins load independently, so rows can be drawn before the total is there.
 */
import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { useExchangeRate } from '@/core/exchangeRate/exchangeRateSlice';
import { useStr } from '@/core/i18n/useTranslators';
import { useExchangeSymbolData } from '@/core/market/symbolHooks';
import { CommonListFooter } from '@/ui/lists/CommonListFooter';
import { RowList } from '@/ui/lists/RowList';
import { Loaded } from '@/ui/loading/Loaded';
import { SortItemView } from '@/ui/tickers/SortItemView';
import { marketIds } from '../testIds';
import { COIN_ROW_HEIGHT, CoinRankItem } from './CoinRankItem';
import { type CoinCap, useCoinCapListData, useCoinCapTotalValue } from './coinCap';
import { HeaderTotalView } from './HeaderTotalView';

/**
 * The side padding of 16 and the price width of 96 are those of `CoinRankItem`. The value column
 * is wider here than in the rows, but it ends at the same point, since the price column after it
 * is equally wide.
 */
const styles = StyleSheet.create({
  header: { height: 40, paddingHorizontal: 16, flexDirection: 'row' },
  coin: { flex: 1 },
  value: { width: 126, justifyContent: 'flex-end' },
  price: { width: 96, justifyContent: 'flex-end' },
});

/**
 * The titles borrow the look of sortable columns without their function: they get no sort key, no
 * indicator and no press handler.
 */
function CoinRankHeader() {
  const $st = useStr();
  const { currency } = useExchangeRate();
  const column = { showIndicator: false, sortKey: undefined };
  return (
    <View style={styles.header}>
      <SortItemView {...column} title={$st('deposit_order_coin_title')} style={styles.coin} />
      <SortItemView
        {...column}
        title={$st('market_con_rank_value')}
        badge={currency}
        extra={`/${$st('market_coin_rank_percent')}`}
        style={styles.value}
      />
      <SortItemView {...column} title={$st('order_book_price')} badge={currency} style={styles.price} />
    </View>
  );
}

/** Coins can share a symbol. */
const keyOf = ({ symbol, name }: CoinCap): string => `${symbol} ${name}`;

/** Ranking of coins by their market value. */
export function CoinRankPage({ isActive }: { isActive: boolean }) {
  const { coins, hasMore, hasFailed, reload, loadMore } = useCoinCapListData(isActive);
  const total = useCoinCapTotalValue(isActive);
  const markets = useExchangeSymbolData();
  // Taken out of its object so that the callback depends on a number. A refreshed object with an
  // unchanged total then doesn't redraw the rows.
  const capTotal = total?.cap_total;
  const renderRow = useCallback(
    (coin: CoinCap, isVisible: boolean) => (
      <CoinRankItem coin={coin} total={capTotal} markets={markets} isVisible={isActive && isVisible} />
    ),
    [capTotal, markets, isActive],
  );
  // The card and the titles are the header of the list, so they scroll with it and appear only
  // when `Loaded` calls its child with the coins.
  return (
    <Loaded of={{ data: coins, failure: hasFailed, reload }}>
      {(rows) => (
        <RowList
          testID={marketIds.list('coins')}
          rows={rows}
          rowHeight={COIN_ROW_HEIGHT}
          renderRow={renderRow}
          keyExtractor={keyOf}
          header={
            <>
              <HeaderTotalView cmcInfo={total} />
              <CoinRankHeader />
            </>
          }
          footer={<CommonListFooter currentLength={rows.length} hasMore={hasMore} />}
          onEndReached={loadMore}
        />
      )}
    </Loaded>
  );
}
