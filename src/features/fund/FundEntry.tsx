import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { WayRow } from '@/ui/rows/WayRow';
import { fundIds } from './testIds';

/** The way to the fund among everything that earns. */
export function FundEntry() {
  const $st = useStr();
  return (
    <WayRow
      isCard
      testID={fundIds.entry}
      icon="lineChart"
      title={$st('fm_arbitrage_title')}
      text={$st('fm_arbitrage_entry_text')}
      onPress={() => navigate('FMListPage')}
    />
  );
}
