/*
 * Shows how a payment from a linked account ended, going by the route's parameters alone; it asks
 * the service for nothing about the payment itself. `type` picks the view, and `fail_reason`
 * matters only for a failure. Success leads on to the deposits, failure back to the form for the
 * amount. An advertisement slot follows either view.
 */
import { useNavigation } from '@react-navigation/native';
import { StyleSheet } from 'react-native';
import { useGlobalConfig } from '@/core/config/configFiles';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { replaceBy } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { paymentFailureText } from '@/core/wallet/paymentFailures';
import { SupportLink } from '@/features/support';
import { AdvertisementSlot } from '@/ui/AdvertisementSlot';
import { LeaveButton } from '@/ui/buttons/LeaveButton';
import { NavigationHeader, useGoBack } from '@/ui/headers/NavigationHeader';
import { Icon } from '@/ui/icons/Icon';
import { FormPage } from '@/ui/layout/FormPage';
import { ResultView } from '@/ui/layout/ResultView';
import { linkedBankIds } from '../testIds';
import { openDeposits } from '../usePayment';

const styles = StyleSheet.create({
  advertisement: { marginTop: 24 },
  support: { alignSelf: 'center', marginTop: 24 },
});

/**
 * An absent or empty reason gives the advice to try again. Otherwise the code goes to
 * `paymentFailureText` together with the configured texts for failed deposits.
 */
function Failure({ reason }: { reason?: string }) {
  const $st = useStr();
  const navigation = useNavigation();
  const texts = useGlobalConfig(({ errorMap }) => errorMap?.ach?.depOrderFailReason);
  return (
    <>
      <ResultView
        picture={<Icon name="failureSolid" size={72} />}
        title={$st('ach_result_failed')}
        lines={[reason ? paymentFailureText({ reason, texts }, $st) : $st('ach_result_try_again')]}
        button={{
          text: $st('ach_result_back'),
          testID: linkedBankIds.resultButton,
          // Leads to the page where the amount is entered, not to the code page, since a new
          // attempt starts with a new agreement to sign.
          onPress: () => navigation.dispatch(replaceBy(MainRouterName.AddCashACH)),
        }}
      />
      <SupportLink style={styles.support} />
    </>
  );
}

function Success() {
  const $st = useStr();
  const goBack = useGoBack();
  return (
    <ResultView
      title={$st('ach_result_title')}
      lines={[$st('ach_result_check'), $st('ach_result_funds'), $st('ach_result_hold')]}
      button={{
        text: $st('ach_result_deposit'),
        testID: linkedBankIds.resultButton,
        // Leaves the result before it opens the deposits. In the opposite order, going back could
        // close the page just opened.
        onPress: () => {
          goBack();
          openDeposits();
        },
      }}
    />
  );
}

/** Page with the result of a payment from a linked account: the payment is on its way, or nothing was paid. */
export default function ACHResultPage() {
  const { type, fail_reason: reason } = useRouteParams<'ACHResult'>();
  // The parameters may be absent at run time whatever their type says. Without a `type` there is
  // no result to tell, and the fallback below would wrongly announce a failure.
  if (!type) return <LeaveButton />;
  return (
    <FormPage header={<NavigationHeader />} testID={linkedBankIds.result(type)}>
      {type === 'success' ? <Success /> : <Failure reason={reason} />}
      <AdvertisementSlot k="ach_result" boxStyle={styles.advertisement} />
    </FormPage>
  );
}
