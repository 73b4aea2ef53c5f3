/*
 * Asks how much money goes into a copy of a bot, then has the user confirm it before the copy
 * starts. A bot with an interval gets the sheet for recurring buys, any other the sheet for grids.
 * Both sheets keep the typed amount in an entry, collect the facts that are specific to their kind
 * and pass them to one shared confirmation. That confirmation adds the maker and the profit share,
 * sends the request and closes the sheets.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useCoinBalance } from '@/core/balances/balanceHooks';
import { useStr } from '@/core/i18n/useTranslators';
import { useTradeAPI } from '@/core/market/providerHooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { PositionSheet, useAmountEntry } from '@/features/bots';
import { transferToAipDuration } from '@/lib/bot-trading/recurringBuy/periods';
import { isOutcomeUnknown } from '@/lib/common/failure';
import { amountText, percentText, priceText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useAnswer } from '@/lib/common/streamHooks';
import type { WireCopyBot } from '@/lib/trade/wireCopyTrade';
import { TradeField } from '@/ui/inputs/TradeField';
import { Loaded } from '@/ui/loading/Loaded';
import { confirmMoney, type MoneyFact } from '@/ui/sheets/confirmMoney';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { copyIds } from '../testIds';
import { startCopy } from './startCopy';
import { tierOf } from './tiers';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    tip: { marginTop: 10, fontSize: 13, lineHeight: 18, color: theme.accent },
    limit: { marginTop: 14 },
  });

/**
 * Height given to the loading placeholder of the tier text. It leaves room for two of the tip's
 * lines, at 18 each.
 */
const TIP_HEIGHT = 40;

/** What a copy is asked about before it starts, whatever it copies. */
function useConfirmCopy(bot: WireCopyBot) {
  const $st = useStr();
  const api = useTradeAPI();
  const sheet = useAppSheet();
  // The share is a fraction: 0.1 is shown as 10 percent. Zero or less gets the text that nothing
  // is shared.
  const ratio = new SafeDecimal(bot.shared_ration);
  // The caller's facts are placed between the maker and the share. The wish isn't shown by itself:
  // it goes straight into the request, so whatever the user should see of it has to be among the
  // facts, too.
  return (amount: string, facts: readonly MoneyFact[], wish: { row?: number; priceLimit?: string }, note: string) =>
    void confirmMoney({
      title: $st('copy_confirm_title', { name: bot.bot_name }),
      leaves: amountText(amount, bot.investment_token, { exact: true }),
      facts: [
        { name: 'maker', title: $st('copy_maker'), value: bot.nick_name },
        ...facts,
        {
          name: 'share',
          title: $st('copy_share'),
          value: ratio.gt(0)
            ? $st('copy_share_of_profit', { percent: percentText(ratio.mul(100)) })
            : $st('copy_share_nothing'),
        },
      ],
      notes: [note, $st('copy_confirm_risk')],
      action: $st('copy_start'),
      // Resolves to true if the copy started or may have started, and to false if it surely
      // failed. Both outcomes of the request are handled here, so a failed one doesn't reject the
      // promise.
      send: () =>
        startCopy({ bot, amount, ...wish }, api, $st).then(
          () => {
            // Closes the amount sheet along with the question. If it stayed open, the same amount
            // could be sent once more.
            sheet.dismissAll();
            return true;
          },
          (failure) => {
            // With an unknown outcome the copy may exist already, so the sheets close as after a
            // success. A definite failure leaves them open for another try.
            const isLost = isOutcomeUnknown(failure);
            if (isLost) sheet.dismissAll();
            return isLost;
          },
        ),
    });
}

