/*
 * Lets the user tick several bots and take their profit out in one go. The sheet loads the
 * releasable profits and the running bots, and offers data only when both have arrived. The choice
 * starts with the eligible profits ticked, and turns whatever is ticked at the end into transfers
 * for `releaseProfits`. A row shows what arrives with the owner, while the transfer carries the
 * full `maxAmount`.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useRunningBots } from '@/core/orders/liveOrderHooks';
import { ReportManager } from '@/core/reports/ReportManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useAnswer } from '@/lib/common/streamHooks';
import type { ReleasableProfit } from '@/lib/trade/api/botTransfers';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { parseDisplay } from '@/lib/trade/symbolNames';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { ButtonRow } from '@/ui/buttons/ButtonRow';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Loaded } from '@/ui/loading/Loaded';
import { toast } from '@/ui/overlays/toast';
import { SheetScrollView } from '@/ui/sheets/DragArea';
import { SheetDescText, SheetTitle } from '@/ui/sheets/SheetTitle';
import { Text } from '@/ui/text/Text';
import type { Desk } from '../BotKind';
import { isBot } from '../kinds';
import { botIds } from '../testIds';
import { arriving, MIN_PROFIT_WITHDRAWN_VALUE, profitTransfer, releaseProfits } from './releaseProfits';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    sheet: { flexShrink: 1 },
    rows: { paddingHorizontal: 24, paddingTop: 16, gap: 10 },
    row: {
      minHeight: 48,
      paddingHorizontal: 14,
      paddingVertical: 8,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      borderRadius: 12,
      borderWidth: 1,
      borderColor: theme.divider,
    },
    chosen: { borderColor: theme.primary, backgroundColor: theme.primarySub },
    pair: { fontSize: 14, lineHeight: 20, fontWeight: '500', color: theme.accent },
    amount: { flex: 1, fontSize: 14, lineHeight: 20, textAlign: 'right', color: theme.accent },
    dim: { color: theme.accentSub },
    buttons: { paddingTop: 20, paddingHorizontal: 24, paddingBottom: 28 },
  });

/**
 * Falls back to the coin as it was given when the display name comes out empty. The quote is
 * needed only to form a pair that can be parsed.
 */
const nameOf = (coin: string, quote: string): string =>
  parseDisplay(coin, quote, ExchangeID.VURUDUZ2).baseDisplay || coin;

/**
 * A profit equal to the minimum counts as eligible. The first choice, the toggling and the dimming
 * of rows all ask this function, so they agree on which profits can be ticked.
 */
const isEligible = ({ maxAmount }: ReleasableProfit): boolean =>
  new SafeDecimal(maxAmount).gte(MIN_PROFIT_WITHDRAWN_VALUE);

interface RowProps {
  profit: ReleasableProfit;
  /** Part of the profit that the owner gets. */
  amount: SafeDecimal;
  isChosen: boolean;
  onPress: () => void;
}

/**
 * A profit below the minimum is dimmed and shown as 0, but its row can still be pressed: that
 * press is what lets `toggle` tell the user why it can't be chosen.
 */
function ReleaseProfitOrderRow({ profit, amount, isChosen, onPress }: RowProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const { base, quote, withdrawCurrency } = profit;
  const isOpen = isEligible(profit);
  const coin = nameOf(withdrawCurrency, 'USDT');
  return (
    <TouchableOpacity
      testID={botIds.releaseChoice(profit.orderId)}
      accessibilityRole="checkbox"
      aria-checked={isChosen}
      style={[styles.row, isChosen && styles.chosen]}
      onPress={onPress}
    >
      <Text style={[styles.pair, !isOpen && styles.dim]}>{`${nameOf(base, quote)}/${quote}`}</Text>
      <Text numberOfLines={1} style={[styles.amount, !isOpen && styles.dim]}>
        {amountText(isOpen ? amount : 0, coin)}
      </Text>
      <Icon name={isChosen ? 'checkSolid' : 'minus'} size={20} color={isChosen ? theme.primary : theme.secondary} />
    </TouchableOpacity>
  );
}

