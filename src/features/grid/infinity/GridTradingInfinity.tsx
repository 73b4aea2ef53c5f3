import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { type BotCreateFormProps, BotUnAvailablePage } from '@/features/bots';
import { useIGAIStrategy } from '@/lib/bot-trading/grid/infinityQueries';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { LoadingView } from '@/ui/loading/LoadingView';
import { SliderTopBar } from '@/ui/tabs/SliderBar';
import { IGAIItemView } from './IGAIItemView';
import { IGManualItemView } from './IGManualItemView';
import { useCreateInfinity } from './useCreateInfinity';
import { EMPTY_INFINITY, followedInfinity, type InfinityFields } from './useInfinityParams';

const styles = StyleSheet.create({ form: { gap: 20 }, waiting: { height: 240 } });

const Tab = { ai: 0, manual: 1 } as const;

/** Sets up a grid without an upper price: as the trade service proposes it, or by hand. */
export default function GridTradingInfinity(props: BotCreateFormProps) {
  const { symbol, tradeAPI } = props;
  const $st = useStr();
  const [tab, setTab] = useState<number>(props.followOrder?.order ? Tab.manual : Tab.ai);
  const { strategy, isLoading, retry } = useIGAIStrategy(symbol, { market: ExchangeID.VURUDUZ2, tradeAPI });
  // What is typed into a tab outlives a look at the other one.
  const [amount, setAmount] = useState<InfinityFields['amount']>();
  const [fields, setFields] = useState(() => followedInfinity(props.followOrder));
  const change = (part: Partial<InfinityFields>) => setFields((before) => ({ ...before, ...part }));
  const empty = () => {
    const { low, profit, amount } = EMPTY_INFINITY;
    setAmount(undefined);
    change({ low, profit, amount });
  };
  const { create, isBusy } = useCreateInfinity(props, empty);
  const copyToManual = (low: string, profit: string) => {
    change({ low, profit });
    setTab(Tab.manual);
  };
  const proposal = () => {
    if (strategy) {
      return (
        <IGAIItemView
          {...props}
          strategy={strategy}
          amount={amount}
          onAmount={setAmount}
          copyToManual={copyToManual}
          isBusy={isBusy}
          onCreate={create}
        />
      );
    }
    if (!isLoading) {
      return (
        <BotUnAvailablePage desc={$st('trade_symbol_ai_no_result')} enterText={$st('try_again')} onEnterPress={retry} />
      );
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
      {tab === Tab.ai ? (
        proposal()
      ) : (
        <IGManualItemView {...props} fields={fields} onChange={change} isBusy={isBusy} onCreate={create} />
      )}
    </View>
  );
}
