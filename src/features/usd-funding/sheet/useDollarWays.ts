/*
 * Builds the lists of ways that the sheet offers, one hook for deposits and one for withdrawals.
 * The hooks join translated texts with fees, limits and tips from the configuration, and name the
 * channels on which a way depends. They don't judge whether a channel is open; that is left to
 * whoever reads `channels` and the flags. What happens on a press lives in `open`, which reports,
 * navigates or asks first, depending on the way.
 */
import { useAccountInfo } from '@/core/account/useAccount';
import { useGlobalConfig } from '@/core/config/configFiles';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { AppReportEventName } from '@/core/reports/eventNames';
import { DATA_REPORT_CHANNEL, ReportManager } from '@/core/reports/ReportManager';
import { isWireForUser } from '@/core/wallet/dollarChannels';
import { useAchFeeConfig } from '@/core/wallet/dollarLimits';
import { useACHWithdrawConfig, useWithdrawConfig } from '@/core/wallet/dollarPayouts';
import { amountText } from '@/lib/common/figures';
import { SignatureTransferType } from '@/lib/trade/dollarBanks';
import { ShowRootSheetSingleAlert } from '@/ui/sheets/SingleAlertView';
import { jumpDepositUSDPage } from '../jumpDepositUSDPage';
import type { DollarWay } from './ways';

export interface DepositOptions {
  /**
   * Text of the button after a payment that arrives at once. It names the way back to what the user needs the dollars
   * for.
   */
  successButton?: string;
}

/**
 * `void` drops the result of the report, so the navigation that follows a press doesn't wait for
 * it.
 */
const reportPress = (event: string) => void ReportManager.report(event, undefined, [DATA_REPORT_CHANNEL.enumMixpanel]);

/**
 * Ways to deposit US dollars, in the order of the sheet. A new way is a new entry. Apple Pay isn't one yet: no page
 * carries out its payment.
 */
export function useDepositWays({ successButton }: DepositOptions = {}): readonly DollarWay[] {
  const $st = useStr();
  const account = useAccountInfo();
  const { text: fee } = useAchFeeConfig();
  // Without a fee text this stays empty and the row draws no tag. Both bank ways share it.
  const bankFee = fee && $st('deposit_usd_bank_ach_title_fee_tag', { fee });
  const linked = useGlobalConfig(({ dw }) => dw?.d?.cir_ach);
  // The fallback to {} leaves min and max undefined when the configuration or its limit is absent,
  // instead of failing on the destructuring.
  const { min, max } = linked?.limit ?? {};
  const dollars = (amount: string) => amountText(amount, 'USD', { unit: false });

  const bank: DollarWay = {
    name: 'bank',
    icon: 'bank',
    title: $st('dollar_way_bank_once'),
    text: $st('deposit_usd_bank_ach_desc'),
    tag: bankFee,
    channels: ['STRIPE-ACH'],
    isAlwaysThere: true,
    // Asks before it leaves for the next page. Cancel has no onPress and so starts nothing; the
    // navigation hangs on the confirm button alone.
    open: () =>
      ShowRootSheetSingleAlert({
        title: $st('dollar_way_bank_once'),
        content: $st('stripe_link_your_bank_account_content'),
        actions: [
          { text: $st('button_cancel') },
          { text: $st('button_confirm'), onPress: () => navigate(MainRouterName.StripeACH) },
        ],
      }),
  };
  // The text names the limits only if both are there. With min '10' and no max, it falls back to
  // the general description rather than show half a range.
  const linkedBank: DollarWay = {
    name: 'linkedBank',
    icon: 'link',
    title: $st('dollar_way_bank_saved'),
    text:
      min && max
        ? $st('deposit_usd_linked_bank_desc', { min: dollars(min), max: dollars(max) })
        : $st('deposit_usd_bank_ach_desc'),
    tag: bankFee,
    channels: ['CIRCLE-ACH', 'CHECKOUT-ACH'],
    isOnlyThereWhenOpen: true,
    open: () => navigate(MainRouterName.AddCashACH),
  };
  // The one deposit way that hands successButton on to its page. It may be undefined there, as the
  // option is optional.
  const card: DollarWay = {
    name: 'card',
    icon: 'card',
    title: $st('deposit_usd_bank_debit_card_title'),
    text: $st('deposit_usd_bank_debit_card_desc'),
    tag: $st('deposit_usd_bank_debit_card_tag'),
    channels: ['CIRCLE-CARD', 'CHECKOUT-CARD'],
    open: () => {
      reportPress('uscard_click_deposit');
      navigate(MainRouterName.AddCashDebitCard, { successButton });
    },
  };
  // When isForUser is false the row isn't removed: as long as its channel is open or under
  // maintenance, it moves to the group of ways that aren't for this user.
  const wire: DollarWay = {
    name: 'wire',
    icon: 'globe',
    title: $st('deposit_usd_bank_transfer_title'),
    text: $st('deposit_usd_bank_transfer_desc'),
    tag: $st('deposit_usd_bank_transfer_tag'),
    channels: ['FBO'],
    isForUser: isWireForUser(account),
    open: () => {
      reportPress('uswire_click_deposit');
      jumpDepositUSDPage(account);
    },
  };
  // The linked bank has to pass two tests. Without enabled.app it isn't in the list at all, and
  // with it, isOnlyThereWhenOpen still hides the row until one of its channels is open. The order
  // here is kept inside the groups, since they are made by filtering.
  return [bank, ...(linked?.enabled?.app ? [linkedBank] : []), card, wire];
}

/** Ways to withdraw US dollars. Their costs and times stand in the configuration. */
export function useWithdrawWays(): readonly DollarWay[] {
  const $st = useStr();
  const { tips: achTips } = useACHWithdrawConfig();
  const { tips: wireTips } = useWithdrawConfig();
  // Returns the handler instead of running it, so each entry below can bind its own type. The same
  // type goes into the report and to the page, which keeps the two in step.
  const open = (type: SignatureTransferType) => () => {
    void ReportManager.report(AppReportEventName.withdraw_fiat_enter, { app_enter_from: type });
    navigate(MainRouterName.USDWithdraw, { type });
  };
  // Both ways depend on the same channel, so they open and close together: if FBO is 'MAINTAIN'
  // for withdrawals, both rows stand under maintenance.
  return [
    {
      name: 'ach',
      icon: 'bank',
      title: $st('deposit_usd_bank_ach_title'),
      text: achTips?.depositSheetDesc,
      tag: achTips?.depositSheetTag,
      channels: ['FBO'],
      open: open(SignatureTransferType.ACH),
    },
    {
      name: 'wireOut',
      icon: 'globe',
      title: $st('deposit_usd_bank_transfer_title'),
      text: wireTips?.depositSheetDesc,
      tag: wireTips?.depositSheetTag,
      channels: ['FBO'],
      open: open(SignatureTransferType.WIRE),
    },
  ];
}
