/*
 * Chooses between the ladder of live orders and a page that explains their absence. The ladder
 * needs a submitted bot that isn't waiting, has no gridWork and isn't paused. Among the others, a
 * pause takes precedence over the general state view.
 */
import { ScrollView } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { isWaiting } from '@/features/bots';
import { ExchangeOrderStatus } from '@/lib/trade/wireOrderStates';
import { gridWork } from '../../gridWork';
import { isPaused } from '../../operations/pauseOperations';
import { useOrderDetailEnv } from '../orderDetailEnv';
import { GridPlacedComponent } from './GridPlacedComponent';
import { GridStateView } from './GridStateView';
import { PausedView } from './PausedView';
import { PlacedHeader } from './PlacedHeader';

/** The grid's open orders, or why it has none. */
export function GridProPlacedPage() {
  const { bot } = useOrderDetailEnv();
  const $st = useStr();
  const rests = isPaused(bot);
  const isAtWork = bot.state === ExchangeOrderStatus.submitted && !isWaiting(bot) && !gridWork(bot, $st);
  // Returned without PlacedHeader, since the ladder draws that in its own list header.
  if (isAtWork && !rests) return <GridPlacedComponent />;
  return (
    <ScrollView>
      <PlacedHeader />
      {rests ? <PausedView bot={bot} /> : <GridStateView />}
    </ScrollView>
  );
}