/** A copy of a grid has as many prices of its original as the money is enough for. */
function GridCopySheet({ bot }: { bot: WireCopyBot }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const api = useTradeAPI();
  const confirm = useConfirmCopy(bot);
  const { investment_token: coin, precision: places, invest_min, params } = bot;
  const { top, bottom, row, grid_type } = params ?? {};
  // Without a top price the range, the grids and the tier text are all left out, and no row is
  // sent.
  const isTold = params !== undefined && top !== undefined;
  const presets = useAnswer(bot.qv_order_id, () =>
    api.queryGridV4PresetCreateParams(params ?? { base: '', quote: '' }, { top, bottom, row, grid_type }),
  );
  // Undefined while the balance isn't known.
  const most = useCoinBalance(coin)?.available;
  const entry = useAmountEntry({ coin, places, least: String(invest_min), most });
  // An empty field counts as 0. While the presets are missing there is no tier, and then neither
  // the grids nor a row are passed on.
  const tier = presets.data && tierOf(presets.data, entry.text || 0);
  const start = (amount: string) => {
    const facts: MoneyFact[] = [];
    if (isTold) {
      const value = `${priceText(bottom, { exact: true })} – ${priceText(top, { exact: true })} ${params.quote}`;
      facts.push({ name: 'range', title: $st('copy_price_range'), value });
      // A grid lies between two neighbouring prices, so there is one fewer than there are prices:
      // a row of 11 makes 10 grids.
      if (tier) facts.push({ name: 'grids', title: $st('copy_grids'), value: String(tier.row - 1) });
    }
    // The request takes the number of prices, not the number of grids that the user reads: 11 is
    // sent where 10 is shown.
    confirm(
      amount,
      facts,
      { row: isTold ? tier?.row : undefined },
      $st('copy_grid_note', { base: params?.base ?? '' }),
    );
  };
  // The tip compares the copy with its original in grids: a tier of 6 prices out of 21 reads as 5
  // of 20. Until the amount is ready and has a tier, it names only the original's number.
  return (
    <PositionSheet
      title="copy_trade_action"
      action="copy_continue"
      text="copy_grid_text"
      entry={entry}
      onConfirm={start}
    >
      {isTold && (
        <Loaded of={presets} height={TIP_HEIGHT}>
          {() => (
            <Text testID={copyIds.tier} style={styles.tip}>
              {entry.isReady && tier
                ? $st('copy_tier', { count: tier.row - 1, all: (row ?? tier.row) - 1 })
                : $st('copy_tier_hint', { all: (row ?? 2) - 1 })}
            </Text>
          )}
        </Loaded>
      )}
    </PositionSheet>
  );
}

/** A copy of a recurring buy spends the amount at each buy. */
function RecurringCopySheet({ bot }: { bot: WireCopyBot }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const confirm = useConfirmCopy(bot);
  const { investment_token: coin, precision: places, invest_min, params } = bot;
  const { base = '', quote = '', interval = 0 } = params ?? {};
  const most = useCoinBalance(coin)?.available;
  const entry = useAmountEntry({ coin, places, least: String(invest_min), most });
  // Kept as the text that was typed, so that an unfinished number isn't rewritten.
  const [limit, setLimit] = useState('');
  const period = transferToAipDuration(interval, $st);
  // Whole buys that the present balance covers: 105 at 10 each gives 10, and the rest of 5 is
  // dropped. Other uses of the balance aren't counted.
  const times = entry.isReady && most ? new SafeDecimal(most).divToInt(entry.text).toNumber() : undefined;
  // An empty field and a zero both mean no limit. Undefined then keeps it out of the facts and of
  // the request.
  const priceLimit = new SafeDecimal(limit || 0).gt(0) ? limit : undefined;
  const start = (amount: string) => {
    const facts = [
      { name: 'period', title: $st('copy_interval'), value: period },
      ...(priceLimit
        ? [
            {
              name: 'limit',
              title: $st('copy_price_limit'),
              value: `${priceText(priceLimit, { exact: true })} ${quote}`,
            },
          ]
        : []),
    ];
    // The amount in the note is what each buy spends, not a total for the copy.
    confirm(amount, facts, { priceLimit }, $st('copy_recurring_note', { base, amount: amountText(amount, coin) }));
  };
  return (
    <PositionSheet
      title="copy_trade_action"
      action="copy_continue"
      text="copy_recurring_text"
      entry={entry}
      onConfirm={start}
    >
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
          onTextChanged={setLimit}
        />
      )}
    </PositionSheet>
  );
}

/** Asks how much goes into a copy of the bot. */
export function useCopySheet(): (bot: WireCopyBot) => void {
  const sheet = useAppSheet();
  return (bot) => {
    // Compares with undefined, so an interval of 0 still counts as recurring. A bot without params
    // gets the grid sheet.
    const Content = bot.params?.interval === undefined ? GridCopySheet : RecurringCopySheet;
    sheet.present(StackBottomSheetType.custom, <Content bot={bot} />, ['85%'], { enableContentPanningGesture: false });
  };
}
