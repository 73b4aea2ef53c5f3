import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { firstValueFrom } from 'rxjs';
import { useCoinBalance } from '@/core/balances/balanceHooks';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { PositionSheet, useAmountEntry } from '@/features/bots';
import { ErrorGenerate, isOutcomeUnknown } from '@/lib/common/failure';
import { amountText, percentText, priceWithCoin } from '@/lib/common/figures';
import { useHandedOn } from '@/lib/common/streamHooks';
import { createOrderV2 } from '@/lib/earn/createDualOrder';
import { investCoin, isBaseSide, periodRate } from '@/lib/earn/dualFigures';
import { DUAL_REFUSALS, type DualInvestTag, type WireDualActivity } from '@/lib/earn/wireDual';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { PButton } from '@/ui/buttons/PButton';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { confirmMoney } from '@/ui/sheets/confirmMoney';
import { SheetScrollView } from '@/ui/sheets/DragArea';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { screens } from '../lazyScreens';
import { useEndText, useTimeLeft } from '../parts/times';
import { dualIds } from '../testIds';
import { DCFMTradingFormatterInvestError, unreadText } from './investErrors';
import { Outcomes } from './Outcomes';
import { askOffer, boundsOf, type Offer } from './offer';
import { DualReturnCurrency } from './ReturnCurrency';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    outcomes: { marginTop: 16 },
    trial: { paddingHorizontal: 24, paddingBottom: 24, gap: 16 },
    text: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
  });

/** An offer of the trial fund, which pays its whole amount, once. */
export type DualTrial = Pick<WireDualActivity, 'activity_id' | 'invest_amount'>;

interface Props {
  offer: Offer;
  invest_tag: DualInvestTag;
  activity?: DualTrial;
  /** Called when the product can't be bought any more. */
  onUnavailable?: () => void;
}

/**
 * The one question before the money moves. It keeps the terms that it shows. If the service has changed them by then,
 * the question shows the new terms and asks again.
 */
function useConfirm({ invest_tag, activity, onUnavailable, ...props }: Props) {
  const $st = useStr();
  const sheet = useAppSheet();
  const endText = useEndText();
  const [offer, setOffer] = useState(props.offer);
  const live = useHandedOn(offer);
  useEffect(() => screens.DualOrders.preload(), []);
  const leave = () => {
    sheet.dismissAll();
    navigate('DualOrders');
  };
  const renew = async (product: Offer['product'], hasMoved: boolean) => {
    const next = await firstValueFrom(askOffer(product));
    if (next) {
      setOffer({ ...next, hasMoved });
      return false;
    }
    sheet.dismissAll();
    toast($st('dual_v2_coin_product_info_change'));
    onUnavailable?.();
    return true;
  };
  const send = async (product: Offer['product'], investment: string): Promise<boolean> => {
    try {
      await firstValueFrom(createOrderV2({ product, investment, invest_tag, activity_id: activity?.activity_id }));
    } catch (failure) {
      if (isOutcomeUnknown(failure)) {
        leave();
        tellOutcomeUnknown({ title: $st('dual_unknown_title'), text: $st('dual_unknown_text') });
        return true;
      }
      const { code } = ErrorGenerate.formatterError(failure);
      const isOld = code === DUAL_REFUSALS.termsMoved || code === DUAL_REFUSALS.ended;
      if (!isOld) toast(DCFMTradingFormatterInvestError(failure, $st));
      // The rest that can be invested may have changed too: the form below then says so.
      const isGone = await renew(product, isOld).catch(() => {
        if (isOld) toast(DCFMTradingFormatterInvestError(failure, $st));
        return false;
      });
      return isGone || !isOld;
    }
    leave();
    toast($st('dual_invested'));
    return true;
  };
  const confirm = (investment: string) => {
    // If the user closes the question and opens it again, the terms that they have seen no longer count as changed.
    setOffer((seen) => ({ ...seen, hasMoved: false }));
    void confirmMoney(
      ({ product, hasMoved }: Offer) => ({
        title: $st(activity ? 'dual_confirm_trial_title' : 'dual_confirm_title'),
        leaves: amountText(investment, investCoin(product), { exact: true }),
        from: activity && $st('dual_from_trial'),
        facts: [
          { name: 'end', title: $st('dual_last_day'), value: endText(product.expire_time) },
          { name: 'rate', title: $st('dual_earns'), value: percentText(periodRate(product).mul(100), { places: 4 }) },
          { name: 'annualized', title: $st('dual_annualized'), value: product.annualized },
        ],
        children: <Outcomes of={product} amount={investment} isTrial={activity !== undefined} />,
        notes: [
          $st('dual_note_settle', { base: product.base, end: endText(product.expire_time) }),
          ...(activity
            ? [$st('dual_trial_note')]
            : [
                $st('dual_note_locked'),
                $st(isBaseSide(product) ? 'dual_note_base' : 'dual_note_currency', {
                  base: product.base,
                  strike: priceWithCoin(product.strike, product.currency, { exact: true }),
                }),
              ]),
        ],
        warnings: hasMoved ? [$st('dual_terms_moved')] : [],
        action: $st('dual_invest'),
        send: () => send(product, investment),
      }),
      live,
    );
  };
  /** Changes to the same product in another coin, which has terms of its own. */
  const change = (product: Offer['product']) =>
    ProgressHud.during(askOffer(product)).subscribe({
      next: (next) => (next ? setOffer(next) : toast($st('dual_v2_coin_product_info_change'))),
      error: (failure) => toast(unreadText(failure, $st)),
    });
  return { offer, confirm, change };
}

