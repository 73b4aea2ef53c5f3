import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { WayRow } from '@/ui/rows/WayRow';
import { fundIds } from './testIds';

/** Card that opens the fund, on the page of all products that earn something. */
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
