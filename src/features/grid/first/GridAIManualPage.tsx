import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useApiKey } from '@/core/account/useAccount';
import { useAvailableBalance } from '@/core/balances/balanceHooks';
import { useStr } from '@/core/i18n/useTranslators';
import { useTicker } from '@/core/market/tickerHooks';
import { usePageFocused } from '@/core/PageFocusManager';
import { type BotCreateFormProps, BotUnAvailablePage } from '@/features/bots';
import { useGridAIStrategy } from '@/lib/bot-trading/grid/strategies';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import type { ExchangeOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { LoadingView } from '@/ui/loading/LoadingView';
import { SliderTopBar } from '@/ui/tabs/SliderBar';
import { written } from '../form/followedFields';
import type { FirstGridDesk } from './createFirstGrid';
import { GridAIQuickCreateCard } from './GridAIQuickCreateCard';
import { type FirstGridFields, GridBotParamsForm } from './GridBotParamsForm';

const styles = StyleSheet.create({ form: { gap: 20 }, waiting: { height: 213 } });

const Tab = { ai: 0, manual: 1 } as const;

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
  const [tab, setTab] = useState<number>(followed ? Tab.manual : Tab.ai);
  const [fields, setFields] = useState(() => followedFirst(followed));
  const change = (part: Partial<FirstGridFields>) => setFields((before) => ({ ...before, ...part }));
  const latest = useTicker(base, quote)?.latest;
  const balance = useAvailableBalance(usePageFocused(), base, quote, useApiKey());
  const { answer: strategy, isLoading, retry } = useGridAIStrategy(tradeAPI, symbol, ExchangeID.VURUDUZ2);
  const funds = { baseAvailable: balance?.baseAvailable, quoteAvailable: balance?.quoteAvailable };
  const desk: FirstGridDesk = { symbol, tradeAPI, createBot, latest, $st, funds };

  const proposal = () => {
    if (strategy) {
      const price = (value: typeof strategy.high) => NumberCommonUtils.formatterDecimalToStr(value, precision);
      const copy = () => {
        change({ top: price(strategy.high), bottom: price(strategy.low), count: String(strategy.grid_count) });
        setTab(Tab.manual);
      };
      return <GridAIQuickCreateCard strategy={strategy} desk={desk} onCopy={copy} />;
    }
    if (!isLoading) {
      return <BotUnAvailablePage desc={$st('grid_ai_none')} enterText={$st('try_again')} onEnterPress={retry} />;
    }
    return (
      <View style={styles.waiting}>
        <LoadingView />
      </View>
    );
  };
  return (
    <View style={styles.form}>
      <SliderTopBar
        items={[{ text: $st('home_tab_bar_title_ai') }, { text: $st('trade_manual_setting') }]}
        index={tab}
        onSelected={setTab}
      />
      {tab === Tab.ai ? proposal() : <GridBotParamsForm fields={fields} onChange={change} desk={desk} />}
    </View>
  );
}
