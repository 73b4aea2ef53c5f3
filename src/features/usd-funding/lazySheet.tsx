import { StyleSheet } from 'react-native';
import { lazyScreenWith } from '@/ui/lazyScreen';
import { LoadingView } from '@/ui/loading/LoadingView';

export type { SheetOrigin } from './sheet/DepositWithdrawSheet';
export type { DepositOptions } from './sheet/useDollarWays';

const styles = StyleSheet.create({ waiting: { flex: 0, height: 380 } });

/** Loads the sheet when it first opens: the screens that lead to it are loaded at the app's start. */
export const DepositWithdrawSheet = lazyScreenWith(
  'usdFunding',
  'funds',
  'dollars',
  'identity',
)(
  () => import('./sheet/DepositWithdrawSheet'),
  () => <LoadingView style={styles.waiting} />,
);
