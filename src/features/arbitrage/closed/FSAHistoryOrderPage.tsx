import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useApiKey } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { BotHistoryList } from '@/features/bots';
import { SignInPromptView } from '@/features/sign-in';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';

const { fsa, cm_fsa, reverse_fsa } = ExchangeOrderType;
const ARBITRAGE = [fsa, cm_fsa, reverse_fsa];

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: theme.bgSub },
    prompt: { paddingTop: 60 },
  });

/** Bots of some types that have ended, with their results. */
export default function FSAHistoryOrderPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { top } = useSafeAreaInsets();
  const { orderTypes = ARBITRAGE } = useRouteParams<'FSAHistoryOrderPage'>();
  const apiKey = useApiKey();
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <NavigationHeader title={$st('fsa_closed_bots')} />
      {apiKey ? (
        <BotHistoryList orderTypes={orderTypes} emptyText={$st('not_created_arbitrage_order')} />
      ) : (
        <View style={styles.prompt}>
          <SignInPromptView />
        </View>
      )}
    </View>
  );
}
