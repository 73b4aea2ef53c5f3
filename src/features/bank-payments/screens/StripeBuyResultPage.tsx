/*
 * Tells the user that the payment is on its way, with texts for either a purchase or a deposit,
 * chosen by the `fromType` of the route. Its one button leaves the page and opens the bank
 * deposits.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { NavigationHeader, useGoBack } from '@/ui/headers/NavigationHeader';
import { FormPage } from '@/ui/layout/FormPage';
import { ResultView } from '@/ui/layout/ResultView';
import { openBankDeposits } from '../payAtBank';
import { StripeACHPageFromType } from '../routes';
import { bankPaymentIds } from '../testIds';

/** Page that opens after the user's bank was told to pay. */
export default function StripeBuyResultPage() {
  const $st = useStr();
  const { fromType } = useRouteParams<'StripeBuyResult'>();
  const goBack = useGoBack();
  // Every value other than `buyCrypto` gets the texts for a deposit.
  const isPurchase = fromType === StripeACHPageFromType.buyCrypto;
  return (
    <FormPage header={<NavigationHeader />}>
      <ResultView
        title={$st('stripe_buy_result_success')}
        lines={[$st(isPurchase ? 'stripe_buy_result_success_content' : 'stripe_buy_result_success_content_deposit')]}
        button={{
          text: $st(isPurchase ? 'stripe_buy_result_btn_history' : 'stripe_buy_result_btn_history_deposit'),
          testID: bankPaymentIds.history,
          onPress: () => {
            // Leaving comes first: in the other order, going back could close the deposits just
            // opened instead of this page.
            goBack();
            openBankDeposits();
          },
        }}
      />
    </FormPage>
  );
}
