/*
 * Shows a sheet that asks whether to end the running round, with the round's profit updated while
 * it is open. The profit stream is reduced to a number or undefined, formatted once, and that text
 * also decides the color. Confirming sends the request through the desk's API and keeps the button
 * loading until the request ends. Success closes the sheets and shows a toast, while a failure
 * goes to the shared failure handling with texts of its own.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { finalize, type Observable } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { type Desk, tellFailure } from '@/features/bots';
import { amountText } from '@/lib/common/figures';
import { readServiceError, type Translate } from '@/lib/trade/serverErrors/serviceError';
import type { MessageKey } from '@/locales/en';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { toast } from '@/ui/overlays/toast';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import { Text } from '@/ui/text/Text';
import { useTicking } from '@/ui/text/useTicking';
import type { Martingale } from '../../martingaleBot';
import { martingaleDetailIds } from '../testIds';

/**
 * Service codes with a message of their own. The record is partial, so a lookup may find nothing
 * and needs a fallback.
 */
const REFUSALS: Partial<Record<string, MessageKey>> = {
  '-30013': 'martingale_renew_failed_same_round',
  '-30014': 'martingale_renew_failed_invalid_round',
};

/**
 * The code is made a string to match the keys above, whether it arrives as a number or as text. An
 * unlisted or missing code ends up at the general message.
 */
const refusalText = (failure: unknown, $st: Translate): string =>
  $st(REFUSALS[String(readServiceError(failure).code)] ?? 'martingale_renew_failed_toast');

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    text: { marginTop: 12, fontSize: 14, lineHeight: 20, color: theme.accentSub },
  });

interface Props {
  bot: Martingale;
  desk: Desk;
  /** What the round has won or lost by now, in the quote coin; 'unknown' without a price. */
  profits: Observable<number | 'unknown'>;
}

/** Ends the running round before its time: what it has bought is sold at the price of now. */
export function RenewSheet({ bot, desk, profits }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const colorOf = useGainColor();
  // 'unknown' becomes undefined here, so the formatter gets either a number or nothing.
  const profit = useTicking(profits, (now) => (now === 'unknown' ? undefined : now));
  const gain = amountText(profit, bot.quote, { sign: true });
  const [isSending, setSending] = useState(false);
  // `finalize` ends the loading state after success and after failure alike. Without it, a refused
  // request would leave the button loading and the user couldn't try again.
  const renew = () => {
    setSending(true);
    desk.api
      .renewMartingale(bot.id)
      .pipe(finalize(() => setSending(false)))
      .subscribe({
        next: () => {
          desk.sheet.dismissAll();
          toast($st('martingale_renew_success_toast'));
        },
        error: (failure) => tellFailure(failure, desk, { textOf: refusalText }),
      });
  };
  return (
    <SheetContentWrap
      title={$st('mtg_renew_title')}
      content={
        <View>
          <View testID={martingaleDetailIds.renewProfit}>
            <LeftRightTextRow
              leftText={$st('martingale_renew_warning_profit_this_round')}
              rightText={gain}
              rightTextStyle={{ color: colorOf(gain) }}
            />
          </View>
          <Text style={styles.text}>{$st('martingale_renew_warning_content', { coin: bot.baseDisplay })}</Text>
        </View>
      }
      cancelButton={$st('button_cancel')}
      onCancel={desk.sheet.dismissAll}
      confirmButton={$st('martingale_renew')}
      onConfirmLoading={isSending}
      onConfirm={renew}
    />
  );
}
