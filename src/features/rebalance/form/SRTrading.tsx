import { useState } from 'react';
import { View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useExchangeSymbolData } from '@/core/market/symbolHooks';
import { type BotCreateFormProps, TradingSubCard } from '@/features/bots';
import { SmartRebalanceSubType } from '@/lib/trade/wireBotSettings';
import { MarketsPending } from '@/ui/loading/MarketsPending';
import { SRDoubleTrading } from './SRDoubleTrading';
import { SRMultiTrading } from './SRMultiTrading';

const { double_coins, multi_coins } = SmartRebalanceSubType;

/** Sets up a portfolio that keeps its balance, in the mode that the page names or that is chosen here. */
export default function SRTrading(props: BotCreateFormProps) {
  const $st = useStr();
  const [subType, setSubType] = useState(() =>
    [double_coins, multi_coins].find((type) => props.page.endsWith(`_${type}`)),
  );
  // A copied bot finds its coins among the markets.
  if (!useExchangeSymbolData()) return <MarketsPending />;
  if (subType === double_coins) return <SRDoubleTrading {...props} />;
  if (subType === multi_coins) return <SRMultiTrading {...props} />;
  return (
    <View>
      <TradingSubCard
        key_type={double_coins}
        icon="coins"
        title={$st('sr_double_mode')}
        desc={$st('sr_double_mode_desc')}
        onPress={setSubType}
      />
      <TradingSubCard
        key_type={multi_coins}
        icon="pieChart"
        title={$st('sr_multi_mode')}
        desc={$st('sr_multi_mode_desc')}
        onPress={setSubType}
      />
    </View>
  );
}
