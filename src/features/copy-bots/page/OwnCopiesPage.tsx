import { ScrollView, StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { useRunningBots } from '@/core/orders/liveOrderHooks';
import type { LiveData } from '@/core/useLive';
import { BotCard, ListedBotsProvider } from '@/features/bots';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import type { WireCopyBot } from '@/lib/trade/wireCopyTrade';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { PButton } from '@/ui/buttons/PButton';
import { ListNotice } from '@/ui/lists/ListNotice';
import { OutdatedNote } from '@/ui/lists/OutdatedNote';
import { Loaded } from '@/ui/loading/Loaded';
import { OwnDailyProfitSection } from '../report/GridV4DailyProfitSection';
import { copyIds } from '../testIds';
import { BotClosedBanner } from './BotClosedBanner';
import { CopiesSummary } from './CopiesSummary';

const styles = StyleSheet.create({
  content: { paddingTop: 12, paddingBottom: 24 },
  note: { marginHorizontal: 12, marginBottom: 12 },
  none: { flex: 1, alignItems: 'center', paddingTop: 90, gap: 16 },
});

/** Shown if none of the user's copies runs. Stopped copies are in the history, with what came back from them. */
function NoCopies() {
  const $st = useStr();
  return (
    <View style={styles.none}>
      <ListNotice text={$st('copy_bot_mine_bot_none')} gap={20} />
      <PButton
        small
        type="cancelV2"
        testID={copyIds.history}
        text={$st('copy_bot_mine_bot_go_to_history')}
        onPress={() => navigate(MainRouterName.HistoryOrder, { position: 0 })}
      />
    </View>
  );
}

interface Props {
  bot: WireCopyBot;
  copies: LiveData<readonly BotOrder[]>;
}

/** Tab with the user's copies of a bot. Each copy is a bot that belongs to the user. */
export function OwnCopiesPage({ bot, copies }: Props) {
  // The profit of each day is listed here only for a single copy. With several copies, each has this list in its own
  // menu.
  const [only] = copies.data?.length === 1 ? copies.data : [];
  // The cards say how long the balance lasts, which depends on all running bots.
  const running = useRunningBots().data as readonly BotOrder[] | undefined;
  return (
    <Loaded of={copies} empty={<NoCopies />}>
      {(list) => (
        <ScrollView contentContainerStyle={styles.content}>
          <OutdatedNote of={copies} style={styles.note} />
          <BotClosedBanner bot={bot} copies={list} />
          {list.length > 1 && <CopiesSummary copies={list} />}
          <ListedBotsProvider value={running ?? list}>
            {list.map((copy) => (
              <BotCard key={copy.id} bot={copy} amongCopies />
            ))}
          </ListedBotsProvider>
          {only?.orderType === ExchangeOrderType.gridV4 && (
            <OwnDailyProfitSection qv_order_id={only.id} qv_order_type={only.orderType} source="copy" />
          )}
        </ScrollView>
      )}
    </Loaded>
  );
}
