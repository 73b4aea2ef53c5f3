/*
 * Puts a rebalance bot and the rule item made from it into a context, and shows the bot's tabs
 * inside it. A tab reads both from the context and so needs no props of its own for them.
 */
import { useMemo } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { type BotDetailProps, BotTabs, botTabOf } from '@/features/bots';
import { ruleItemOf } from '@/lib/bot-trading/rebalance/ruleItems';
import type { Rebalance } from '../rebalanceBot';
import { SROrderBalanceTab } from './holdings/SROrderBalanceTab';
import { SROrderParamsTab } from './params/SROrderParamsTab';
import { RebalanceDetailContext } from './rebalanceDetail';
import { SROrderRecordsTab } from './records/SROrderRecordsTab';
import { RebalanceTab } from './routes';
import { rebalanceDetailIds } from './testIds';

const { SROrderIncome, SROrderBalance, SROrderParams } = RebalanceTab;

const tab = botTabOf(rebalanceDetailIds.tab);

/**
 * Built once outside the component, so the tabs stay the same objects over all renders of the
 * page.
 */
const TABS = [
  tab(SROrderIncome, 'future_history_trade', SROrderRecordsTab),
  tab(SROrderBalance, 'sr_hold_coin_change', SROrderBalanceTab),
  tab(SROrderParams, 'grid_pro_detail_indicator_parameter', SROrderParamsTab),
];

/** Page of a portfolio, with tabs for what the bot did, what it holds, and its settings. */
export default function SmartRebalanceDetail({ bot }: BotDetailProps<Rebalance['orderType']>) {
  const $st = useStr();
  // Without the memo, each render would give the context a new object and draw all its readers
  // again, even when neither the bot nor the language had changed.
  const detail = useMemo(() => ({ bot, rule: ruleItemOf(bot, $st) }), [bot, $st]);
  return (
    <RebalanceDetailContext value={detail}>
      <BotTabs tabs={TABS} />
    </RebalanceDetailContext>
  );
}
