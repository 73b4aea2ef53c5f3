/*
 * Owns the state of the spot grid form, above both of its tabs: the open tab, the wanted period
 * and one set of fields per tab. The proposal for the symbol is requested here, and
 * `ProposalOrByHand` decides from it what the first tab shows. Settings pass from the proposal to
 * the manual form through `copyToManual`.
 */
import { useState } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import type { BotCreateFormProps } from '@/features/bots';
import { useAnswer } from '@/lib/common/streamHooks';
import { requireAIStrategyWithSymbol } from '@/lib/trade/api/aiStrategy';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { GridTradingClassicAI } from './GridTradingClassicAI';
import { GridTradingClassicManual } from './GridTradingClassicManual';
import { FormTab, ProposalOrByHand } from './ProposalOrByHand';
import { useGridFields } from './useGridFields';

/** Sets up a spot grid: as the trade service proposes it, or by hand. */
export default function GridTradingClassic(props: BotCreateFormProps) {
  const $st = useStr();
  // Someone who follows an order begins in the tab whose fields are filled from it. This is read
  // on the first render only.
  const [tab, setTab] = useState<number>(props.followOrder?.order ? FormTab.manual : FormTab.ai);
  // Only a wish. If it is 30 and the proposal offers 7 and 14, the form gets 7; without options it
  // gets `undefined`.
  const [period, setPeriod] = useState(props.options.defaultAiPeriod);
  const { base, quote } = props.symbol;
  const proposals = useAnswer(`${base}/${quote}`, () => requireAIStrategyWithSymbol(ExchangeID.VURUDUZ2, base, quote));
  const { isLoading, data: strategy, reload } = proposals;
  // Entries in one tab are kept while the user looks at the other one.
  const [aiFields, changeAi] = useGridFields();
  const [manualFields, changeManual, changeAdvanced] = useGridFields(props.followOrder);
  // Names only the range and the count, so the change says nothing of an amount or advanced
  // settings entered by hand.
  const copyToManual = (top: string, bottom: string, count: string) => {
    changeManual({ top, bottom, count });
    setTab(FormTab.manual);
  };
  return (
    <ProposalOrByHand
      tab={tab}
      onTab={setTab}
      strategy={strategy}
      isLoading={isLoading}
      noneText={$st('grid_ai_none')}
      onRetry={reload}
      renderProposal={(proposed) => (
        <GridTradingClassicAI
          {...props}
          strategy={proposed}
          period={(proposed.options?.find((each) => each.period === period) ?? proposed.options?.[0])?.period}
          onPeriod={setPeriod}
          fields={aiFields}
          onChange={changeAi}
          copyToManual={copyToManual}
        />
      )}
      byHand={
        <GridTradingClassicManual
          {...props}
          fields={manualFields}
          onChange={changeManual}
          onAdvancedChange={changeAdvanced}
        />
      }
    />
  );
}
