import { ScrollView, StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { LiveData } from '@/core/useLive';
import { BotCard } from '@/features/bots';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import type { WireCopyBot } from '@/lib/trade/wireCopyTrade';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { Loaded } from '@/ui/loading/Loaded';
import { GridV4DailyProfitSection } from '../report/GridV4DailyProfitSection';
import { BotClosedBanner } from './BotClosedBanner';
import { CopiesSummary } from './CopiesSummary';

const styles = StyleSheet.create({ content: { paddingTop: 12, paddingBottom: 24 } });

interface Props {
  bot: WireCopyBot;
  copies: LiveData<readonly BotOrder[]>;
}

/** The user's copies of the bot: each is one of their own bots. */
export function OwnCopiesPage({ bot, copies }: Props) {
  // Each of several tells its days by its own menu.
  const [only] = copies.data?.length === 1 ? copies.data : [];
  const $st = useStr();
  return (
    <Loaded of={copies} empty={$st('copy_bot_mine_bot_none')}>
      {(list) => (
        <ScrollView contentContainerStyle={styles.content}>
          <BotClosedBanner bot={bot} copies={list} />
          {list.length > 1 && <CopiesSummary copies={list} />}
          {list.map((copy) => (
            <BotCard key={copy.id} bot={copy} />
          ))}
          {only?.orderType === ExchangeOrderType.gridV4 && (
            <GridV4DailyProfitSection qv_order_id={only.id} qv_order_type={only.orderType} source="copy" />
          )}
        </ScrollView>
      )}
    </Loaded>
  );
}
