/*
 * Stops an arbitrage bot with two requests in a row: the first sets the price gap limit for
 * selling, the second cancels the order. The sheet starts from the record that `openCloseSheet`
 * was given and changes to the live one once that is known. From this record it derives `isEmpty`,
 * `asksForCoins` and `setsGap`, which decide the texts, the question about the coins and the
 * settings that are shown. `send` then uses the resulting limit and the answer about the coins.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { catchError, of, switchMap, throwError } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { useBot } from '@/core/orders/liveOrderHooks';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { AdvancedSettingRow, CloseChoices, type Desk, sendChange } from '@/features/bots';
import { ANY_GAP, gapLimitError, isClosingNext, wireLimit } from '@/lib/bot-trading/arbitrage/gapLimit';
import { amountText, percentText } from '@/lib/common/figures';
import { parseOrderCancelError } from '@/lib/trade/serverErrors/transferErrors';
import { GapLimitType } from '@/lib/trade/wireArbitrage';
import { toastBottom } from '@/ui/overlays/toast';
import { ActionSheetFooter } from '@/ui/sheets/ActionSheetFooter';
import { SheetScrollView } from '@/ui/sheets/DragArea';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { type ArbitrageBot, changeOf, isArbitrage, isUsdtMargined, limitedBotOf, swapOf } from '../arbitrageBot';
import { openedPercent } from '../arbitrageWork';
import { GapLimitField } from '../gap/GapLimitField';
import { GapNow } from '../gap/GapNow';
import { useClosingLimit } from '../gap/useClosingLimit';
import { FSARiskPlanTouchRow } from '../riskPlan/FSARiskPlanTouchRow';
import { useMoneyBack } from './useMoneyBack';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { paddingHorizontal: 24 },
    text: { marginTop: 4, marginBottom: 12, fontSize: 14, lineHeight: 20, color: theme.accentSub },
    back: { fontWeight: '500', color: theme.accent },
  });

/** Texts for a change of the position that the stop interrupts. */
const CHANGES = {
  open: 'fsa_opening_position_cancel_content',
  add: 'fsa_stop_while_adding',
  reduce: 'fsa_stop_while_reducing',
} as const;

/**
 * Sheet that stops a bot. Its limit is set first, so that the bot doesn't wait for a better price gap unless the user
 * wants that.
 */
