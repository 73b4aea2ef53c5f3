/*
 * Holds the fields of a recurring buy in one state object and derives the rest from them on each
 * render: errors, the least cost, whether coins are staked and how long the balance lasts. The
 * controls report changes through `change`, which leads to a new render with new checks.
 * useCreateRecurringBuy gets the fields along with the derived values, and gives back the action
 * for the button and the text on how long the balance lasts.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useUserVersion } from '@/core/account/useAccount';
import { useSpendable } from '@/core/balances/useSpendable';
import { useStr } from '@/core/i18n/useTranslators';
import { useTickerWithFocus } from '@/core/market/tickerHooks';
import { usePageFocused } from '@/core/PageFocusManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { AmountField, type BotCreateFormProps, PeriodOptionList, TradeButton } from '@/features/bots';
import { DCATradeUtils } from '@/lib/bot-trading/recurringBuy/DCATradeUtils';
import { DCATradingUtils, transferToAipDuration } from '@/lib/bot-trading/recurringBuy/periods';
import { useLimitData } from '@/lib/bot-trading/useLimitData';
import { amountText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { TradeField } from '@/ui/inputs/TradeField';
import { Text } from '@/ui/text/Text';
import type { RecurringQuote } from '../quotes';
import { recurringIds } from '../testIds';
import { BalanceHelp } from './BalanceHelp';
import { amountError, convertLimitPriceToInvalidTips } from './checks';
import { canStake, followedFields, type RecurringFields } from './fields';
import { StakingPolicy } from './StakingPolicy';
import { StartTimeRow } from './StartTimeRow';
import { SwitchSetting } from './SwitchSetting';
import { useCreateRecurringBuy } from './useCreateRecurringBuy';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    form: { gap: 24 },
    title: { marginBottom: 10, fontSize: 14, fontWeight: '700', color: theme.accent },
  });

/**
 * followOrder only fills the fields at the start; the other props stay together as `host` and go
 * on to useCreateRecurringBuy.
 */
interface Props extends Pick<BotCreateFormProps, 'symbol' | 'followOrder' | 'tradeAPI' | 'createBot'> {
  quote: RecurringQuote;
}

