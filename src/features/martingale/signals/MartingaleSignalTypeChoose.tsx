/*
 * Lists an immediate start and a delay, followed by the indicators that the service offers for the
 * pair. Each row leads to the page of its signal and passes `configure` along, so this page never
 * calls it itself. The first two rows don't come from the service, and so are in the list even
 * while it loads or after it has failed.
 */
import { useNavigation } from '@react-navigation/native';
import { useStr } from '@/core/i18n/useTranslators';
import { useTradeAPI } from '@/core/market/providerHooks';
import { useRouteParams } from '@/core/navigation/hooks';
import { replaceBy } from '@/core/navigation/navigate';
import { RefreshState } from '@/ui/lists/RefreshFlatList';
import { JumpListPage } from '../parts/JumpListPage';
import { martingaleIds } from '../testIds';
import { useSignalList } from './signalList';

/** Lists the signals that a bot can wait for before each round. */
export default function MartingaleSignalTypeChoose() {
  const $st = useStr();
  const navigation = useNavigation();
  // The empty defaults let the request hook below run even when the page has no parameters. The
  // check of `configure` has to come after the hooks, whose order must be the same on each render.
  const { base = '', quote = '', curSignal, configure } = useRouteParams<'MartingaleSignalTypeChoose'>();
  const { data, loading, refreshFunc } = useSignalList(useTradeAPI(), base, quote);
  if (!configure) return null;
  // The signal's page replaces this one, so that "back" leads from there to the form.
  const row = (type: string, text: string, open: ReturnType<typeof replaceBy>) => ({
    key: type,
    testID: martingaleIds.signal(type),
    text,
    // The action is made when the row is drawn, but nothing moves until it is dispatched here.
    onPress: () => navigation.dispatch(open),
  });
  return (
    <JumpListPage
      title={$st('trade_signal')}
      rows={[
        row(
          'immediately',
          $st('martingale_signal_immediately'),
          replaceBy('MartingaleSignalImmediately', { configure }),
        ),
        row(
          'time_lapse',
          $st('martingale_signal_time_lapse'),
          replaceBy('MartingaleSignalTimeLapse', { configure, signal: curSignal }),
        ),
        ...data.map((signal) =>
          row(signal.signal_type, signal.lang?.title ?? '', replaceBy('MartingaleSignalCommon', { configure, signal })),
        ),
      ]}
      refreshState={loading ? RefreshState.HeaderRefreshing : RefreshState.Idle}
      onRefresh={refreshFunc}
    />
  );
}
