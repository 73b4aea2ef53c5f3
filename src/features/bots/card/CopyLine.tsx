/*
 * Shows a line of text on the card of a copy, and nothing on other cards. While the copy runs and
 * its card is visible on a focused page, the line follows a polled stream that tells whether the
 * source bot was closed. The streams are kept in a map outside the component, under the id of the
 * source bot's order, so that cards with the same source find the same stream.
 */
import { StyleSheet } from 'react-native';
import { catchError, EMPTY, map, type Observable, takeWhile } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { usePageFocused } from '@/core/PageFocusManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { poll, shareLatest } from '@/lib/common/polling';
import { useLatest } from '@/lib/common/streamHooks';
import { copyTradeReads } from '@/lib/trade/api/copyTradeReads';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { OrderFollowType } from '@/lib/trade/wireBotSettings';
import { BotOrderStatus } from '@/lib/trade/wireCopyTrade';
import { Text } from '@/ui/text/Text';
import { botIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    text: { marginBottom: 10, fontSize: 12, lineHeight: 17, color: theme.accentSub },
    ended: { color: theme.errorText },
  });

const LOOKS_EVERY = 60_000;

const endings = new Map<string, Observable<boolean>>();

/**
 * Whether somebody else's bot has ended. The cards of all its copies share the requests, which go on while one of the
 * cards is seen.
 */
function endingOf(qv_order_id: string, qv_order_type: BotOrder['orderType']): Observable<boolean> {
  // A failed request ends without a value rather than with an error, so a failure is never taken
  // for an answer about the bot.
  const ask = () =>
    copyTradeReads.queryOrderFeedListTradingBotOrder({ qv_order_id, qv_order_type }).pipe(catchError(() => EMPTY));
  // The flag of takeWhile lets the first true through before the stream completes: answers of
  // false, false, true all reach the cards, and then the polling ends. Without the flag, the true
  // would be swallowed and no card would learn of the ending.
  const ending =
    endings.get(qv_order_id) ??
    poll(LOOKS_EVERY, ask).pipe(
      map(({ order_status }) => order_status === BotOrderStatus.close),
      takeWhile((hasEnded) => !hasEnded, true),
      shareLatest(),
    );
  endings.set(qv_order_id, ending);
  return ending;
}

/** Line on the card of a copy: its number, the name of the copied bot, and whether that bot has ended. */
export function CopyLine({ bot, visible }: { bot: BotOrder; visible: boolean }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const isFocused = usePageFocused();
  const { copyType, copyFrom = '', copyNumber = 0, botName: name, orderType, isRunning } = bot;
  const isCopy = copyType === OrderFollowType.copy_trade && copyFrom !== '' && name !== undefined;
  const isAsked = isCopy && isRunning && isFocused && visible;
  // No stream is passed while nothing needs to be asked. The last condition hides the notice once
  // the copy itself has stopped.
  const hasEnded = useLatest(isAsked ? endingOf(copyFrom, orderType) : undefined, copyFrom) && isRunning;
  // Stands after the hooks, since React needs them to run in the same order at each draw.
  if (!isCopy) return null;
  return (
    <Text testID={botIds.copyOf} style={styles.text}>
      {$st('bot_copy_of', { number: copyNumber, name })}
      {hasEnded && (
        <>
          {' · '}
          <Text style={styles.ended}>{$st('bot_copied_has_ended')}</Text>
        </>
      )}
    </Text>
  );
}
