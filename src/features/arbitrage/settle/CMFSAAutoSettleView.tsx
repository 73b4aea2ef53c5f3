/*
 * Lets the user choose whether a bot's earned coins are sold or kept, and sends a changed choice
 * to the server. One confirm button serves both steps: `choice`, `current` and `isAsking` decide
 * whether a press closes the sheet, turns its content into the question, or sends. Success and
 * failure both close the sheet; only success is announced through `changeMade`.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { lastValueFrom } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { type Desk, tellFailure } from '@/features/bots';
import { changeMade } from '@/lib/common/lostOutcome';
import { RadioList } from '@/ui/choices/RadioList';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import { Text } from '@/ui/text/Text';
import { useOneAttempt } from '@/ui/useOneAttempt';
import type { CoinArbitrage } from '../arbitrageBot';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { gap: 14 },
    text: { fontSize: 14, lineHeight: 20, color: theme.accentSub },
  });

const Settlement = { sold: 'sold', kept: 'kept' } as const;
type Settlement = (typeof Settlement)[keyof typeof Settlement];

/**
 * Sheet that sets whether a bot sells the coins that it earns. To sell them needs a second confirmation, since all
 * coins that it has earned are sold at once. The page behind the sheet follows the bot and shows the new setting by
 * itself.
 */
export function CMFSAAutoSettleView({ bot, desk }: { bot: CoinArbitrage; desk: Desk }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { autoSettlement } = bot.exchangeCMFSAOrder;
  const current = autoSettlement ? Settlement.sold : Settlement.kept;
  const [choice, setChoice] = useState<Settlement>(current);
  // Goes to true once and never back. The radio list is gone by then, so `choice` stays `sold`
  // until the sheet closes.
  const [isAsking, setAsking] = useState(false);
  const [isBusy, run] = useOneAttempt();
  const { baseDisplay: base } = bot;

  // `lastValueFrom` rejects if the stream ends without a value, so such an answer counts as a
  // failure too. The two handlers share one `then`, so an error thrown by the first isn't reported
  // as a failed request.
  const send = () =>
    run(() =>
      lastValueFrom(desk.api.patchFSAAutoSettle(choice === Settlement.sold, bot.id)).then(
        () => {
          changeMade.next();
          desk.sheet.dismissAll();
        },
        (failure) => {
          desk.sheet.dismissAll();
          tellFailure(failure, desk, { textOf: () => $st('fsa_auto_settle_profit_set_failed') });
        },
      ),
    );
  const confirm = () => {
    // For a bot that keeps its coins, choosing `sold` asks at the first press and sends true at
    // the second. For one that sells, choosing `kept` sends false at once.
    if (choice === current) desk.sheet.dismissAll();
    else if (choice === Settlement.sold && !isAsking) setAsking(true);
    else send();
  };
  const options = [
    { key: Settlement.sold, name: $st('fsa_auto_settle_option_auto_settle') },
    { key: Settlement.kept, name: $st('fsa_auto_settle_option_stacking', { base }) },
  ];
  return (
    <SheetContentWrap
      title={$st(isAsking ? 'fsa_auto_settle_confirm_title' : 'fsa_auto_settle_sheet_title')}
      content={
        <View style={styles.body}>
          <Text style={styles.text}>
            {isAsking
              ? $st('cm_fsa_auto_settle_choice_des', { coin: base })
              : $st('fsa_auto_settle_sheet_content', { base })}
          </Text>
          {!isAsking && <RadioList items={options} defaultKey={choice} onChange={setChoice} />}
        </View>
      }
      cancelButton={$st('button_cancel')}
      onCancel={desk.sheet.dismissAll}
      confirmButton={$st(isAsking ? 'fsa_auto_settle_sell' : 'button_save')}
      onConfirmLoading={isBusy}
      onConfirm={confirm}
    />
  );
}
