/*
 * Lists ended arbitrage bots for a user with an API key, and shows a sign-in prompt to anyone
 * else. The route may narrow the list to certain order types.
 */
import { StyleSheet, View } from 'react-native';
import { useApiKey } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { BotHistoryList } from '@/features/bots';
import { SignInPromptView } from '@/features/sign-in';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { TitledPage } from '@/ui/layout/TitledPage';

const { fsa, cm_fsa, reverse_fsa } = ExchangeOrderType;
/**
 * Used when the route names no types, and includes the reverse kind, which the create screen has
 * no tab for.
 */
const ARBITRAGE = [fsa, cm_fsa, reverse_fsa];

const styles = StyleSheet.create({
  prompt: { paddingTop: 60 },
});

/** Page that lists bots of some types that have ended, with their results. */
export default function FSAHistoryOrderPage() {
  const $st = useStr();
  const { orderTypes = ARBITRAGE } = useRouteParams<'FSAHistoryOrderPage'>();
  // The list is mounted just when a key exists, so it isn't rendered for a signed-out user.
  const apiKey = useApiKey();
  return (
    <TitledPage title={$st('fsa_closed_bots')}>
      {apiKey ? (
        <BotHistoryList orderTypes={orderTypes} emptyText={$st('not_created_arbitrage_order')} />
      ) : (
        <View style={styles.prompt}>
          <SignInPromptView />
        </View>
      )}
    </TitledPage>
  );
}
