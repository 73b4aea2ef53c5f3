/*
 * Holds the state of both tabs of the infinity form and passes it down, so the views for the
 * proposal and for entries by hand can come and go without losing input. Both create through the
 * same hook and share its busy flag. A proposal can also be copied into the manual fields, which
 * switches the tab.
 */
import { useState } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import type { BotCreateFormProps } from '@/features/bots';
import { useIGAIStrategy } from '@/lib/bot-trading/grid/infinityQueries';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { FormTab, ProposalOrByHand } from '../form/ProposalOrByHand';
import { IGAIItemView } from './IGAIItemView';
import { IGManualItemView } from './IGManualItemView';
import { useCreateInfinity } from './useCreateInfinity';
import { EMPTY_INFINITY, followedInfinity, type InfinityFields } from './useInfinityParams';

/** Sets up a grid without an upper price: as the trade service proposes it, or by hand. */
export default function GridTradingInfinity(props: BotCreateFormProps) {
  const { symbol, tradeAPI } = props;
  const $st = useStr();
  // A followed order brings its own settings, so the form opens on the tab that shows them.
  const [tab, setTab] = useState<number>(props.followOrder?.order ? FormTab.manual : FormTab.ai);
  const { strategy, isLoading, reload } = useIGAIStrategy(symbol, { market: ExchangeID.VURUDUZ2, tradeAPI });
  // Entries in one tab are kept while the user looks at the other one.
  const [amount, setAmount] = useState<InfinityFields['amount']>();
  // The initializer runs on the first render only; a later change of `followOrder` doesn't
  // overwrite what the user has typed.
  const [fields, setFields] = useState(() => followedInfinity(props.followOrder));
  const change = (part: Partial<InfinityFields>) => setFields((before) => ({ ...before, ...part }));
  // Clears the entries of both tabs, but leaves the stop prices and the choice of paying coins as
  // they are.
  const empty = () => {
    const { low, profit, amount } = EMPTY_INFINITY;
    setAmount(undefined);
    change({ low, profit, amount });
  };
  const { create, isBusy } = useCreateInfinity(props, empty);
  // Only the lower price and the profit are taken over. An amount already entered in the manual
  // tab stays.
  const copyToManual = (low: string, profit: string) => {
    change({ low, profit });
    setTab(FormTab.manual);
  };
  return (
    <ProposalOrByHand
      tab={tab}
      onTab={setTab}
      strategy={strategy}
      isLoading={isLoading}
      noneText={$st('trade_symbol_ai_no_result')}
      onRetry={reload}
      renderProposal={(proposed) => (
        <IGAIItemView
          {...props}
          strategy={proposed}
          amount={amount}
          onAmount={setAmount}
          copyToManual={copyToManual}
          isBusy={isBusy}
          onCreate={create}
        />
      )}
      byHand={<IGManualItemView {...props} fields={fields} onChange={change} isBusy={isBusy} onCreate={create} />}
    />
  );
}
