import { ScrollView, StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { LiveData } from '@/core/useLive';
import { BotCard } from '@/features/bots';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import type { WireCopyBot } from '@/lib/trade/wireCopyTrade';
import { Loaded } from '@/ui/loading/Loaded';
import { BotClosedBanner } from './BotClosedBanner';
import { CopiesSummary } from './CopiesSummary';

const styles = StyleSheet.create({ content: { paddingTop: 12, paddingBottom: 24 } });

interface Props {
  bot: WireCopyBot;
  copies: LiveData<readonly BotOrder[]>;
}

/** The user's copies of the bot: each is one of their own bots. */
export function OwnCopiesPage({ bot, copies }: Props) {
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
        </ScrollView>
      )}
    </Loaded>
  );
}
