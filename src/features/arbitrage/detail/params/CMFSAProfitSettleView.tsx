/*
 * Shows how a coin-margined bot treats the coins it earns as funding fees, and lets the owner
 * change that or take the coins out. The main view reads the settlement setting and the
 * withdrawable amount from the bot's record; its two handlers either open the next step or explain
 * in a toast why it isn't available. ProfitCard below it values the earnings at a current price
 * and keeps its own expanded state. Bots seen through copy trading are shown without these
 * actions.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useTickerWithExchangeInterval } from '@/core/market/tickerHooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { ParameterRow, useDesk, useFromCopyTrade } from '@/features/bots';
import { amountText } from '@/lib/common/figures';
import { ExchangeOrderStatus } from '@/lib/trade/wireOrderStates';
import { toast } from '@/ui/overlays/toast';
import { StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import type { CoinArbitrage } from '../../arbitrageBot';
import { CMFSAAutoSettleView } from '../../settle/CMFSAAutoSettleView';
import { arbitrageDetailIds as ids } from '../testIds';
import { askToTakeCoins } from './askToTakeCoins';
import { fundingProfit, withdrawableFee } from './coinProfit';
import { PRICE_EVERY } from './FSAParamsView';
import { ParameterCard, ParameterPage } from './ParameterCard';

const createStyles = (theme: Theme) =>
  StyleSheet.create({ tip: { paddingVertical: 8, fontSize: 12, lineHeight: 17, color: theme.accentSub } });

/** Card with the funding fees that a bot has earned, in each coin. */
function ProfitCard({ bot }: { bot: CoinArbitrage }) {
  // The base has two forms in this card: baseDisplay goes into texts, while bot.base asks for the
  // ticker.
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Starts collapsed, with only the total in view. The state is local, so it is lost when the card
  // unmounts.
  const [isExpanded, setExpanded] = useState(false);
  const { baseDisplay: base, quote, exchangeCMFSAOrder: record } = bot;
  // The coins count at the price that they can be sold for, as on the bot's card.
  const ticker = useTickerWithExchangeInterval(bot.base, quote, PRICE_EVERY);
  // Before the first ticker arrives the price is undefined, and fundingProfit is called with that.
  const profit = fundingProfit(record, ticker?.latest);
  return (
    <ParameterCard>
      <ParameterRow testID={ids.parameter('pair')} title={$st('grid_share_fsa_pair')} value={base} />
      <ParameterRow
        testID={ids.parameter('profit')}
        title={$st('fsa_order_fs_profit')}
        value={amountText(profit.total, quote)}
        icon={isExpanded ? 'chevronUp' : 'chevronDown'}
        onPress={() => setExpanded(!isExpanded)}
      />
      {isExpanded && (
        <>
          <Text style={styles.tip}>{$st('fsa_auto_settle_profit_tip', { base, quote })}</Text>
          <ParameterRow
            testID={ids.parameter('quoteProfit')}
            title={$st('fsa_auto_settle_profit_quote_profit', { quote })}
            value={amountText(profit.quote, quote, { exact: true })}
          />
          <ParameterRow
            testID={ids.parameter('baseProfit')}
            title={$st('fsa_auto_settle_profit_base_profit', { base })}
            value={amountText(profit.base, base, { exact: true })}
          />
        </>
      )}
    </ParameterCard>
  );
}

/** Tab that sets whether the bot sells the coins that it earns, with a button to take them out. */
export function CMFSAProfitSettleView({ bot }: { bot: CoinArbitrage }) {
  // Settlement and withdrawal use different conditions: the settlement row stays visible in any
  // state and its handler checks the state, while the withdrawal row is there only for a running
  // bot that keeps its coins.
  const $st = useStr();
  const desk = useDesk();
  const { baseDisplay: base, isRunning, state, exchangeCMFSAOrder: record } = bot;
  // True when the bot is viewed through copy trading. It takes the press handler off the
  // settlement row and hides the withdrawal row.
  const isOfOthers = useFromCopyTrade();
  const { autoSettlement, profitWithdrawn } = record;
  // Worked out from the record at each render, so the amount in the row and the check in withdraw
  // agree.
  const withdrawable = withdrawableFee(record);

  // The sheet opens only while the bot's state is submitted; in any other state the press is
  // answered with a toast. The desk is handed over as a prop.
  const changeSettlement = () => {
    if (state !== ExchangeOrderStatus.submitted) toast($st('bot_order_detail_param_set_unavailable'));
    else desk.sheet.present(StackBottomSheetType.custom, <CMFSAAutoSettleView bot={bot} desk={desk} />, ['45%']);
  };
  // The row can be pressed even with nothing to take. An amount of zero or less gives a toast, and
  // a positive one passes to askToTakeCoins.
  const withdraw = () => {
    if (!withdrawable.gt(0)) toast($st('transfer_profit_error_no_support'));
    else askToTakeCoins(bot, desk);
  };
  // The withdrawal row needs all three: no automatic settlement, a running bot and an owner's
  // view. The amount already withdrawn shows regardless of them.
  return (
    <ParameterPage>
      <ParameterCard>
        <ParameterRow
          testID={ids.parameter('settlement')}
          title={$st('fsa_auto_settle_title')}
          value={
            autoSettlement
              ? $st('fsa_auto_settle_option_auto_settle')
              : $st('fsa_auto_settle_option_stacking', { base })
          }
          onPress={isOfOthers ? undefined : changeSettlement}
        />
      </ParameterCard>
      <ParameterCard>
        {!autoSettlement && isRunning && !isOfOthers && (
          <ParameterRow
            testID={ids.parameter('withdrawable')}
            title={$st('grid_detail_profit_withdrawn')}
            value={amountText(withdrawable, base, { exact: true })}
            onPress={withdraw}
          />
        )}
        <ParameterRow
          testID={ids.parameter('withdrawn')}
          title={$st('grid_profit_extract_4')}
          value={amountText(profitWithdrawn, base, { exact: true })}
        />
      </ParameterCard>
      <ProfitCard bot={bot} />
    </ParameterPage>
  );
}
