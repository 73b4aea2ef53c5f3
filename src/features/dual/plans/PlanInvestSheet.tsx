/*
 * Takes an amount for a plan, has it confirmed and sends the investment. The hook at the end first
 * waits for a go-ahead and presents the form only on a truthy answer. The form passes its amount
 * to a confirmation, which calls back to send the request. The boolean that comes back separates a
 * known refusal from everything else.
 */
import { filter, firstValueFrom } from 'rxjs';
import { useCoinBalance } from '@/core/balances/balanceHooks';
import { useStr } from '@/core/i18n/useTranslators';
import { PositionSheet, useAmountEntry } from '@/features/bots';
import { CreateOrderPrepare } from '@/features/trading';
import { ErrorGenerate, isOutcomeUnknown } from '@/lib/common/failure';
import { amountText } from '@/lib/common/figures';
import { isBaseSide } from '@/lib/earn/dualFigures';
import { DualCoinMgrAPI } from '@/lib/earn/dualPreCalls';
import { DUAL_REFUSALS, type WireDualPreProduct } from '@/lib/earn/wireDual';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { confirmMoney } from '@/ui/sheets/confirmMoney';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { DCFMTradingFormatterInvestError } from '../invest/investErrors';

/** Most decimals that an amount can have. */
const PLACES = 8;

interface Props {
  product: WireDualPreProduct;
  /** Reads the user's investments again, also after a lost answer. */
  onInvested: () => void;
}

function DualInvestSheet({ product, onInvested }: Props) {
  const $st = useStr();
  const sheet = useAppSheet();
  // The side of the plan decides which coin the user pays with; the minimum and the balance below
  // have to follow the same choice, or the limits would be those of another coin.
  const isBase = isBaseSide(product);
  const coin = isBase ? product.base : product.currency;
  const entry = useAmountEntry({
    coin,
    places: PLACES,
    least: isBase ? product.base_min : product.currency_min,
    most: useCoinBalance(coin)?.available,
    tooMuch: 'dual_most_balance',
    missing: 'dual_amount_missing',
  });
  // Gives false only for a known refusal. Success and an unknown outcome both give true, since in
  // both cases the money may have left.
  const send = async (amount: string): Promise<boolean> => {
    try {
      await firstValueFrom(DualCoinMgrAPI.invest(product, amount));
      toast($st('dual_plan_invested', { amount: amountText(amount, coin, { exact: true }) }));
    } catch (failure) {
      // Has to come before the refusals: after a lost answer the investment may exist, and a
      // message that it failed would invite the user to invest a second time.
      if (isOutcomeUnknown(failure)) {
        tellOutcomeUnknown({ title: $st('dual_unknown_title'), text: $st('dual_unknown_text') });
      } else {
        // A used-up quota has its own text; other refusals are worded by the shared formatter.
        const isClosed = ErrorGenerate.formatterError(failure).code === DUAL_REFUSALS.quota;
        toast(isClosed ? $st('dual_unable_invest_error_toast') : DCFMTradingFormatterInvestError(failure, $st));
        // Leaves before the sheets are closed and the records are read again, as nothing was
        // invested.
        return false;
      }
    }
    sheet.dismissAll();
    onInvested();
    return true;
  };
  // The amount that is shown as leaving and the amount that is sent come from the same string, and
  // the text is exact, so the user agrees to what is really invested.
  const confirm = (amount: string) =>
    void confirmMoney({
      title: $st('dual_plan_confirm'),
      leaves: amountText(amount, coin, { exact: true }),
      facts: [{ name: 'plan', title: $st('dual_plan'), value: product.title }],
      notes: [$st('dual_invest_trade_tip'), $st('dual_plan_end_note')],
      action: $st('dual_invest'),
      send: () => send(amount),
    });
  return (
    <PositionSheet
      title="dual_invest_sheet_title"
      action="dual_continue"
      text="dual_invest_trade_tip"
      entry={entry}
      onConfirm={confirm}
    />
  );
}

/** Opens the form that invests in a plan. Whether the user may invest is asked first. */
export function usePlanInvest(): (request: Props) => void {
  const sheet = useAppSheet();
  // A falsy answer is filtered out, so no form opens then.
  return (request) =>
    ProgressHud.during(CreateOrderPrepare())
      .pipe(filter(Boolean))
      .subscribe(() => sheet.present(StackBottomSheetType.custom, <DualInvestSheet {...request} />, ['80%']));
}