function FSACloseSheet({ bot: asked, desk }: { bot: ArbitrageBot; desk: Desk }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const [isAdvanced, setAdvanced] = useState(false);
  // Survives folding the setting up, though it doesn't count then; unfolding brings it back.
  const [typed, setTyped] = useState<string>();
  // Goes along with the cancel request of every bot, but the user can change it only where
  // `asksForCoins` holds. For the others it stays true.
  const [converts, setConverts] = useState(true);
  const { api, sheet } = desk;
  const { id: orderId, orderType, baseDisplay: base, quote } = asked;
  // The bot's latest record counts: one that still opens its position keeps buying while the user reads the sheet.
  const now = useBot({ orderId, orderType }).data?.gridOrder;
  // Until the live record is there, the one that the sheet was opened with is used, so that the
  // sheet can be drawn at once.
  const bot = isArbitrage(now) ? now : asked;
  const hasGap = isUsdtMargined(bot);
  const change = changeOf(bot);
  // A bot that still opens its position and has 0% of it holds nothing to sell. The question about
  // the coins, the gap setting and the expected money are then left out.
  const isEmpty = change === 'open' && openedPercent(bot).isZero();
  // Only a coin-margined bot without automatic settlement is asked what becomes of its coins.
  // `hasGap` has to be checked first, since it narrows `bot` to the type that has
  // `exchangeCMFSAOrder`.
  const asksForCoins = !hasGap && !isEmpty && !bot.exchangeCMFSAOrder.autoSettlement;
  // Decides only whether the user may edit the limit. For a bot without this setting, `send` still
  // sends the suggested limit.
  const setsGap = hasGap && !isEmpty;

  const money = useMoneyBack(bot, api);
  // Without a known amount `back` is empty too: its line is left out, and the choice to sell shows
  // a text without a sum.
  const back = money && $st('bot_stop_returns', { coins: amountText(money, quote) });
  const suggested = useClosingLimit(bot);
  // A typed limit counts only while its field is visible, so that a hidden entry can't hold up the
  // sale. With 0.5 suggested and 0.3 typed, 0.3 is sent while the setting is open and 0.5 once it
  // is folded up. An emptied field is `''`, which `??` keeps, so the suggestion doesn't jump back
  // in.
  const limit = (isAdvanced && setsGap ? typed : undefined) ?? suggested;
  const error = gapLimitError(limit, $st);

  const send = () => {
    // An invalid limit holds back both requests, so the bot isn't cancelled either.
    if (error) {
      toastBottom(error);
      return;
    }
    // While a bot adds to its position, its current limit is that for buying. The limit for selling then has to be
    // named.
    const priceType = isClosingNext(limitedBotOf(bot)) ? GapLimitType.current : GapLimitType.close;
    // `switchMap` sends the cancel request only after the first one has emitted, so the bot has
    // its new limit before it stops. If the limit fails, the chain ends there and the bot isn't
    // cancelled, except while it opens its position. In that case `of([])` emits one value in
    // place of the answer; an observable that emits nothing would end the chain without a cancel.
    const closing = api
      .changeOrderTriggerPrices({ orderId, orderType, triggerPrices: wireLimit(limit, true), priceType, direction: 1 })
      .pipe(
        // A bot that still opens its position may refuse the limit. It has to stop all the same, or it would keep
        // buying.
        catchError((failure) => (change === 'open' ? of([]) : throwError(() => failure))),
        switchMap(() => api.cancelOrderObservable(bot, { convert_into_earn_coin: converts })),
      );
    // `parseOrderCancelError` covers the whole chain, so it also receives a failure of the limit
    // request that `catchError` has thrown again.
    sendChange(closing, 'order_cancel_success', desk, { textOf: parseOrderCancelError });
  };
  // `value` is what `setConverts` receives: true sells the coins for the quote coin, false leaves
  // them as they are.
  const choices = [
    {
      value: true,
      title: $st('grid_pro_sell', { coin: quote }),
      returns: back ?? $st('cmfsa_close_sell', { base, quote }),
    },
    { value: false, title: $st('grid_pro_not_sell'), returns: $st('cmfsa_close_keep', { base }) },
  ];
  // The order matters: an empty bot has nothing to sell, and where the user is asked about the
  // coins, the text belongs to that question. Only after both does the limit count.
  const whatFollows = () => {
    if (isEmpty) return $st('fsa_opening_position_cancel_none');
    if (asksForCoins) return $st('cmfsa_close_order_des', { base, quote });
    // An invalid limit can't be quoted, and `ANY_GAP` has no percentage to name, so both get the
    // text without a limit. A limit of 0.5 is shown as `0.5%`.
    if (error || limit === ANY_GAP) return $st('fsa_opened_position_cancel_content', { base });
    return $st('fsa_order_close_gap_tip_content', { current: `${limit}%`, base });
  };
  return (
    <SheetScrollView fits contentContainerStyle={styles.body} keyboardShouldPersistTaps="handled">
      <SheetTitle title={$st('grid_pro_confirm')} />
      {change && !isEmpty && (
        <Text style={styles.text}>{$st(CHANGES[change], { value: percentText(openedPercent(bot)) })}</Text>
      )}
      <Text style={styles.text}>{whatFollows()}</Text>
      {back && !isEmpty && !asksForCoins && <Text style={[styles.text, styles.back]}>{back}</Text>}
      {asksForCoins && <CloseChoices choices={choices} value={converts} onChange={setConverts} />}
      {setsGap && (
        <AdvancedSettingRow
          localStorageKey={LocalStorageKey.FSA_ADVANCED_SETTING_CLOSE_POSITION}
          isAdvanced={isAdvanced}
          onIsAdvancedChanged={setAdvanced}
        />
      )}
      {setsGap && isAdvanced && (
        <>
          <GapLimitField value={limit} onChange={setTyped} offersAny isClosing />
          <GapNow spot={bot} swap={swapOf(bot)} limit={limit} isClosing />
          <FSARiskPlanTouchRow />
        </>
      )}
      <ActionSheetFooter
        cancelText={$st('bot_keep_running')}
        commitText={$st('grid_pro_stop')}
        enableCommit={!error}
        onCancel={sheet.dismissAll}
        onCommit={send}
      />
    </SheetScrollView>
  );
}

/**
 * With `enableContentPanningGesture` off, a drag on the content doesn't move the sheet, which
 * leaves the gesture to the scroll view inside.
 */
export const openCloseSheet = (bot: ArbitrageBot, desk: Desk): void =>
  desk.sheet.present(StackBottomSheetType.custom, <FSACloseSheet bot={bot} desk={desk} />, ['80%'], {
    enableContentPanningGesture: false,
  });
