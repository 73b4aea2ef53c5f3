import { StyleSheet } from 'react-native';
import { BalanceEye } from '@/ui/buttons/BalanceEye';
import { assetsIds } from '../testIds';

const styles = StyleSheet.create({
  eye: { height: 44, alignItems: 'flex-end', justifyContent: 'center', paddingHorizontal: 18 },
});

/** Button at the right of a page's title that shows and hides balances. */
export const HeaderEye = () => <BalanceEye testID={assetsIds.eye} style={styles.eye} />;
