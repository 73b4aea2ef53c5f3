/*
 * Asks for the user's finished bots to tell newcomers from users who merely have none running.
 */
import { View } from 'react-native';
import { useApiKey } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { useTradeAPI } from '@/core/market/providerHooks';
import { useAnswer } from '@/lib/common/streamHooks';
import { ListEmptyView } from '@/ui/lists/ListEmptyView';
import { isBot } from '../kinds';
import { botIds } from '../testIds';
import { BotListLoading } from './BotListLoading';
import { FirstBotView } from './FirstBotView';

/** Stands in place of the list while no bot runs. Users who have had a bot aren't asked for their first. */
export function NoBotsView({ onCreate }: { onCreate: () => void }) {
  const $st = useStr();
  const api = useTradeAPI();
  // The account's key is part of the name of the question, so that one account's answer isn't
  // taken for another's.
  const { data: ended, failure } = useAnswer(`ended bots of ${useApiKey()?.key_id}`, () =>
    api.queryAllBotOrdersV4({ status: 'finished' }),
  );
  if (!ended && !failure) return <BotListLoading />;
  // Only an answer without any bot proves a newcomer. After a failure this stays unknown, so the
  // neutral view below is shown, which suits both.
  if (ended && !ended.orders.some(isBot)) return <FirstBotView onPress={onCreate} />;
  return (
    <View testID={botIds.none}>
      <ListEmptyView text={$st('bot_none_runs')} buttonText={$st('create_new_bot')} onPress={onCreate} />
    </View>
  );
}