/** Form for a bot that buys one coin for the same amount again and again. */
export function EnhancedAipCreateForm({ quote, followOrder, ...host }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { symbol, tradeAPI } = host;
  const { base, precision } = symbol;
  const { isV1 } = useUserVersion();
  // The initialiser runs on the first render only, so a later change of followOrder doesn't
  // overwrite what the user has typed.
  const [fields, setFields] = useState(() => followedFields(followOrder?.order));
  // Merges into the fields of this render, so of two calls in one handler the second would undo
  // the first. Fields that change together have to go in one call, as hasLimit and limit do.
  const change = (part: Partial<RecurringFields>) => setFields({ ...fields, ...part });
  // A price limit means nothing for another coin, so it is cleared.
  const [pricedBase, setPricedBase] = useState(base);
  // Setting state while rendering makes React render again before it draws the children, so the
  // old limit isn't shown for the new coin. pricedBase has to be set as well, or this would repeat
  // without end. A switch from BTC/USD to BTC/USDT keeps the limit, since the base stays the same.
  if (base !== pricedBase) {
    setPricedBase(base);
    change({ limit: '' });
  }

  const { interval, amount, start, hasLimit, limit } = fields;
  const isFocused = usePageFocused();
  // The price is needed for the limit, so the last argument is true only while the page has focus
  // and the limit is on. `latest` can be absent, and the limit then isn't checked.
  const latest = useTickerWithFocus(base, quote, false, isFocused && hasLimit)?.latest;
  const balance = useSpendable(symbol);
  const limits = useLimitData(tradeAPI, symbol);
  // One least cost serves the check, the fact below the field and BalanceHelp, so the help stays
  // hidden while the error says that the amount is too small. The fact is rounded up, so a user
  // who types the figure shown isn't below the real one.
  const minCost = DCATradeUtils.getMinCost(limits, precision);
  const offersStaking = canStake(base) && !isV1;
  // fields.stakes starts as true for any coin, so it counts only where staking is offered. The
  // field itself is left alone: a user who goes from ETH to BTC and back finds the same choice.
  const stakes = offersStaking && fields.stakes;
  // Both bounds are allowed: with a least of 5 and 100 at hand, 5 and 100 pass, while 4.99 and
  // 100.01 don't. An empty amount gives no error, and a bound that isn't known yet isn't checked.
  const error = amountError(amount, { min: minCost, available: balance?.quoteAvailable }, $st);
  // At a price of 100, limits from 50 to 150 pass.
  const limitError = hasLimit && limit && latest ? convertLimitPriceToInvalidTips(limit, latest, $st) : undefined;
  const { create, isBusy, lasting } = useCreateRecurringBuy(host, fields, {
    offersStaking,
    stakes,
    available: balance?.quoteAvailable,
    latest,
  });
  // Turning staking on also ticks the agreement, while turning it off leaves the tick as it was.
  // The button is in error while an amount or limit error shows, or while coins would be staked
  // without the agreement.
  return (
    <View style={styles.form}>
      <View>
        <Text style={styles.title}>{$st('strateg_Investment_Frequency')}</Text>
        <PeriodOptionList
          label={$st('strateg_Investment_Frequency')}
          options={DCATradingUtils.getPeriodData($st)}
          value={interval}
          onChange={(seconds) => change({ interval: seconds })}
        />
      </View>
      <View>
        <Text style={styles.title}>{$st('dca_start_time')}</Text>
        <StartTimeRow start={start} interval={interval} onChange={(chosen) => change({ start: chosen })} />
      </View>
      <View>
        <Text style={styles.title}>{$st('dca_amount_per_period')}</Text>
        <AmountField
          testID={recurringIds.field('amount')}
          label={`${$st('copy_bot_enhanced_aip_input', { duration: transferToAipDuration(interval, $st) })} (${quote})`}
          value={amount}
          precision={precision}
          error={error}
          hasSlider={false}
          facts={[
            { title: $st('grid_form_available'), value: amountText(balance?.quoteAvailable, quote) },
            { title: $st('grid_form_least'), value: amountText(minCost, quote, { rounding: SafeDecimal.ROUND_CEIL }) },
            {
              title: $st('enhance_aip_add_invest_bottom_times'),
              value: lasting?.text ?? UNKNOWN_FIGURE,
              isWarning: lasting?.endsSoon,
            },
          ]}
          onChange={({ text }) => change({ amount: text })}
        />
        <BalanceHelp base={base} amount={amount} quote={quote} least={minCost} funds={balance} />
      </View>
      <SwitchSetting
        testID={recurringIds.limit}
        title={$st('copy_enhance_aip_over_price')}
        text={$st('recurring_limit_text')}
        value={hasLimit}
        onChange={(isOn) => change({ hasLimit: isOn, limit: '' })}
      >
        <TradeField
          testID={recurringIds.field('limit')}
          label={`${$st('copy_enhance_aip_over_price')} (${quote})`}
          value={limit}
          precision={precision}
          error={limitError}
          onTextChanged={(text) => change({ limit: text })}
        />
      </SwitchSetting>
      {offersStaking && (
        <SwitchSetting
          testID={recurringIds.staking}
          title={$st('buy_and_staking')}
          text={$st('recurring_staking_text', { base: symbol.baseDisplay })}
          value={stakes}
          onChange={(isOn) => change({ stakes: isOn, agreesToStaking: isOn || fields.agreesToStaking })}
        >
          <StakingPolicy agrees={fields.agreesToStaking} onChange={(agrees) => change({ agreesToStaking: agrees })} />
        </SwitchSetting>
      )}
      <TradeButton
        text={$st('trade_create')}
        isError={!!error || !!limitError || (stakes && !fields.agreesToStaking)}
        isBusy={isBusy}
        onPress={create}
      />
    </View>
  );
}
