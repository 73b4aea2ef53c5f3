/*
 * Shows the last summary before a linked bank is charged, and starts the signing once the user
 * agrees to the terms. Amount and bank come from the route, while fee, limit and offer are read
 * again from configuration by hooks. The fee is taken out of the amount: the bank pays the full
 * sum and the user receives the rest. Agreement is held only in this view, and the confirm button
 * hands amount and bank to signPayment.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { webPage } from '@/core/host/HostConfig';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useAchFeeConfig } from '@/core/wallet/dollarLimits';
import { useAchActivityConfig } from '@/features/bank-payments';
import { PageLink } from '@/features/verification';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { LeaveButton } from '@/ui/buttons/LeaveButton';
import { PButton } from '@/ui/buttons/PButton';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { FormPage } from '@/ui/layout/FormPage';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { Checkbox } from '@/ui/sheets/Checkbox';
import { Notes } from '@/ui/text/Notes';
import { toAchAccount } from '../achAccount';
import { dollars, useAchCardLimit } from '../achLimits';
import type { LinkedPayment } from '../routes';
import { exactDollars, signPayment } from '../signPayment';
import { linkedBankIds } from '../testIds';

/**
 * A path without a host; webPage makes the full address from it when the link is pressed.
 */
const REFUND_POLICY = '/blog/chargeback-refund-policy/';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { gap: 20 },
    row: { marginTop: 0, paddingVertical: 7 },
    name: { color: theme.accentSub },
    total: { paddingTop: 14, marginTop: 7, borderTopWidth: StyleSheet.hairlineWidth, borderColor: theme.divider },
    policy: { alignSelf: 'flex-start' },
  });

function Preview({ amount, bank }: LinkedPayment) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Starts unticked each time the page is opened, so agreement given on an earlier visit doesn't
  // count for this payment.
  const [isAgreed, setAgreed] = useState(false);
  const fee = useAchFeeConfig();
  const activity = useAchActivityConfig('deposit');
  // Read for the channel of this very bank, as in the amount form, so both pages go by the same
  // limit.
  const { quota, tip } = useAchCardLimit(bank.channel);
  // An offer is mentioned only if there is an activity and the usual fee is known and differs from
  // the present one. With a usual fee of "$1" and a present fee of "$0" the note appears; with
  // "$1" for both it doesn't, even while an activity runs.
  const isOffer = activity && fee.defaultText && fee.defaultText !== fee.text;
  // The names also serve as React keys for the rows, so they must differ from each other in every
  // language.
  const facts = [
    [$st('ach_from'), toAchAccount(bank).name],
    [$st('ach_amount'), exactDollars(amount)],
    [$st('ach_fee'), exactDollars(fee.value)],
  ] as const;
  // The total is the amount less the fee: 25 with a fee of 0.5 gives 24.5. While the fee is
  // unknown the total has no number to show either, so the full amount is never passed off as what
  // the user receives. Notes whose condition fails arrive as falsy values in the list of lines,
  // and trim removes the space that an empty tip would leave at the end of the limit note.
  return (
    <>
      <View>
        {facts.map(([name, value]) => (
          <LeftRightTextRow
            key={name}
            leftText={name}
            rightText={value}
            leftTextStyle={styles.name}
            style={styles.row}
          />
        ))}
        <View testID={linkedBankIds.receive} style={styles.total}>
          <LeftRightTextRow
            leftText={$st('ach_receive')}
            rightText={exactDollars(fee.value && new SafeDecimal(amount).sub(fee.value))}
            style={styles.row}
          />
        </View>
      </View>
      <Notes
        lines={[
          isOffer && $st('ach_note_offer', { fee: fee.text, usual: fee.defaultText }),
          quota && $st('ach_note_limit', { limit: dollars(quota), tip }).trim(),
          $st('ach_note_time'),
          $st('ach_note_hold'),
        ]}
      />
      <Checkbox checked={isAgreed} text={$st('ach_agree')} testID={linkedBankIds.agree} onChange={setAgreed} />
      <PageLink
        text={$st('ach_refund_policy')}
        style={styles.policy}
        onPress={() => navigate(MainRouterName.webview, { url: webPage(REFUND_POLICY) })}
      />
      <PButton
        block
        type="primary"
        text={$st('ach_confirm')}
        testID={linkedBankIds.confirm}
        disabled={!isAgreed}
        onPress={() => signPayment({ amount, bank })}
      />
    </>
  );
}

/** Shows what a payment from a linked account costs and brings, and the terms that hold for it. */
export default function AddCashACHPreviewPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Both parameters can be missing, for instance if the page is opened without them. The summary
  // can't be built then, so only a way out is offered.
  const { amount, bank } = useRouteParams<'AddCashACHPreview'>();
  return (
    <FormPage header={<NavigationHeader title={$st('ach_preview_title')} />} bodyStyle={styles.body}>
      {amount && bank ? <Preview amount={amount} bank={bank} /> : <LeaveButton />}
    </FormPage>
  );
}
