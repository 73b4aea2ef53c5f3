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

/**
 * Form for a portfolio that is kept in balance, of two coins or of several. The page's name tells which, or the user
 * chooses.
 */
export default function SRTrading(props: BotCreateFormProps) {
  const $st = useStr();
  const [subType, setSubType] = useState(() =>
    [double_coins, multi_coins].find((type) => props.page.endsWith(`_${type}`)),
  );
  // The coins of a copied bot are looked up among the markets.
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
