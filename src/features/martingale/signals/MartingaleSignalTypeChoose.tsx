import { StackActions, useNavigation } from '@react-navigation/native';
import { useStr } from '@/core/i18n/useTranslators';
import { useTradeAPI } from '@/core/market/providerHooks';
import { useRouteParams } from '@/core/navigation/hooks';
import type { RouteParams } from '@/core/navigation/routes';
import { RefreshState } from '@/ui/lists/RefreshFlatList';
import { JumpListPage } from '../parts/JumpListPage';
import { martingaleIds } from '../testIds';
import { useSignalList } from './signalList';

type SignalPage = 'MartingaleSignalImmediately' | 'MartingaleSignalTimeLapse' | 'MartingaleSignalCommon';

/** What a bot can wait for before each round. */
export default function MartingaleSignalTypeChoose() {
  const $st = useStr();
  const navigation = useNavigation();
  const { base = '', quote = '', curSignal, configure } = useRouteParams<'MartingaleSignalTypeChoose'>();
  const { data, loading, refreshFunc } = useSignalList(useTradeAPI(), base, quote);
  if (!configure) return null;
  // Whoever goes back from a signal comes to the form.
  const row = <P extends SignalPage>(type: string, text: string, page: P, params: RouteParams[P]) => ({
    key: type,
    testID: martingaleIds.signal(type),
    text,
    onPress: () => navigation.dispatch(StackActions.replace(page, params)),
  });
  return (
    <JumpListPage
      title={$st('trade_signal')}
      rows={[
        row('immediately', $st('martingale_signal_immediately'), 'MartingaleSignalImmediately', { configure }),
        row('time_lapse', $st('martingale_signal_time_lapse'), 'MartingaleSignalTimeLapse', {
          configure,
          signal: curSignal,
        }),
        ...data.map((signal) =>
          row(signal.signal_type, signal.lang?.title ?? '', 'MartingaleSignalCommon', { configure, signal }),
        ),
      ]}
      refreshState={loading ? RefreshState.HeaderRefreshing : RefreshState.Idle}
      onRefresh={refreshFunc}
    />
  );
}