interface ListProps {
  profits: readonly ReleasableProfit[];
  bots: readonly BotOrder[];
  desk: Desk;
  /**
   * Handed on to `releaseProfits`; the sheet below passes the reload of its offers.
   */
  onUnfinished: () => void;
}

function ProfitChoice({ profits, bots, desk, onUnfinished }: ListProps) {
  const styles = useStyle(createStyles);
  const { $st, sheet } = desk;
  // The initialiser runs on the first render only, so later renders keep what the user has ticked.
  // Membership goes by object identity: `chosen` has to hold the very objects of `profits`, not
  // copies of them.
  const [chosen, choose] = useState<readonly ReleasableProfit[]>(() => profits.filter(isEligible));
  // Ineligible profits never enter `chosen`, they only raise a toast. Each change makes a new
  // array, as React skips the render when the state is the same object. With A and B ticked,
  // pressing A leaves [B], and pressing it again gives [B, A].
  const toggle = (profit: ReleasableProfit) => {
    if (!isEligible(profit)) toast($st('transfer_profit_error_no_support'));
    else choose(chosen.includes(profit) ? chosen.filter((other) => other !== profit) : [...chosen, profit]);
  };
  const release = () => {
    void ReportManager.report('grid_profit_release_all');
    // Takes `maxAmount` as it is, not the amount shown in the row: a copy's row already leaves out
    // the part that goes to somebody else.
    const transfers = chosen.map(({ orderId, orderType, maxAmount, quote, withdrawCurrency }) =>
      profitTransfer({ orderId, orderType }, maxAmount, quote, withdrawCurrency),
    );
    void releaseProfits(transfers, desk, { bots, onUnfinished });
  };
  // A profit whose bot isn't among `bots` is still listed; `arriving` then gets undefined for the
  // bot.
  return (
    <>
      <SheetScrollView fits contentContainerStyle={styles.rows}>
        {profits.map((profit) => (
          <ReleaseProfitOrderRow
            key={profit.orderId}
            profit={profit}
            amount={arriving(
              profit.maxAmount,
              bots.find(({ id }) => id === profit.orderId),
            )}
            isChosen={chosen.includes(profit)}
            onPress={() => toggle(profit)}
          />
        ))}
      </SheetScrollView>
      <ButtonRow
        style={styles.buttons}
        buttons={[
          { text: $st('button_cancel'), onPress: sheet.dismissAll },
          {
            text: $st('grid_profit_extract_confirm'),
            testID: botIds.releaseChosen,
            disabled: chosen.length === 0,
            onPress: release,
          },
        ]}
      />
    </>
  );
}

/** Profit that can be taken out of each of the user's bots now, to take it out together. */
export function BatchReleaseProfitSheet({ desk }: { desk: Desk }) {
  const styles = useStyle(createStyles);
  const { api, $st } = desk;
  const offers = useAnswer('releasable profit', api.getAllReleaseProfit);
  const running = useRunningBots();
  // The running bots tell which of them are copies: those give a part of their profit to somebody else.
  const known = {
    data: running.data && offers.data,
    failure: offers.failure ?? running.failure,
    // Asks both sources again, since either of them may be the one that failed.
    reload() {
      offers.reload();
      running.reload();
    },
  };
  // Empty while the running bots are still loading. `known.data` is undefined during that time
  // too, so there are no profits yet that could be matched against the empty list.
  const bots = (running.data ?? []).filter(isBot);
  return (
    <View style={styles.sheet}>
      <SheetTitle title={$st('batch_release_profit')} />
      <SheetDescText desc={$st('profit_release_sheet_header_title')} numberOfLines={3} />
      <Loaded of={known} height={240} empty={$st('no_data')}>
        {(profits) => <ProfitChoice profits={profits} bots={bots} desk={desk} onUnfinished={offers.reload} />}
      </Loaded>
    </View>
  );
}
