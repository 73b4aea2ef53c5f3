/*
 * Collects the amount of each buy, an optional price limit and, where needed, the consent to
 * staking, then opens the confirmation. The values are worked out anew at each render from the
 * entry, the balance and the latest price, and the same readiness goes to the sheet and to the
 * confirmation. A press first names a bad limit or a missing consent and only otherwise asks for
 * confirmation.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useCoinBalance } from '@/core/balances/balanceHooks';
import { useStr } from '@/core/i18n/useTranslators';
import { useTicker } from '@/core/market/tickerHooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { GetMoreCoins, PositionSheet, shortfallOf, useAmountEntry } from '@/features/bots';
import { buysPaidBy, convertLimitPriceToInvalidTips, StakingPolicy, useOtherBuys } from '@/features/recurring-buy';
import { transferToAipDuration } from '@/lib/bot-trading/recurringBuy/periods';
import { amountText, priceWithCoin } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { now } from '@/lib/common/serverTime';
import type { WireCopyBot } from '@/lib/trade/wireCopyTrade';
import { TradeField } from '@/ui/inputs/TradeField';
import { toastBottom } from '@/ui/overlays/toast';
import { Text } from '@/ui/text/Text';
import { copyIds } from '../testIds';
import { useConfirmCopy } from './useConfirmCopy';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    tip: { marginTop: 10, fontSize: 13, lineHeight: 18, color: theme.accent },
    limit: { marginTop: 14 },
    staking: { marginTop: 14, gap: 6 },
    text: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
  });

/**
 * Sheet that copies a recurring buy. The copy spends the amount at each buy. If the original stakes its coins, the user
 * has to agree that the copy does so, too.
 */
export function RecurringCopySheet({ bot }: { bot: WireCopyBot }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { investment_token: coin, precision: places, invest_min, params } = bot;
  // Without params staking counts as off, so no consent is asked for.
  const { base = '', quote = '', interval = 0, enable_staking: stakes = false } = params ?? {};
  const most = useCoinBalance(coin)?.available;
  const entry = useAmountEntry({ coin, places, least: String(invest_min), most });
  const [limit, setLimit] = useState('');
  // Starts as false each time the sheet is mounted, so consent isn't carried over from an earlier
  // copy.
  const [agreesToStaking, agreeToStaking] = useState(false);
  // Empty or zero means no limit, and then there is neither a check nor a fact for it.
  const priceLimit = new SafeDecimal(limit || 0).gt(0) ? limit : undefined;
  const latest = useTicker(base, quote)?.latest;
  // The limit can be checked only against a known price. Until the ticker has one there is no
  // error, and the limit doesn't hold back the form.
  const limitError = priceLimit && latest ? convertLimitPriceToInvalidTips(priceLimit, latest, $st) : undefined;
  // Consent matters only if the original stakes. A price above the limit isn't part of this, as it
  // merely causes a warning.
  const isReady = entry.isReady && !limitError && (!stakes || agreesToStaking);
  const period = transferToAipDuration(interval, $st);
  // One reading of the clock serves the other buys, the copy's first buy and the start of the
  // count, so they all refer to the same moment.
  const time = now();
  const others = useOtherBuys(coin)(time);
  // The copy's first buy comes at once.
  const times = entry.isReady
    ? buysPaidBy(most, { cost: entry.text, interval, nextAt: time, since: time }, others)
    : undefined;
  // True for a limit of 90 at a price of 100. An equal price doesn't count, nor does a missing
  // limit or price.
  const skips = priceLimit !== undefined && latest !== undefined && new SafeDecimal(priceLimit).lt(latest);
  // An empty field becomes 0, because the note and the confirmation are prepared before anything
  // is typed.
  const amount = entry.text || '0';
  // Being a hook, this runs at each render and not on the press; the function it returns opens the
  // question. An error of the entry takes precedence over the warning about the limit.
  const confirm = useConfirmCopy(bot, {
    amount,
    priceLimit,
    from: $st('recurring_from_balance', { time: period }),
    warning: entry.error ?? (skips ? $st('recurring_confirm_above_limit', { time: period }) : undefined),
    isReady,
    note: $st('copy_recurring_note', { base, amount: amountText(amount, coin) }),
    facts: [
      { name: 'period', title: $st('copy_interval'), value: period },
      ...(priceLimit
        ? [
            {
              name: 'limit',
              title: $st('copy_price_limit'),
              value: priceWithCoin(priceLimit, quote, { exact: true }),
            },
          ]
        : []),
      ...(stakes ? [{ name: 'staking', title: $st('buy_and_staking'), value: $st('switch_on') }] : []),
    ],
  });
  // Compares the balance with the typed amount and the least investment. The offer to get more
  // coins appears only if this returns something.
  const missing = shortfallOf(coin, most, entry.text, invest_min);
  return (
    <PositionSheet
      title="copy_trade_action"
      action="copy_continue"
      text="copy_recurring_text"
      entry={{ ...entry, isReady }}
      onConfirm={() => {
        // The limit comes first, so with both problems the user is told about the limit and hears
        // of the consent on the next press. Neither case opens the question.
        if (limitError) toastBottom(limitError);
        else if (stakes && !agreesToStaking) toastBottom($st('copy_agree_to_staking'));
        else void confirm();
      }}
    >
      {missing && <GetMoreCoins {...missing} />}
      {times !== undefined && (
        <Text testID={copyIds.tier} style={styles.tip}>
          {$st('copy_times', { times, period })}
        </Text>
      )}
      {bot.price_limit && (
        <TradeField
          style={styles.limit}
          testID={copyIds.priceLimit}
          label={`${$st('copy_price_limit_field')} (${quote})`}
          value={limit}
          precision={8}
          error={limitError}
          onTextChanged={setLimit}
        />
      )}
      {stakes && (
        <View style={styles.staking}>
          <Text style={styles.text}>{$st('recurring_staking_text', { base })}</Text>
          <StakingPolicy agrees={agreesToStaking} onChange={agreeToStaking} />
        </View>
      )}
    </PositionSheet>
  );
}
