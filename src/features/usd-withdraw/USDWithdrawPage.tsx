/*
 * Leads the user through the conditions for a withdrawal and then shows the form, or the result
 * once it is sent. The order is fixed: the channels must be loaded and open, then `VerifiedOnly`
 * comes in between, and only inside it does the list of banks decide when the form appears. The
 * type from the route selects the title, the banks and the number of days.
 */
import { useState } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { useOpenChannels } from '@/core/wallet/dollarChannels';
import { VerifiedOnly } from '@/features/identity';
import { SignatureTransferType } from '@/lib/trade/dollarBanks';
import { CHANNELS_STATUS } from '@/lib/trade/wireDollars';
import { NavigationHeader, NavigationRight, useGoBack } from '@/ui/headers/NavigationHeader';
import { FormPage } from '@/ui/layout/FormPage';
import { ResultView } from '@/ui/layout/ResultView';
import { ListNotice } from '@/ui/lists/ListNotice';
import { Loaded } from '@/ui/loading/Loaded';
import { DAYS } from './bankTitle';
import { PayoutForm } from './PayoutForm';
import { usdWithdrawIds } from './testIds';
import { openDollarWithdrawals } from './usePayout';
import { useSignatureBanks } from './useSignatureBanks';

function WithdrawSuccessView({ type }: { type: SignatureTransferType }) {
  const $st = useStr();
  const goBack = useGoBack();
  return (
    <ResultView
      title={$st('withdraw_usd_successfully')}
      lines={[$st('withdraw_usd_successfully_tips', { days: DAYS[type] })]}
      button={{ text: $st('go_back'), testID: usdWithdrawIds.done, onPress: goBack }}
    />
  );
}

/** Page for withdrawing US dollars to the user's bank. */
export default function USDWithdrawPage() {
  const $st = useStr();
  // A route without a type means ACH.
  const { type = SignatureTransferType.ACH } = useRouteParams<'USDWithdraw'>();
  // Goes from false to true once and never back, so the sent form is gone and can't be submitted
  // again from this page.
  const [isSent, setSent] = useState(false);
  const channels = useOpenChannels();
  // Called on each render, even while the channels are loading or closed, because React needs
  // hooks to run in the same order.
  const banks = useSignatureBanks(type);
  const history = (
    <NavigationRight
      icon="clock"
      accessibilityLabel={$st('withdraw_history')}
      testID={usdWithdrawIds.history}
      onPress={openDollarWithdrawals}
    />
  );
  // Every type other than ACH gets the title for wires.
  const title = $st(type === SignatureTransferType.ACH ? 'usd_withdraw_title_ach' : 'usd_withdraw_title_wire');
  // The success view stands outside the checks, so a channel that closes after sending doesn't
  // hide the result. If the service names no FBO channel at all, that reads as closed.
  return (
    <FormPage header={<NavigationHeader title={title} rightComponent={history} />}>
      {isSent ? (
        <WithdrawSuccessView type={type} />
      ) : (
        <Loaded of={channels}>
          {({ FBO }) =>
            FBO?.withdraw === CHANNELS_STATUS.OPEN ? (
              <VerifiedOnly from="withdraw">
                <Loaded of={banks}>
                  {(list) => (
                    <PayoutForm type={type} banks={list} reloadBanks={banks.reload} onSent={() => setSent(true)} />
                  )}
                </Loaded>
              </VerifiedOnly>
            ) : (
              <ListNotice text={$st('usd_withdraw_closed')} />
            )
          }
        </Loaded>
      )}
    </FormPage>
  );
}
