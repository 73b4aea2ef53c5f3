/*
 * Puts together the overview of dual investments: the header card, the total earned per coin and
 * the profit curve. The page reads the wallet, every five minutes and on request, and hands its
 * parts to the cards. The curve card reads its own data, so a pull on the page has to reach it
 * separately, through the `pulls` subject.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { interval, Subject } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useOwnLive } from '@/core/useLive';
import { amountText } from '@/lib/common/figures';
import { followByReading } from '@/lib/common/follow';
import { DCMV2 } from '@/lib/earn/dualCalls';
import type { WireDualWallet } from '@/lib/earn/wireDual';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { Card } from '@/ui/layout/Card';
import { TitledPage } from '@/ui/layout/TitledPage';
import { RefreshControl } from '@/ui/lists/RefreshControl';
import { Loaded } from '@/ui/loading/Loaded';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { Text } from '@/ui/text/Text';
import { dualOverviewIds } from '../testIds';
import { StructuredOverviewHeaderCard } from './HeaderCard';
import { sortByCoin } from './overviewFigures';
import { StructuredProfitCurveCard } from './ProfitCurveCard';

/** How often the wallet is read (ms). Investments end only once a day. */
const READ_EVERY = 300_000;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flexGrow: 1, padding: 12, paddingBottom: 40 },
    cards: { gap: 12 },
    row: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 12 },
    coin: { flex: 1, fontSize: 15, lineHeight: 21, fontWeight: '500', color: theme.accent },
    amount: { fontSize: 15, lineHeight: 21, fontWeight: '700' },
    text: { fontSize: 13, lineHeight: 19, color: theme.accentSub },
  });

/**
 * An empty list shows a sentence saying so, and the remark on interest appears only when there are
 * amounts for it to refer to.
 */
function StructuredTotalProfitList({ list }: { list: WireDualWallet['all_profit_list'] }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const colorOf = useGainColor();
  return (
    <Card title={$st('structured_overview_total_profit')}>
      {list.length === 0 && <Text style={styles.text}>{$st('dual_nothing_earned')}</Text>}
      {list.map(({ coin, amount }) => {
        // Formatted once, then used for both text and colour, so the two can't disagree.
        const gain = amountText(amount, coin, { sign: true });
        return (
          <View key={coin} style={styles.row}>
            <IconCoinMarket target={coin} size={28} />
            <Text style={styles.coin}>{coin}</Text>
            <Text testID={dualOverviewIds.total(coin)} style={[styles.amount, { color: colorOf(gain) }]}>
              {gain}
            </Text>
          </View>
        );
      })}
      {list.length > 0 && <Text style={styles.text}>{$st('dual_interest_only')}</Text>}
    </Card>
  );
}

/** What the user has in dual investments, and what all of them have earned. */
export default function OverviewPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const wallet = useOwnLive('dual wallet', (reloads) =>
    followByReading({ name: 'queryWallet', read: DCMV2.queryWallet, gaps: interval(READ_EVERY), reloads }),
  );
  // Created by the initializer of `useState`, so the same subject lives as long as the page. A new
  // one at each render would leave the curve card listening to an old one.
  const [pulls] = useState(() => new Subject<void>());
  // Starts both readings: the wallet by its own `reload`, the curve by `pulls`. A subject keeps
  // nothing for later, so the emission has no effect while no curve card is shown; that card reads
  // its data anyway when it appears. The spinner follows the wallet alone.
  const refresh = () => {
    wallet.reload();
    pulls.next();
  };
  return (
    <TitledPage title={$st('dual_earned_title')}>
      <ScrollView
        contentContainerStyle={styles.page}
        refreshControl={<RefreshControl refreshing={wallet.isReloading} onRefresh={refresh} />}
      >
        <Loaded of={wallet}>
          {(known) => {
            // The order matters beyond the list: the first coin is the one the curve card starts
            // with. The card is left out when there is no coin, because it needs at least one.
            const profits = sortByCoin(known.all_profit_list);
            return (
              <View style={styles.cards}>
                <StructuredOverviewHeaderCard {...known} />
                <StructuredTotalProfitList list={profits} />
                {profits.length > 0 && (
                  <StructuredProfitCurveCard coins={profits.map(({ coin }) => coin)} pulls={pulls} />
                )}
              </View>
            );
          }}
        </Loaded>
      </ScrollView>
    </TitledPage>
  );
}
