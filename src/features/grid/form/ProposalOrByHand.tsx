import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { BotUnAvailablePage } from '@/features/bots';
import { LoadingView } from '@/ui/loading/LoadingView';
import { SliderTopBar } from '@/ui/tabs/SliderBar';

const styles = StyleSheet.create({ form: { gap: 20 }, waiting: { height: 240 } });

export const FormTab = { ai: 0, manual: 1 } as const;

interface Props<Strategy> {
  tab: number;
  onTab: (tab: number) => void;
  /** Settings that the trade service suggests; nothing while they load, or where there are none. */
  strategy: Strategy | null | undefined;
  isLoading: boolean;
  /** Text for when the service suggests nothing. */
  noneText: string;
  onRetry: () => void;
  renderProposal: (strategy: Strategy) => ReactNode;
  byHand: ReactNode;
}

/** A form with two tabs: settings that the trade service suggests, or settings by hand. */
export function ProposalOrByHand<Strategy extends object>(props: Props<Strategy>) {
  const { tab, onTab, strategy, isLoading, noneText, onRetry, renderProposal, byHand } = props;
  const $st = useStr();
  const proposal = () => {
    if (strategy) return renderProposal(strategy);
    if (!isLoading) return <BotUnAvailablePage desc={noneText} enterText={$st('try_again')} onEnterPress={onRetry} />;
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
        onSelected={onTab}
      />
      {tab === FormTab.ai ? proposal() : byHand}
    </View>
  );
}
