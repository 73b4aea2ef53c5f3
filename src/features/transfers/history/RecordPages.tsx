import { useGlobalConfig } from '@/core/config/configFiles';
import { useStr } from '@/core/i18n/useTranslators';
import { IndicatorViewPager } from '@/ui/tabs/IndicatorViewPager';
import { PageTitles } from '@/ui/tabs/PageTitles';
import { RECORD_KINDS, type RecordsProps, RewardRecords } from './recordKinds';

interface Props extends RecordsProps {
  /** Name of the list that is shown. It can be one that only the other direction has. */
  chosen?: string;
  onChoose: (name?: string) => void;
}

/** Lists of deposits or withdrawals, side by side. */
export function RecordPages({ type, chosen, onChoose, defaultChannel }: Props) {
  const $st = useStr();
  const rewards = useGlobalConfig((config) => config.dw?.d?.history?.extraTypes);
  const pages = RECORD_KINDS.map(({ name, title, Records, Missing }) => ({
    names: [`deposit${name}Record`, `withdraw${name}Record`],
    title: $st(title),
    page: (
      <Records
        key={name}
        type={type}
        defaultChannel={defaultChannel}
        Header={type === 'deposit' ? Missing : undefined}
      />
    ),
  }));
  if (type === 'deposit') {
    for (const { title, ...reward } of rewards ?? []) {
      pages.push({ names: [title], title, page: <RewardRecords key={title} {...reward} /> });
    }
  }
  // The lists of rewards may load after the page was opened on one of them.
  const index = pages.findIndex(({ names }) => chosen !== undefined && names.includes(chosen));
  return (
    <IndicatorViewPager
      page={Math.max(index, 0)}
      onPageSelected={({ position }) => onChoose(pages[position]?.names[0])}
      indicator={pages.length > 1 ? <PageTitles titles={pages.map(({ title }) => title)} /> : undefined}
    >
      {pages.map(({ page }) => page)}
    </IndicatorViewPager>
  );
}
