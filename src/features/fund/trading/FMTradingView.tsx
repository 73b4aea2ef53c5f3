/*
 * Holds the two forms that put coins into the fund and take them out, and the hook that opens them
 * in a sheet. An amount passes the limits of its entry, then a question that the user confirms,
 * and only then goes to the fund. Afterwards `onChanged` lets the opener read everything again.
 * The question stays open while time passes, so each form hands its current values on to it
 * through `live`. An id belongs to one question, and is kept when the same question sends again.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { filter, firstValueFrom } from 'rxjs';
import { useCoinBalance } from '@/core/balances/balanceHooks';
import { useStr } from '@/core/i18n/useTranslators';
import { GetMoreCoins, PositionSheet, shortfallOf, useAmountEntry } from '@/features/bots';
import { CreateOrderPrepare } from '@/features/trading';
import { random32String } from '@/lib/common/crypto';
import { ErrorGenerate } from '@/lib/common/failure';
import { amountText } from '@/lib/common/figures';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { useHandedOn } from '@/lib/common/streamHooks';
import { earning, type FundCoin, queryFundCoins, redeemable, redemptionFee } from '@/lib/earn/fundFigures';
import { FMTradType } from '@/lib/earn/fundOperation';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { confirmMoney, type MoneyFact } from '@/ui/sheets/confirmMoney';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Notes } from '@/ui/text/Notes';
import { useClosedTimes, useFMForbidOperation, useNextMidnight } from '../useFund';
import { useFundOperation } from './useFundOperation';

/** Most decimals that an amount can have. */
const PLACES = 8;

const styles = StyleSheet.create({ tip: { marginTop: 12 } });

const plain = (amount: DecimalInput): string => new SafeDecimal(amount).toString();

interface Props {
  /**
   * The coin as it was when the form opened. Later readings of the list don't reach an open form
   * through it.
   */
  item: FundCoin;
  /** Called after each operation, to read everything again: the app doesn't work out what an operation has changed. */
  onChanged: () => void;
}

/** Text that says why the fund takes no orders now; nothing while it is open. */
function useClosedText(): string | undefined {
  const $st = useStr();
  const isClosed = useFMForbidOperation();
  // Read even while the fund is open, since a hook can't depend on a condition.
  const times = useClosedTimes();
  return isClosed ? $st('fm_arbitrage_forbid_des', times) : undefined;
}

/**
 * Sends an operation once the user has confirmed it in the question above the form. The form closes with the question.
 */
function useSending({ item: { coin }, onChanged }: Props, type: FMTradType) {
  const sheet = useAppSheet();
  const operate = useFundOperation();
  // Gives false only if the operation never arrived. The sheets then stay open, and the user can
  // send again with the same id. A refused, pending or unknown operation closes them like one that
  // is done. `onChanged` runs in both cases.
  return async (id: string, amount: string): Promise<boolean> => {
    const isOver = await operate({ type, id, coin, amount });
    if (isOver) sheet.dismissAll();
    onChanged();
    return isOver;
  };
}

/**
 * An amount has to reach `minInvest` and stay within both the balance and what is left of the
 * quota. With a least amount of 10 and 500 left, 5 and 501 are turned down and 400 passes. While
 * the fund is closed, the text for that blocks the form.
 */
export function InvestView(props: Props) {
  const { item } = props;
  const { coin } = item;
  const $st = useStr();
  const closed = useClosedText();
  const tip = $st('fm_arbitrage_invest_trade_tip', { time: useNextMidnight() });
  // The question isn't part of this render, so it learns of later values only through `live`. The
  // memo keeps the same object until one of the texts changes, so typing an amount hands on
  // nothing new.
  const live = useHandedOn(useMemo(() => ({ closed, tip }), [closed, tip]));
  // Undefined while the balance isn't known. The entry then has no limit from the balance, but the
  // quota still holds.
  const available = useCoinBalance(coin)?.available;
  const send = useSending(props, FMTradType.invest);
  const entry = useAmountEntry({
    coin,
    places: PLACES,
    least: plain(item.minInvest),
    most: available,
    quota: { most: plain(item.leftInvestQuota), tooMuch: 'fm_arbitrage_invest_quota' },
    tooMuch: 'fm_arbitrage_invest_max',
    missing: 'fm_arbitrage_input_toast',
  });
  const shortfall = shortfallOf(coin, available, item.minInvest, entry.text);
  const confirm = (amount: string) => {
    // Made outside the function below, which can run again for new values. Made inside, the id
    // could change between two attempts, and the second would count as another operation.
    const id = random32String();
    // If the fund closes while the question is open, the warning appears and the question is no
    // longer ready to send. After midnight the tip gets the next date in the same way.
    void confirmMoney(
      (now: { closed?: string; tip: string }) => ({
        title: $st('fm_arbitrage_invest_question'),
        leaves: amountText(amount, coin, { exact: true }),
        notes: [now.tip, $st('fm_arbitrage_risk')],
        warnings: [now.closed],
        isReady: !now.closed,
        action: $st('fm_arbitrage_invest'),
        send: () => send(id, amount),
      }),
      live,
    );
  };
  return (
    <PositionSheet
      title="fm_arbitrage_invest_sheet"
      action="fm_arbitrage_continue"
      entry={entry}
      blocked={closed}
      onConfirm={confirm}
    >
      {shortfall && <GetMoreCoins {...shortfall} />}
      <View style={styles.tip}>
        <Notes lines={[tip]} />
      </View>
    </PositionSheet>
  );
}

