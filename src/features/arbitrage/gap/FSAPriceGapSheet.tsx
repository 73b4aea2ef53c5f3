/*
 * Lets the user replace the price gap limit of a running arbitrage bot. The limit is one piece of
 * state: the field edits it, `GapNow` compares it with the current gap, `gapLimitError` checks it
 * and `send` passes it on. The bot's record decides the rest, namely which tip is shown and
 * whether the limit counts for buying or for selling.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { type Desk, sendChange } from '@/features/bots';
import { ANY_GAP, gapLimitError, isClosingNext, limitToSend } from '@/lib/bot-trading/arbitrage/gapLimit';
import { GapLimitType } from '@/lib/trade/wireArbitrage';
import { ExchangeOrderStatus, OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import type { MessageKey } from '@/locales/en';
import { toastBottom } from '@/ui/overlays/toast';
import { ActionSheetFooter } from '@/ui/sheets/ActionSheetFooter';
import { SheetScrollView } from '@/ui/sheets/DragArea';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { Text } from '@/ui/text/Text';
import { type ArbitrageBot, isUsdtMargined, limitedBotOf, swapOf } from '../arbitrageBot';
import { GapLimitField } from './GapLimitField';
import { GapNow } from './GapNow';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { paddingHorizontal: 24 },
    text: { marginTop: 4, marginBottom: 20, fontSize: 13, lineHeight: 19, color: theme.accentSub },
  });

/** Text that says what a new limit for the price gap changes for the bot at this moment. */
function tipOf(bot: ArbitrageBot): MessageKey {
  // This check comes first, so the two below only concern a bot in the state `submitted`.
  if (bot.state !== ExchangeOrderStatus.submitted) return 'fsa_gap_change_topspeed_content_3';
  // `isUsdtMargined` has to come before `addingPosition` is read, since it narrows `bot` to the
  // type that has `exchangeFSAOrder`.
  if (isUsdtMargined(bot) && bot.exchangeFSAOrder.addingPosition) return 'fsa_gap_change_topspeed_content_1';
  return bot.innerStatus === OrderInnerStatus.openPosition
    ? 'fsa_gap_change_topspeed_content_4'
    : 'fsa_gap_change_topspeed_content_2';
}

/** Sheet that changes the price gap which a running bot waits for. It begins with `ANY_GAP`, which ends the waiting. */
export function FSAPriceGapSheet({ bot, desk }: { bot: ArbitrageBot; desk: Desk }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Kept as text, so that a half-typed number stays in the field as it is.
  const [limit, setLimit] = useState(ANY_GAP);
  const error = gapLimitError(limit, $st);
  const limited = limitedBotOf(bot);
  // Goes to both the field and `GapNow`, so that the label and the verdict speak of the same side.
  const isClosing = isClosingNext(limited);
  const send = () => {
    // With an error nothing is sent; the user gets its text as a toast, and the sheet stays open
    // for a correction.
    if (error) {
      toastBottom(error);
      return;
    }
    // `GapLimitType.current` means the limit that the bot follows at this moment, which is for
    // buying or for selling depending on its step.
    const change = desk.api.changeOrderTriggerPrices({
      orderId: bot.id,
      orderType: bot.orderType,
      triggerPrices: limitToSend(limited, limit),
      priceType: GapLimitType.current,
      direction: 1,
    });
    sendChange(change, 'fsa_gap_change_success', desk);
  };
  return (
    <SheetScrollView fits contentContainerStyle={styles.body} keyboardShouldPersistTaps="handled">
      <SheetTitle title={$st('fsa_gap_change_topspeed_title')} />
      <Text style={styles.text}>{$st(tipOf(bot))}</Text>
      <GapLimitField value={limit} onChange={setLimit} offersAny isClosing={isClosing} />
      <GapNow spot={bot} swap={swapOf(bot)} limit={limit} isClosing={isClosing} />
      <ActionSheetFooter
        cancelText={$st('trade_cancel')}
        commitText={$st('button_save')}
        enableCommit={!error}
        onCancel={desk.sheet.dismissAll}
        onCommit={send}
      />
    </SheetScrollView>
  );
}
