/*
 * Shows the first three entries of a bot's investment ranking, with a button that opens the full
 * list. The ranking is asked for under a key built from the bot. Fewer than three entries, or an
 * answer that hasn't come yet, leave the whole section out.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { useAnswer } from '@/lib/common/streamHooks';
import { copyTradeReads } from '@/lib/trade/api/copyTradeReads';
import type { WireCopyBot } from '@/lib/trade/wireCopyTrade';
import { PButton } from '@/ui/buttons/PButton';
import { CopierRow } from '../parts/CopierRow';
import { copyIds } from '../testIds';
import { Section } from './Section';

const SHOWN = 3;

/** Users who have invested most in copies of the bot. Hidden while there are fewer than three. */
export function TopCopiers({ bot }: { bot: WireCopyBot }) {
  const $st = useStr();
  const { qv_order_id, qv_order_type } = bot;
  // The key holds invest_num beside the order id, so a ranking read for an earlier count isn't
  // reused under the same key once the count changes.
  const { data } = useAnswer(`${qv_order_id} ${bot.invest_num}`, () =>
    copyTradeReads.queryCopyTradeInvestmentRanking(bot),
  );
  const copiers = data?.items ?? [];
  if (copiers.length < SHOWN) return null;
  return (
    <Section title={$st('copy_top_copiers')}>
      {copiers.slice(0, SHOWN).map((copier, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a place is what the row is
        <CopierRow key={place} copier={copier} index={place} />
      ))}
      {copiers.length >= SHOWN && (
        <PButton
          small
          block
          type="cancelV2"
          testID={copyIds.allCopiers}
          text={$st('copy_all_copiers')}
          onPress={() => navigate('CopyBotRank', { qv_order_id, qv_order_type })}
        />
      )}
    </Section>
  );
}
