/*
 * Shows a ranking of bots for a period that the user can switch. The page holds the period and
 * hands it to the switch, to the list's query and to each row, so all three agree.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { RobotProfitFilterTimeType } from '@/lib/trade/wireCopyTrade';
import { TitledPage } from '@/ui/layout/TitledPage';
import { CommonRefreshList } from '@/ui/lists/CommonRefreshList';
import { useRankedBots } from '../lists/botLists';
import { PeriodSwitch } from '../parts/PeriodSwitch';
import { RobotProfitRankItem } from '../parts/RobotProfitRankItem';

const styles = StyleSheet.create({ list: { paddingTop: 4 } });

/**
 * The hook's result is spread first, so the props written after it win.
 */
function RobotProfitRankList({ period }: { period: RobotProfitFilterTimeType }) {
  return (
    <CommonRefreshList
      {...useRankedBots(period)}
      style={styles.list}
      keyExtractor={({ qv_order_id }) => qv_order_id}
      ItemSeparatorComponent={null}
      renderItem={({ item, index }) => <RobotProfitRankItem item={item} index={index} period={period} />}
    />
  );
}

/** Ranking of the bots that earned most. */
export default function RobotProfitRankPage() {
  const $st = useStr();
  // The period is also the list's key: choosing another one mounts a new list, without the old
  // one's state.
  const [period, setPeriod] = useState<RobotProfitFilterTimeType>(RobotProfitFilterTimeType['7D']);
  return (
    <TitledPage title={$st('home_bot_profit_rank_title')}>
      <PeriodSwitch period={period} onChange={setPeriod} />
      <RobotProfitRankList key={period} period={period} />
    </TitledPage>
  );
}
