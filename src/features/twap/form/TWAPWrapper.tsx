import { ScrollView } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { TradingSubCard } from '@/features/bots';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';

const { twap, aip } = ExchangeOrderType;

/** Asks whether an order in equal pieces ends after a number of pieces, or continues until the user stops it. */
export function TWAPWrapper({ onTypeChanged }: { onTypeChanged: (type: typeof twap | typeof aip) => void }) {
  const $st = useStr();
  return (
    <ScrollView>
      <TradingSubCard
        key_type={twap}
        icon="clock"
        title={$st('twap_fix_number_mode')}
        desc={$st('twap_fix_number_mode_desc')}
        onPress={onTypeChanged}
      />
      <TradingSubCard
        key_type={aip}
        icon="refresh"
        title={$st('twap_perpetual_mode')}
        desc={$st('twap_perpetual_mode_desc')}
        onPress={onTypeChanged}
      />
    </ScrollView>
  );
}
