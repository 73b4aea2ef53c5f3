/*
 * Shows two tabs, one with past bots and one with finished manual orders, under a header that can
 * narrow both to a single pair. The page owns the filter and the open tab. The header reports a
 * pair or undefined through onChange, and both lists receive the resulting pair. The header also
 * learns which tab is open.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStr } from '@/core/i18n/useTranslators';
import { useSelectExchangeSymbol } from '@/core/market/selectedPairs';
import { useRouteParams } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { ManualOrderList } from '@/features/trading';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { TwoTabPager } from '@/ui/tabs/TwoTabPager';
import { BotHistoryList } from '../parts/BotHistoryList';
import { HistoryHeader } from '../parts/HistoryHeader';
import { ActiveTabIndex } from '../routes';

const createStyles = (theme: Theme) => StyleSheet.create({ page: { flex: 1, backgroundColor: theme.bgSub } });

/** The user's closed bots and finished orders: of all pairs, or of one. */
export default function HistoryOrderPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { top } = useSafeAreaInsets();
  const { position } = useRouteParams<'HistoryOrder'>();
  // The selected pair is only the starting value: useState ignores it on later renders, so
  // choosing a pair here leaves the app's selection alone.
  const [symbol, setSymbol] = useState<SymbolRecord>(useSelectExchangeSymbol());
  const [isFiltered, setFiltered] = useState(false);
  // Number(undefined) is NaN, so a missing or unrecognized position opens the bot tab.
  const [tab, setTab] = useState<number>(
    Number(position) === ActiveTabIndex.manual ? ActiveTabIndex.manual : ActiveTabIndex.bot,
  );
  // Undefined means all pairs. The pair's symbol is also the key of both lists, so a changed
  // filter mounts them anew instead of mixing rows of two pairs.
  const pair = isFiltered ? symbol : undefined;
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <HistoryHeader
        symbol={symbol}
        isFiltered={isFiltered}
        earlier={tab === ActiveTabIndex.manual ? 'manual' : 'bots'}
        onChange={(next) => {
          // Clearing the filter sends undefined; the last pair stays in symbol, because the header
          // needs one even then.
          if (next) setSymbol(next);
          setFiltered(next !== undefined);
        }}
      />
      <TwoTabPager
        initPosition={tab}
        onPageSelected={setTab}
        data={[
          {
            index: ActiveTabIndex.bot,
            title: $st('order_history_bot'),
            children: <BotHistoryList key={pair?.symbol} pair={pair} />,
          },
          {
            index: ActiveTabIndex.manual,
            title: $st('order_history_manual'),
            children: <ManualOrderList key={pair?.symbol} pair={pair} />,
          },
        ]}
      />
    </View>
  );
}