const TOO_MUCH = { balance: 'dual_most_balance', product: 'dual_most_product', left: 'dual_most_left' } as const;

/** Asks for the amount, and shows what comes back above and below the strike. */
function InvestSheet(props: Props) {
  const styles = useStyle(createStyles);
  const { offer, confirm, change } = useConfirm(props);
  const { product } = offer;
  const coin = investCoin(product);
  const { by, ...bounds } = boundsOf(offer, useCoinBalance(coin)?.available);
  const entry = useAmountEntry({
    coin,
    ...bounds,
    // A limit below the balance isn't called "available": it would look as if coins were missing.
    mostName: bounds.most === undefined || by === 'balance' ? undefined : 'dual_most',
    tooMuch: TOO_MUCH[by],
    missing: 'dual_amount_missing',
  });
  return (
    <PositionSheet
      title="dual_invest_sheet_title"
      action="dual_continue"
      text="dual_invest_sheet_text"
      entry={entry}
      onConfirm={confirm}
    >
      <DualReturnCurrency product={product} onChoose={change} />
      <View style={styles.outcomes}>
        <Outcomes of={product} amount={entry.isReady ? entry.text : undefined} />
      </View>
    </PositionSheet>
  );
}

/** Form for the trial fund's money. The amount is fixed, so there is nothing to type. */
function TrialSheet({ activity, ...props }: Props & { activity: DualTrial }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { offer, confirm } = useConfirm({ activity, ...props });
  const { product } = offer;
  const amount = amountText(activity.invest_amount, investCoin(product));
  const left = useTimeLeft(product.expire_time);
  return (
    <SheetScrollView fits contentContainerStyle={styles.trial}>
      <SheetTitle title={$st('dual_confirm_trial_title')} />
      <Text style={styles.text}>{$st('dual_trial_text', { amount, left })}</Text>
      <Outcomes of={product} amount={activity.invest_amount} isTrial />
      <PButton
        block
        type="primary"
        testID={dualIds.continue}
        text={$st('dual_continue')}
        onPress={() => confirm(activity.invest_amount)}
      />
    </SheetScrollView>
  );
}

/** The form that invests in a product. */
export const DCFMTrading = ({ activity, ...props }: Props) =>
  activity ? <TrialSheet {...props} activity={activity} /> : <InvestSheet {...props} />;
