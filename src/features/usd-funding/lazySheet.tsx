import { StyleSheet } from 'react-native';
import { lazyScreenWith } from '@/ui/lazyScreen';
import { LoadingView } from '@/ui/loading/LoadingView';

export type { SheetOrigin } from './sheet/DepositWithdrawSheet';
export type { DepositOptions } from './sheet/useDollarWays';

const styles = StyleSheet.create({ waiting: { flex: 0, height: 380 } });

/** Loads when somebody first asks for it: the screens that lead here are those of the start. */
export const DepositWithdrawSheet = lazyScreenWith(
  'usdFunding',
  'funds',
  'dollars',
  'identity',
)(
  () => import('./sheet/DepositWithdrawSheet'),
  () => <LoadingView style={styles.waiting} />,
);
