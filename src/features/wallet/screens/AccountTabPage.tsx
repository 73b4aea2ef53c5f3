import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAccountInfo } from '@/core/account/useAccount';
import { useTheme } from '@/core/theme/useTheme';
import { LoadingView } from '@/ui/loading/LoadingView';
import { SignedOutAccountPage } from '../parts/SignedOutAccountPage';
import { SpotBalanceList } from '../parts/SpotBalanceList';

const styles = StyleSheet.create({ page: { flex: 1 } });

/** The ACCOUNT tab: the wallet or, for signed-out users, the buttons to sign in and to create an account. */
export default function AccountTabPage() {
  const theme = useTheme();
  const { top } = useSafeAreaInsets();
  const { isInitialized, userId } = useAccountInfo();
  if (!isInitialized) return <LoadingView />;
  if (!userId) return <SignedOutAccountPage />;
  return (
    <View style={[styles.page, { paddingTop: top, backgroundColor: theme.bgSub }]}>
      <SpotBalanceList key={userId} />
    </View>
  );
}
