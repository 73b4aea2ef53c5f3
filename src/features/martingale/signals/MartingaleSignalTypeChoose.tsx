import { StackActions, useNavigation } from '@react-navigation/native';
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useTradeAPI } from '@/core/market/providerHooks';
import { useRouteParams } from '@/core/navigation/hooks';
import type { RouteParams } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { FormPage } from '@/ui/layout/FormPage';
import { LoadingView } from '@/ui/loading/LoadingView';
import { RowJumpView } from '@/ui/rows/RowJumpView';
import { martingaleIds } from '../testIds';
import { useSignalList } from './signalList';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { gap: 12, paddingTop: 16 },
    row: { backgroundColor: theme.c_F8F9FB_1B1C1F },
    loading: { height: 60 },
  });

type SignalPage = 'MartingaleSignalImmediately' | 'MartingaleSignalTimeLapse' | 'MartingaleSignalCommon';

/** What a bot can wait for before each round. */
export default function MartingaleSignalTypeChoose() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const navigation = useNavigation();
  const { base = '', quote = '', curSignal, configure } = useRouteParams<'MartingaleSignalTypeChoose'>();
  const { data, loading } = useSignalList(useTradeAPI(), base, quote);
  if (!configure) return null;
  // Whoever goes back from a signal comes to the form.
  const open = <P extends SignalPage>(page: P, params: RouteParams[P]) =>
    navigation.dispatch(StackActions.replace(page, params));
  const row = (type: string, name: string, onClick: () => void) => (
    <RowJumpView key={type} testID={martingaleIds.signal(type)} text={name} style={styles.row} onClick={onClick} />
  );
  return (
    <FormPage header={<NavigationHeader title={$st('trade_signal')} />} bodyStyle={styles.body}>
      {row('immediately', $st('martingale_signal_immediately'), () =>
        open('MartingaleSignalImmediately', { configure }),
      )}
      {row('time_lapse', $st('martingale_signal_time_lapse'), () =>
        open('MartingaleSignalTimeLapse', { configure, signal: curSignal }),
      )}
      {data.map((signal) =>
        row(signal.signal_type, signal.lang?.title ?? '', () => open('MartingaleSignalCommon', { configure, signal })),
      )}
      {loading && <LoadingView style={styles.loading} />}
    </FormPage>
  );
}
