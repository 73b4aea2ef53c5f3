/*
 * Lets the user change what each buy of a running bot costs, and shows at once how long the
 * balance would last at that cost. The typed text is the single state: the error, the shortage
 * hint and the number of buys are worked out from it at every render. Saving checks the text again
 * and sends the change through the desk that the sheet was given. Balance and market data can come
 * later than the sheet, so the figures must also work without them.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useApiKey } from '@/core/account/useAccount';
import { useAvailableBalance } from '@/core/balances/balanceHooks';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { sendChange } from '@/features/bots';
import { nextTradeOf } from '@/lib/bot-trading/nextTrade';
import { transferToAipDuration } from '@/lib/bot-trading/recurringBuy/periods';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { now } from '@/lib/common/serverTime';
import { CopyBotApi } from '@/lib/trade/api/CopyBotApi';
import { TradeField } from '@/ui/inputs/TradeField';
import { toast } from '@/ui/overlays/toast';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import { Notes } from '@/ui/text/Notes';
import { Text } from '@/ui/text/Text';
import { buysPaidBy } from '../dueBuys';
import { BalanceHelp } from '../form/BalanceHelp';
import { amountError } from '../form/checks';
import { written } from '../form/fields';
import { FactRows } from '../parts/FactRows';
import { recurringQuote } from '../quotes';
import type { SheetProps } from '../recurringBot';
import { useOtherBuys } from '../useOtherBuys';
import { operationIds } from './testIds';
import { useBuyMarket } from './useBuyMarket';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    text: { marginBottom: 16, fontSize: 13, lineHeight: 18, color: theme.accentSub },
    warning: { marginTop: 10 },
    times: { marginTop: 8 },
  });

/** Sheet that sets the cost of each buy of a running bot, from the next one on. */
export function AmountSheet({ bot, coin, desk }: SheetProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const { quote } = bot;
  const { base } = coin;
  // The current cost fills the field once, on mounting. Later updates of the coin do not overwrite
  // what the user has typed.
  const [amount, setAmount] = useState(() => written(coin.perVolume));
  const { least, places } = useBuyMarket({ bot, coin, desk });
  // Undefined until the balance is known; then there is no shortage hint, and the number of buys
  // reads as unknown, not as zero.
  const funds = useAvailableBalance(true, base, quote, useApiKey());
  const error = amountError(amount, { min: least }, $st);
  // A low balance only warns: the change itself spends nothing, and a user who is short of money can lower the amount.
  const isShort = funds !== undefined && new SafeDecimal(amount).gt(funds.quoteAvailable);
  const time = now();
  // If no next buy can be told, the count starts from the present moment.
  const nextAt = nextTradeOf(bot, time) ?? time;
  // The id tells the hook which bot is being changed. That bot's own buys enter the count below
  // with the typed cost instead of the saved one.
  const others = useOtherBuys(quote, bot.id)(time);
  // With 120 available, a cost of 50 and no other buys, this gives 2. Undefined and 0 differ: the
  // first means not known yet, the second that not even the next buy is paid for.
  const times = buysPaidBy(
    funds?.quoteAvailable,
    { cost: amount, interval: coin.interval, nextAt, since: bot.timestamp },
    others,
  );
  // Undefined for a quote coin that the balance help does not cover, and the help is then left
  // out.
  const dollars = recurringQuote(quote);
  const confirm = () => {
    // An empty or zero amount is tested on its own, because it can come without an error text; the
    // toast then falls back to a general message.
    const isMissing = !new SafeDecimal(amount).gt(0);
    if (error || isMissing) toast(error ?? $st('aip_investment_per_volume_null'));
    else {
      const change = { qv_order_id: bot.id, base, per_volume: written(amount) };
      sendChange(CopyBotApi.cbEnhancedAipAdjustParam(change), 'enhance_aip_add_invest_success', desk);
    }
  };
  // The two warnings exclude each other. A cost of 60 with 50 available gives the hint at the
  // field; the note below needs a cost within the balance and still zero paid buys. The row with
  // the number of buys is shown in every case, in the error colour at zero.
  return (
    <SheetContentWrap
      title={$st('order_detail_change_regular_investment_amount')}
      keyboardShouldPersistTaps="handled"
      content={
        <View>
          <Text style={styles.text}>{$st('enhance_aip_add_invest_top_tips')}</Text>
          <TradeField
            testID={operationIds.amount}
            label={`${$st('copy_bot_enhanced_aip_input', {
              duration: transferToAipDuration(coin.interval, $st),
            })} (${quote})`}
            value={amount}
            precision={places}
            error={error}
            hint={isShort ? $st('recurring_amount_above_balance') : undefined}
            onTextChanged={setAmount}
          />
          {dollars && (
            <BalanceHelp base={base} amount={amount} quote={dollars} least={least} funds={funds} canSwitch={false} />
          )}
          {times === 0 && !isShort && (
            <View style={styles.warning}>
              <Notes testID={operationIds.warning} isWarning lines={[$st('recurring_spent_before')]} />
            </View>
          )}
          <FactRows
            testID={operationIds.times}
            style={styles.times}
            rows={[
              [
                $st('enhance_aip_add_invest_bottom_times'),
                times === undefined ? UNKNOWN_FIGURE : $st('copy_bot_enhanced_aip_buy_many_times_times', { times }),
                times === 0 ? theme.errorText : undefined,
              ],
            ]}
          />
        </View>
      }
      cancelButton={$st('trade_cancel')}
      onCancel={desk.sheet.dismissAll}
      confirmButton={$st('button_save')}
      onConfirm={confirm}
    />
  );
}
