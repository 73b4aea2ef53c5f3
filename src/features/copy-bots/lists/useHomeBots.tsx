import { type ReactElement, useEffect, useState } from 'react';
import { View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { report } from '@/core/reports/analytics';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { storedChoice } from '@/core/storage/storedChoice';
import type { CopyBot } from '@/lib/trade/api/copyTradeReads';
import { RobotProfitFilterTimeType, type WireRankedBot } from '@/lib/trade/wireCopyTrade';
import type { RefreshState } from '@/ui/lists/RefreshFlatList';
import { TitleTabs } from '@/ui/tabs/TitleTabs';
import { CopyBotCard } from '../parts/CopyBotCard';
import { PeriodSwitch } from '../parts/PeriodSwitch';
import { RobotProfitRankItem } from '../parts/RobotProfitRankItem';
import { copyIds } from '../testIds';
import { useCopyBots, useRankedBots } from './botLists';
import { useShownPages } from './useShownPages';

const Tab = { copy: 'copy', rank: 'rank' } as const;
type Tab = (typeof Tab)[keyof typeof Tab];
const TITLES = { copy: 'button_check_copy_bot', rank: 'home_bot_profit_rank_title' } as const;

/** A row of the list of bots to copy or of the ranking. */
export interface HomeBot {
  key: string;
  draw: () => ReactElement;
}

const { '7D': WEEK, '24H': DAY } = RobotProfitFilterTimeType;

const copyRow = (item: CopyBot): HomeBot => ({
  key: `copy ${item.qv_order_id}`,
  draw: () => <CopyBotCard item={item} from="Home-discover" />,
});
const rankRow =
  (period: RobotProfitFilterTimeType) =>
  (item: WireRankedBot, index: number): HomeBot => ({
    key: `${period} ${item.qv_order_id}`,
    draw: () => <RobotProfitRankItem item={item} index={index} period={period} />,
  });

interface HomeBots {
  rows: readonly HomeBot[];
  state: RefreshState;
  reload: () => void;
  more: () => void;
  header: ReactElement;
}

/** Whether the ranking was opened on this phone before. */
const rankSeen = storedChoice<boolean>({
  key: LocalStorageKey.KEY_HAD_SHOW_HOME_RANK_GUIDE_NEW,
  read: (stored) => stored === 'true',
  write: String,
});

interface Options {
  /** Whether the user has ever deposited. Until then the ranking stays marked as new. */
  hadDeposit: boolean;
  newTag: ReactElement;
}

/**
 * Lists at the end of HOME: bots that can be copied, and those that earned most. Each list loads when the user first
 * opens it.
 */
export function useHomeBots({ hadDeposit, newTag }: Options): HomeBots {
  const $st = useStr();
  const isRankNew = rankSeen.useChoice() === false;
  const [tab, setTab] = useState<Tab>(Tab.copy);
  const [period, setPeriod] = useState<RobotProfitFilterTimeType>(WEEK);
  const isRank = tab === Tab.rank;
  const copies = useShownPages(useCopyBots(), !isRank);
  const week = useShownPages(useRankedBots(WEEK), isRank && period === WEEK);
  const day = useShownPages(useRankedBots(DAY), isRank && period === DAY);
  const ranked = period === WEEK ? week : day;
  // The ranking counts as seen only for users with a deposit. Whether there is one may not be known yet when the tab is
  // pressed.
  useEffect(() => {
    if (isRank && hadDeposit) rankSeen.choose(true);
  }, [isRank, hadDeposit]);
  const choose = (chosen: Tab) => {
    if (chosen === Tab.rank) report('app_tab_ranking');
    setTab(chosen);
  };
  const choosePeriod = (chosen: RobotProfitFilterTimeType) => {
    report(chosen === WEEK ? 'app_tab_ranking_7d' : 'app_tab_ranking_24h');
    setPeriod(chosen);
  };
  const header = (
    <View>
      <TitleTabs
        tabs={Object.values(Tab).map((key) => ({
          key,
          title: $st(TITLES[key]),
          testID: copyIds.tab(key),
          mark: key === Tab.rank && isRankNew && newTag,
        }))}
        chosen={tab}
        onChoose={choose}
      />
      {isRank && <PeriodSwitch period={period} onChange={choosePeriod} />}
    </View>
  );
  if (isRank) return { ...ranked, rows: ranked.items.map(rankRow(period)), header };
  return { ...copies, rows: copies.items.map(copyRow), header };
}
