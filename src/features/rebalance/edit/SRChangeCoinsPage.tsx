/*
 * Lets the user edit the coins of a running bot and sends them after a money question. The form
 * holds the edited coins; the button below it follows the live profit, works out how many coins
 * the bot is worth enough for, and on a press either tells why the change is refused or opens the
 * question. The tick for small rests lives in a subject while the question is open and in storage
 * between visits.
 */
import { useState } from 'react';
import { BehaviorSubject, delay } from 'rxjs';
import { useOrderProfit } from '@/core/orders/useOrderProfit';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { storedChoice } from '@/core/storage/storedChoice';
import { type Desk, makeChange, TradeButton, useDesk } from '@/features/bots';
import { isWhole, LEAST_COINS } from '@/lib/bot-trading/rebalance/portfolio';
import { coinCapacity } from '@/lib/bot-trading/rebalance/runningBot';
import { useGoBack } from '@/ui/headers/NavigationHeader';
import { toast } from '@/ui/overlays/toast';
import { Checkbox } from '@/ui/sheets/Checkbox';
import { confirmMoney, type MoneyQuestion } from '@/ui/sheets/confirmMoney';
import { PortfolioCoins } from '../coins/PortfolioCoins';
import type { Coins } from '../coins/portfolioChanges';
import { SRChangeCoinsView } from '../coins/SRChangeCoinsView';
import { coinsOf, type Rebalance } from '../rebalanceBot';
import { changeFailureText } from './changeFailureText';
import { type EditFormProps, EditPage } from './EditPage';
import { sharesOf, TRADING_TIME } from './portfolioRequest';
import { rebalanceEditIds } from './testIds';

/**
 * Uses the same storage key and the same text form as the choice in SRChangeCoinsCheckSheet, so
 * both must change together.
 */
const returnsRests = storedChoice({
  key: LocalStorageKey.SR_MODIFY_RETURN_SMALL_COIN_CHECKED,
  read: (stored) => stored === 'true',
  write: String,
});

/** Least worth of a bot whose coins can change, as the text shows it. */
const ENOUGH = '200 ';

/** Why a bot can't change to these coins. `capacity` is the number of coins that it is worth enough for. */
function refusal(coins: Coins, capacity: number, $st: Desk['$st']): string | undefined {
  // Checked first: with too low a worth, the next check would tell the user to pick fewer coins,
  // which can't help below the least number.
  if (capacity < LEAST_COINS) return $st('sr_order_change_coins_low_balance', { min: ENOUGH });
  if (coins.length > capacity) return $st('sr_order_change_coins_too_more', { max: capacity });
  return coins.length < LEAST_COINS ? $st('smart_rebalance_coin_need_more', { min: LEAST_COINS }) : undefined;
}

/** Button that confirms the new coins. A component of its own, so that the list isn't drawn with each new price. */
function ConfirmCoins({ bot, coins }: { bot: Rebalance; coins: Coins }) {
  const desk = useDesk();
  const goBack = useGoBack();
  const { $st, api } = desk;
  // Undefined while the profit isn't known yet, which marks the button as an error and makes
  // confirm do nothing.
  const capacity = coinCapacity(useOrderProfit(bot).profit);
  // Coins of the bot whose base is absent from the edited list. From BTC and ETH to BTC and SOL,
  // ETH is leaving; a mere change of shares leaves this empty.
  const leaving = coinsOf(bot).filter(({ base }) => coins.every(({ symbol }) => symbol?.base !== base));
  const remembered = returnsRests.useChoice() ?? false;
  const askToChangeCoins = (returnsFirst: boolean) => {
    // The question is a function of this value, so a tick has to go through the subject to reach
    // the checkbox, the notes and the request alike.
    const picked = new BehaviorSubject(returnsFirst);
    const question = (returns: boolean): MoneyQuestion => ({
      title: $st('sr_order_change_coins_action_title'),
      children: (
        <>
          <PortfolioCoins coins={coins} />
          {leaving.length > 0 && (
            <Checkbox
              testID={rebalanceEditIds.returnRests}
              checked={returns}
              text={$st('sr_return_small_coin_check_title')}
              onChange={(next) => {
                picked.next(next);
                // Stored with the tick itself, not with the sending, so it is remembered even if
                // the question is then cancelled.
                returnsRests.choose(next);
              }}
            />
          )}
        </>
      ),
      notes: [
        leaving.length > 0 && $st('sr_return_small_coin_check_tips'),
        returns && $st('sr_return_small_coin_confirm_sheet_tips'),
      ],
      action: $st('sr_edit_action'),
      // Takes `returns` from the question as it was drawn for the latest tick. The delay holds
      // back the answer for the time of the trades; a failure isn't held back, since delay passes
      // errors on at once.
      send: () =>
        makeChange(
          api.smartRebalanceUpdatePortfolio(bot.id, sharesOf(coins), returns).pipe(delay(TRADING_TIME)),
          undefined,
          desk,
          { textOf: changeFailureText, leave: goBack },
        ),
    });
    void confirmMoney(question, picked);
  };
  const confirm = () => {
    if (capacity === undefined) return;
    const wrong = refusal(coins, capacity, $st);
    // The remembered yes applies only if a coin leaves; otherwise there is no checkbox to undo it.
    if (wrong) toast(wrong);
    else askToChangeCoins(leaving.length > 0 && remembered);
  };
  return (
    <TradeButton
      text={$st('dw_attention_next')}
      isError={capacity === undefined || !isWhole(coins)}
      onPress={confirm}
    />
  );
}

function ChangeCoinsForm({ bot, coins: first }: EditFormProps) {
  // Only the first coins are taken from the props. When the bot's portfolio changes, EditPage
  // gives the form a new key, and this state starts afresh.
  const [coins, setCoins] = useState(first);
  return (
    <>
      <SRChangeCoinsView coins={coins} onCoinsChanged={setCoins} />
      <ConfirmCoins bot={bot} coins={coins} />
    </>
  );
}

/** Page that changes the coins and shares of a running portfolio. */
export default function SRChangeCoinsPage() {
  return <EditPage title="sr_change_coins_operation" Form={ChangeCoinsForm} />;
}
