/*
 * Edits the coins and the rule of a running bot together and sends only what differs. On a press
 * the form builds a checked request, from which come the facts of the money question and the rule
 * to send, then compares shares and rule with the bot to choose the calls. The rule goes first and
 * the shares follow once it has been accepted. Nothing is asked when the settings don't pass the
 * check.
 */
import { useState } from 'react';
import { concat, delay, EMPTY, toArray } from 'rxjs';
import { useTickerBatch } from '@/core/market/tickerHooks';
import { type Desk, isWaiting, makeChange, TradeButton, useDesk } from '@/features/bots';
import { isWhole, LEAST_COINS } from '@/lib/bot-trading/rebalance/portfolio';
import { compareEditInfo } from '@/lib/bot-trading/rebalance/runningBot';
import { SmartRebalanceProcessor } from '@/lib/bot-trading/rebalance/SmartRebalanceProcessor';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { TickerMap } from '@/lib/quotation/ticker';
import { SmartRebalanceSubType } from '@/lib/trade/wireBotSettings';
import { useGoBack } from '@/ui/headers/NavigationHeader';
import { confirmMoney } from '@/ui/sheets/confirmMoney';
import { PortfolioCoins } from '../coins/PortfolioCoins';
import type { Coins } from '../coins/portfolioChanges';
import { SRChangeCoinsView } from '../coins/SRChangeCoinsView';
import { factsOf, requestOf } from '../form/checkedRequest';
import type { Rebalance } from '../rebalanceBot';
import { type RebalanceRule, ruleOfBot, wireRule } from '../rules/rule';
import { RuleRows } from '../rules/SRMultiAdvancedSettingView';
import { changeFailureText } from './changeFailureText';
import { type EditFormProps, EditPage } from './EditPage';
import { sharesOf, TRADING_TIME } from './portfolioRequest';

/**
 * The changed settings, with the facts for the question that confirms them. Nothing while something is wrong. The
 * investment stays as it is.
 */
function editedRequest(
  { exchangeSROrder }: Rebalance,
  coins: Coins,
  rule: RebalanceRule,
  tickers: TickerMap | undefined,
  $st: Desk['$st'],
) {
  const { rebalance_enabled, rebalance_trigger_type, rebalance_param } = wireRule(rule);
  // The processor expects the settings of a bot with an amount, so the bot's present total is
  // passed as if it had been typed, with the slider left at 0.
  const params = SmartRebalanceProcessor.userParams(
    {
      subType: SmartRebalanceSubType.multi_coins,
      amount: { moved: 'text', text: new SafeDecimal(exchangeSROrder.totalInvest).toString(), slider: 0 },
      rebalanceEnable: rebalance_enabled,
      rebalanceMode: rebalance_trigger_type,
      rebalance_param,
    },
    coins,
  );
  // The state of the investment is set to 'normal' whatever userParams made of it: the amount
  // isn't being edited, so it must not hold up the change.
  const request = requestOf({ ...params, investState: { ...params.investState, state: 'normal' } }, $st);
  return request && { request, facts: factsOf(request, params, tickers, $st) };
}

function EditForm({ bot, coins: first }: EditFormProps) {
  const desk = useDesk();
  const goBack = useGoBack();
  const [coins, setCoins] = useState(first);
  // The function form reads the rule from the bot once, not on each render.
  const [rule, setRule] = useState(() => ruleOfBot(bot));
  const { $st, api } = desk;
  // Coins that have both a market and a trigger price. With BTC waiting for 50000 and ETH without
  // a condition, only the symbol of BTC is kept.
  const waiting = coins.flatMap(({ symbol, condition }) => (symbol && condition ? symbol : []));
  // Hooks can't be skipped, so the first argument tells whether there is anything to ask prices
  // for. The result may still be undefined on a press, which editedRequest allows.
  const tickers = useTickerBatch(waiting.length > 0, waiting);
  const confirm = () => {
    const edited = editedRequest(bot, coins, rule, tickers, $st);
    if (!edited) return;
    const { request, facts } = edited;
    // A bot without a trigger price begins as soon as it is changed.
    const begins = { name: 'begins', title: $st('sr_edit_begins'), value: $st('sr_edit_begins_at_once') };
    // True only if the bot waits now and no edited coin has a condition left; one remaining
    // trigger price is enough to leave out the extra fact.
    const isBegun = isWaiting(bot) && coins.every(({ condition }) => !condition);
    const { rebalance_enabled, rebalance_trigger_type, rebalance_param } = request;
    // With rebalancing off, the type and its parameter are left out, both from the comparison and
    // from the request.
    const rules = rebalance_enabled
      ? { rebalance_enabled, rebalance_trigger_type, rebalance_param }
      : { rebalance_enabled };
    const shares = sharesOf(coins);
    const { editCoin, editParam } = compareEditInfo(bot, shares, rules);
    // concat starts the second call only after the first completes, so a refused rule leaves the
    // shares untouched. EMPTY completes at once and stands for a part that didn't change. toArray
    // makes a single answer of nought, one or two results; without it an unchanged bot would give
    // makeChange no value at all. The last argument of the portfolio call is fixed to true here,
    // while SRChangeCoinsPage passes the user's tick.
    const change = concat(
      editParam ? api.modifySRRules(rules, bot.orderType, bot.id) : EMPTY,
      editCoin ? api.smartRebalanceUpdatePortfolio(bot.id, shares, true).pipe(delay(TRADING_TIME)) : EMPTY,
    ).pipe(toArray());
    void confirmMoney({
      title: $st('sr_order_change_coins_action_title'),
      facts: isBegun ? [...facts, begins] : facts,
      children: <PortfolioCoins coins={coins} />,
      action: $st('sr_edit_action'),
      send: () => makeChange(change, 'trade_changed_success', desk, { textOf: changeFailureText, leave: goBack }),
    });
  };
  return (
    <>
      <SRChangeCoinsView coins={coins} onCoinsChanged={setCoins} />
      <RuleRows rule={rule} onRuleChanged={setRule} />
      <TradeButton
        text={$st('dw_attention_next')}
        isError={!isWhole(coins) || coins.length < LEAST_COINS}
        onPress={confirm}
      />
    </>
  );
}

/** Page that changes the coins and the rule of a running portfolio in one go. */
export default function SRCoinAndPortfolioEditPage() {
  return <EditPage title="sr_edit_title" Form={EditForm} />;
}