/**
 * Works on a copy of the coin in its state, because the check of the fee can replace it with a
 * fresh one. The limits, the fee and the notes come from that copy, so they fit one another.
 */
function RedeemView(props: Props) {
  const $st = useStr();
  const closed = useClosedText();
  const time = useNextMidnight();
  const send = useSending(props, FMTradType.redeem);
  // `hasMoved` tells the question that the fee has changed since the user confirmed it.
  const [{ item, hasMoved }, setShown] = useState({ item: props.item, hasMoved: false });
  const live = useHandedOn(useMemo(() => ({ item, hasMoved, closed, time }), [item, hasMoved, closed, time]));
  const { coin, minRedeem, total } = item;
  // With a least amount of 10 and 70 in the fund, the user has to take out at least 10; with 4 in
  // the fund, 4 is enough.
  const entry = useAmountEntry({
    coin,
    places: PLACES,
    // The user can always take out their last coins, even if they are below the least amount.
    least: plain(SafeDecimal.min(minRedeem, total)),
    most: plain(redeemable(item)),
    mostName: 'fm_transferable_balance',
    tooMuch: 'fm_arbitrage_redeem_max',
    missing: 'fm_arbitrage_input_toast',
  });

  /**
   * Takes coins out for the fee that the user has seen. If the fee has changed since, the user sees the new one first.
   */
  const sendForFee = async (id: string, amount: string, shown: FundCoin): Promise<boolean> => {
    // Nothing is sent if this reading fails: the user sees the error, and the answer false lets
    // them try again.
    try {
      const fresh = (await firstValueFrom(queryFundCoins())).find((each) => each.coin === coin);
      // Compares the fees for this amount, not the coins themselves, so other changes of the coin
      // don't hold the user up.
      if (fresh && !redemptionFee(fresh, amount).eq(redemptionFee(shown, amount))) {
        // Brings the new fee into the open question. If it went from 0.1 to 0.2, the user now sees
        // 0.2, and the next attempt compares with 0.2, since `shown` is then the fresh coin.
        setShown({ item: fresh, hasMoved: true });
        return false;
      }
    } catch (failure) {
      toast(ErrorGenerate.formatterError(failure).message);
      return false;
    }
    // Stands outside the `try`, so that an error of the sending isn't told as one of the reading.
    return send(id, amount);
  };

  // A fee of zero is left out unless it has just changed: then the zero is news. For 50 coins and
  // a fee of 0.2, the income is 49.8.
  const factsOf = (fee: SafeDecimal, amount: string, isNews: boolean): MoneyFact[] =>
    fee.gt(0) || isNews
      ? [
          {
            name: 'fee',
            title: $st('fm_arbitrage_redeem_fee_value'),
            value: amountText(fee, coin, { exact: true }),
          },
          {
            name: 'income',
            title: $st('fm_arbitrage_redeem_income_value'),
            value: amountText(new SafeDecimal(amount).sub(fee), coin, { exact: true }),
          },
        ]
      : [];
  const confirm = (amount: string) => {
    const id = random32String();
    // Keeps the coin that was read last, but clears the notice, so that a new question doesn't
    // open with the warning of an earlier one.
    setShown({ item, hasMoved: false });
    // Uses `shown`, not the `item` of the render in which the question was opened. `sendForFee`
    // thus gets the same coin from which the visible fee was worked out.
    void confirmMoney((shown: { item: FundCoin; hasMoved: boolean; closed?: string; time: string }) => {
      const fee = redemptionFee(shown.item, amount);
      const free = earning(shown.item);
      // The note names an amount only if `earning` gives more than zero, and otherwise just the
      // time. It appears only when there is a fee.
      const whenFree = free.gt(0)
        ? $st('fm_arbitrage_redeem_fee_sheet_desc', { value: amountText(free, coin), time: shown.time })
        : $st('fm_arbitrage_free_later', { time: shown.time });
      return {
        title: $st('fm_arbitrage_redeem_question'),
        leaves: amountText(amount, coin, { exact: true }),
        from: $st('fm_arbitrage_from_fund'),
        facts: factsOf(fee, amount, shown.hasMoved),
        notes: [fee.gt(0) && whenFree],
        warnings: [shown.closed, shown.hasMoved && $st('fm_arbitrage_fee_moved')],
        isReady: !shown.closed,
        action: $st('fm_arbitrage_redeem'),
        send: () => sendForFee(id, amount, shown.item),
      };
    }, live);
  };
  return (
    <PositionSheet
      title="fm_arbitrage_redeem_sheet"
      action="fm_arbitrage_continue"
      text="fm_arbitrage_redeem_trade_tip"
      entry={entry}
      blocked={closed}
      onConfirm={confirm}
    />
  );
}

/**
 * Opens the form that puts coins into the fund, or the form that takes them out. Users who may not trade can still take
 * coins out.
 */
export function useFMTrading(): (type: FMTradType, props: Props) => void {
  const sheet = useAppSheet();
  const present = (View: typeof InvestView, props: Props) =>
    sheet.present(StackBottomSheetType.custom, <View {...props} />, ['80%']);
  // The form for taking out opens at once. The other waits for `CreateOrderPrepare` and opens only
  // on a truthy answer; any other answer opens nothing.
  return (type, props) => {
    if (type === FMTradType.redeem) return present(RedeemView, props);
    ProgressHud.during(CreateOrderPrepare())
      .pipe(filter(Boolean))
      .subscribe(() => present(InvestView, props));
  };
}
