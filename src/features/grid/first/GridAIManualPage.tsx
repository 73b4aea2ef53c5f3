/*
 * Keeps the tab and the typed fields of the by-hand form above both tabs, so that a proposal can
 * be copied into the form. The suggested strategy goes to the quick card, whose copy action writes
 * its range and count into the shared fields and then shows the manual tab. Card and form get the
 * same desk, which is put together on each render from the market, the services, the latest price
 * and the spendable balance.
 */
import { useState } from 'react';
import { useSpendable } from '@/core/balances/useSpendable';
import { useStr } from '@/core/i18n/useTranslators';
import { useTicker } from '@/core/market/tickerHooks';
import type { BotCreateFormProps } from '@/features/bots';
import { useGridAIStrategy } from '@/lib/bot-trading/grid/strategies';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import type { ExchangeOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { written } from '../form/followedFields';
import { FormTab, ProposalOrByHand } from '../form/ProposalOrByHand';
import type { FirstGridDesk } from './createFirstGrid';
import { GridAIQuickCreateCard } from './GridAIQuickCreateCard';
import { type FirstGridFields, GridBotParamsForm } from './GridBotParamsForm';

/**
 * An order of another type, or none, gives four empty fields; exchangeGridOrder is read only after
 * the type check.
 */
function followedFirst(order: ExchangeOrder | undefined): FirstGridFields {
  if (order?.orderType !== ExchangeOrderType.grid) return { top: '', bottom: '', count: '', perVolume: '' };
  const { high, low, number, amount } = order.exchangeGridOrder;
  return { top: written(high), bottom: written(low), count: written(number), perVolume: written(amount) };
}

/** Sets up a grid of the first kind: as the bot service proposes it, or by hand. */
export default function GridAIManualPage({ symbol, tradeAPI, createBot, followOrder }: BotCreateFormProps) {
  const $st = useStr();
  const { base, quote, precision } = symbol;
  const followed = followOrder?.order;
  // Following an order of any type opens the manual tab, even when its fields stay empty because
  // it isn't a grid.
  const [tab, setTab] = useState<number>(followed ? FormTab.manual : FormTab.ai);
  // The initializer runs on the first render only, so a followed order that changes later doesn't
  // overwrite what the user typed.
  const [fields, setFields] = useState(() => followedFirst(followed));
  const change = (part: Partial<FirstGridFields>) => setFields((before) => ({ ...before, ...part }));
  const latest = useTicker(base, quote)?.latest;
  const balance = useSpendable(symbol);
  const { data: strategy, isLoading, reload } = useGridAIStrategy(tradeAPI, symbol, ExchangeID.VURUDUZ2);
  const funds = { baseAvailable: balance?.baseAvailable, quoteAvailable: balance?.quoteAvailable };
  const desk: FirstGridDesk = { symbol, tradeAPI, createBot, latest, $st, funds };
  // The amount per order isn't part of the copy, so text already in that field stays. Prices are
  // written with the pair's precision, as the form's price fields expect.
  const copy = ({ high, low, grid_count }: NonNullable<typeof strategy>) => {
    const price = (value: typeof high) => NumberCommonUtils.formatterDecimalToStr(value, precision);
    change({ top: price(high), bottom: price(low), count: String(grid_count) });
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
        <GridAIQuickCreateCard strategy={proposed} desk={desk} onCopy={() => copy(proposed)} />
      )}
      byHand={<GridBotParamsForm fields={fields} onChange={change} desk={desk} />}
    />
  );
}
