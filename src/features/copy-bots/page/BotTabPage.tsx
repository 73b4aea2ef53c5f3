/*
 * Stacks the sections about one bot in a single scrolling page. The bot is handed to each section,
 * which draws its own part of it, while the user's copies matter only to the banner for a closed
 * bot.
 */
import { ScrollView, StyleSheet } from 'react-native';
import type { LiveData } from '@/core/useLive';
import type { CopyBot } from '@/lib/trade/api/copyTradeReads';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { feedParts } from '../feedParts';
import { GridV4DailyProfitSection } from '../report/GridV4DailyProfitSection';
import { BotClosedBanner } from './BotClosedBanner';
import { BotFeatures } from './BotFeatures';
import { CopyBotPerformanceSection } from './CopyBotPerformanceSection';
import { CopyBotSettings } from './CopyBotSettings';
import { TopCopiers } from './TopCopiers';

const styles = StyleSheet.create({ content: { paddingTop: 12, paddingBottom: 24 } });

interface Props {
  bot: CopyBot;
  /**
   * Live, so it may have no data yet. The banner then gets an empty list and mentions no running
   * copies until they arrive.
   */
  copies: LiveData<readonly BotOrder[]>;
}

/** Tab with all that helps the user decide whether to copy the bot. */
export function BotTabPage({ bot, copies }: Props) {
  const { qv_order_id, qv_order_type } = bot;
  // Looked up while drawing and may be absent, in which case the page simply goes without that
  // section.
  const { Latest } = feedParts();
  return (
    <ScrollView contentContainerStyle={styles.content}>
      <BotClosedBanner bot={bot} copies={copies.data ?? []} />
      <CopyBotPerformanceSection bot={bot} />
      <CopyBotSettings bot={bot} />
      {qv_order_type === ExchangeOrderType.gridV4 && (
        <GridV4DailyProfitSection {...{ qv_order_id, qv_order_type }} source="bot" />
      )}
      <BotFeatures bot={bot} />
      {Latest && <Latest bot={bot} />}
      <TopCopiers bot={bot} />
    </ScrollView>
  );
}
