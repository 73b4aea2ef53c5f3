import { useStr } from '@/core/i18n/useTranslators';
import { arbitrageIds } from '../testIds';
import { PERIODS, type Period } from './fundingList';
import { ListButton } from './ListButton';

interface Props {
  period: Period;
  onChange: (period: Period) => void;
}

/** Button that changes the period over which a list averages its funding rates. */
export function PeriodButton({ period, onChange }: Props) {
  const $st = useStr();
  return (
    <ListButton
      testID={arbitrageIds.period}
      items={PERIODS}
      value={period}
      titleOf={({ days }) => $st('market_page_arbitrage_annualized', { annualized: days })}
      onChange={onChange}
    />
  );
}
