import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { type BotCreateFormProps, BotUnAvailablePage } from '@/features/bots';
import { useAnswer } from '@/lib/common/streamHooks';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { LoadingView } from '@/ui/loading/LoadingView';
import { SliderTopBar } from '@/ui/tabs/SliderBar';
import { requireAIStrategyWithSymbol } from './aiStrategy';
import { GridTradingClassicAI } from './GridTradingClassicAI';
import { GridTradingClassicManual } from './GridTradingClassicManual';
import { useGridFields } from './useGridFields';

const styles = StyleSheet.create({ form: { gap: 20 }, waiting: { height: 240 } });

const Tab = { ai: 0, manual: 1 } as const;

/** Sets up a spot grid: as the trade service proposes it, or by hand. */
export default function GridTradingClassic(props: BotCreateFormProps) {
  const $st = useStr();
  const followed = props.followOrder?.order;
  const [tab, setTab] = useState<number>(followed ? Tab.manual : Tab.ai);
  const [period, setPeriod] = useState(props.options.defaultAiPeriod);
  const { base, quote } = props.symbol;
  const proposals = useAnswer(`${base}/${quote}`, () => requireAIStrategyWithSymbol(ExchangeID.VURUDUZ2, base, quote));
  const { isLoading, answer: strategy, retry } = proposals;
  // What is typed into a tab outlives a look at the other one.
  const [aiFields, changeAi] = useGridFields();
  const [manualFields, changeManual, changeAdvanced] = useGridFields(followed);
  const copyToManual = (top: string, bottom: string, count: string) => {
    changeManual({ top, bottom, count });
    setTab(Tab.manual);
  };
  const proposal = () => {
    if (strategy) {
      return (
        <GridTradingClassicAI
          {...props}
          strategy={strategy}
          period={(strategy.options?.find((each) => each.period === period) ?? strategy.options?.[0])?.period}
          onPeriod={setPeriod}
          fields={aiFields}
          onChange={changeAi}
          copyToManual={copyToManual}
        />
      );
    }
    if (!isLoading)
      return <BotUnAvailablePage desc={$st('grid_ai_none')} enterText={$st('try_again')} onEnterPress={retry} />;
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
        <GridTradingClassicManual
          {...props}
          fields={manualFields}
          onChange={changeManual}
          onAdvancedChange={changeAdvanced}
        />
      )}
    </View>
  );
}
