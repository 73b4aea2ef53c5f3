/*
 * Tells the user how much of a coin is missing and offers ways to get it: converting another coin,
 * buying, or making a deposit. The missing amount comes with the route and is then corrected by
 * what the balance has gained or lost since. The first two ways open the BUY_SELL tab with the
 * coin already chosen, while the deposit opens a sheet.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useCoinBalance } from '@/core/balances/balanceHooks';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useDepositWithdrawSheet } from '@/features/usd-funding';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { parseBaseDisplay } from '@/lib/trade/symbolNames';
import { TitledPage } from '@/ui/layout/TitledPage';
import { WayRow } from '@/ui/rows/WayRow';
import { Text } from '@/ui/text/Text';
import { isSoldForDollars } from '../buy/buyCoins';
import { buyIds } from '../buy/testIds';
import { BuySellScreenName, openBuySell } from '../routes';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { padding: 16, gap: 12 },
    head: { marginBottom: 8, fontSize: 15, lineHeight: 22, color: theme.accent },
  });

/** Amount of a coin that is still missing: some may have arrived since the page was opened. */
function useMissing(coin: string, missingAtFirst: string | undefined): SafeDecimal | undefined {
  const available = useCoinBalance(coin)?.available;
  // Holds the first balance that was known, as the point from which later changes are measured.
  const [before, setBefore] = useState(available);
  // Setting this during the render is fine because it happens once: afterwards `before` is defined
  // and the condition is false.
  if (before === undefined && available !== undefined) setBefore(available);
  // With 5 missing and 2 in the balance at first, a deposit of 3 gives 5 + 2 - 5 = 2. Until the
  // balance is known, both terms count as zero and the amount from the route stands.
  return missingAtFirst === undefined
    ? undefined
    : new SafeDecimal(missingAtFirst).add(before ?? 0).sub(available ?? 0);
}

/** Page for users who have too little of a coin: how much is missing, and the ways to get it. */
export default function TradingBNEHelp() {
  const { lackingCount, quote = 'USDT' } = useRouteParams<'TradingBNEHelp'>();
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { showDepositSheet } = useDepositWithdrawSheet();
  const name = parseBaseDisplay(quote);
  // At zero or less, the header says that there is enough. An undefined amount doesn't count as
  // enough.
  const missing = useMissing(quote, lackingCount);
  // Rounds up, since a figure rounded down would leave the user short even after getting exactly
  // that much.
  const amount = amountText(missing?.toString(), name, { rounding: SafeDecimal.ROUND_CEIL });
  // Decides both whether the row for buying is there and which text the deposit row has.
  const isSold = isSoldForDollars(quote);
  return (
    <TitledPage title={$st('form_get_more_coins', { coin: name })}>
      <View style={styles.body}>
        <Text style={styles.head}>
          {missing?.lte(0)
            ? $st('trading_balance_enough', { coin: name })
            : $st('trading_balance_not_enough_tip_headerText', { amount })}
        </Text>
        <WayRow
          isCard
          testID={buyIds.help('swap')}
          icon="swap"
          title={$st('trading_balance_not_enough_swap_title', { quote: name })}
          text={$st('trading_balance_not_enough_swap_content')}
          onPress={() => openBuySell(BuySellScreenName.convert, { to: quote })}
        />
        {isSold && (
          <WayRow
            isCard
            testID={buyIds.help('buy')}
            icon="card"
            title={$st('trading_balance_not_enough_buy_title', { quote: name })}
            text={$st('trading_balance_not_enough_buy_content')}
            onPress={() => openBuySell(BuySellScreenName.buy, { to: quote })}
          />
        )}
        <WayRow
          isCard
          testID={buyIds.help('deposit')}
          icon="dollar"
          title={$st('trading_balance_not_enough_deposit_title')}
          text={$st(
            isSold ? 'trading_balance_not_enough_deposit_first' : 'trading_balance_not_enough_deposit_content',
            { quote: name },
          )}
          onPress={showDepositSheet}
        />
      </View>
    </TitledPage>
  );
}
