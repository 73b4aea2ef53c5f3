/*
 * Tells the user whether a payment by card went through and offers the next step. The outcome
 * comes from route parameters: isPaid chooses between Success and Failure, and these read the
 * receipt or the reason from the same parameters. Below the result stay a button to the card
 * deposits and an advertisement slot.
 */
import { StyleSheet, View } from 'react-native';
import { useGlobalConfig } from '@/core/config/configFiles';
import { useStr } from '@/core/i18n/useTranslators';
import { changeExchangeSymbolInfo } from '@/core/market/selectedPairs';
import { useRouteParams } from '@/core/navigation/hooks';
import { navigate } from '@/core/navigation/navigate';
import { DATA_REPORT_CHANNEL, ReportManager } from '@/core/reports/ReportManager';
import { helpCentreUrl } from '@/core/settings';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { paymentFailureText } from '@/core/wallet/paymentFailures';
import { openURL } from '@/platform/openURL';
import { AdvertisementSlot } from '@/ui/AdvertisementSlot';
import { PButton } from '@/ui/buttons/PButton';
import { NavigationHeader, useGoBack } from '@/ui/headers/NavigationHeader';
import { Icon } from '@/ui/icons/Icon';
import { FormPage } from '@/ui/layout/FormPage';
import { ResultView } from '@/ui/layout/ResultView';
import { Text } from '@/ui/text/Text';
import { openCardDeposits } from './payment/followPayment';
import { arrivalText, costText } from './payment/receipt';
import { cardIds } from './testIds';
import { openCardCheck } from './verification';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    more: { marginTop: 24, gap: 16, alignItems: 'center' },
    link: { fontSize: 14, lineHeight: 20, color: theme.primary },
    note: { fontSize: 13, lineHeight: 19, textAlign: 'center', color: theme.accentSub },
  });

/** Failures in which the bank had to confirm the payment, and didn't. */
const BANK_SAID_NO = ['THREE_D_SECURE_ACTION_EXPIRED', 'THREE_D_SECURE_NOT_SUPPORTED', 'THREE_D_SECURE_FAILURE'];

function createBot(): void {
  void ReportManager.report('uscard_click_createbot', {}, [DATA_REPORT_CHANNEL.enumMixpanel]);
  // The pair is chosen before the navigation, so BTC/USD is already selected when the trading page
  // opens.
  changeExchangeSymbolInfo({ base: 'BTC', quote: 'USD' });
  navigate('main.TRADE');
}

function Success() {
  const $st = useStr();
  const goBack = useGoBack();
  // successButton decides both the label and the action: with it the button goes back, without it
  // the button offers a trading bot. A missing receipt leaves out the lines about arrival and
  // cost.
  const { receipt, successButton } = useRouteParams<'AddCashResult'>();
  return (
    <ResultView
      title={$st('card_result_success')}
      lines={receipt ? [arrivalText(receipt, $st), costText(receipt, $st)] : []}
      button={{
        text: successButton ?? $st('debit_card_deposit_result_create_a_trading_bot'),
        testID: cardIds.resultAction,
        onPress: successButton ? goBack : createBot,
      }}
    />
  );
}

function Failure() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const goBack = useGoBack();
  // A missing reason becomes an empty string, so the tests on it below find no match and the plain
  // button back is shown.
  const { failReason = '', failDetail, account } = useRouteParams<'AddCashResult'>();
  const texts = useGlobalConfig(({ errorMap }) => errorMap?.debit_card_failure);
  // Checking the card is offered if it hasn't been started yet. THREE_D_SECURE_FAILURE on a card
  // with NOT_STARTED gives the check button and its note; the same failure on a card with another
  // status gives the button back. A true result also implies that account is defined, which the
  // press handler relies on.
  const needsCheck = failReason.startsWith('THREE_D_SECURE_') && account?.card.verify_status === 'NOT_STARTED';
  // The link needs one of the listed reasons and a help address. It doesn't depend on needsCheck,
  // so the check button and the link can appear together.
  const help = BANK_SAID_NO.includes(failReason) && helpCentreUrl();
  return (
    <>
      <ResultView
        picture={<Icon name="failureSolid" size={72} />}
        title={$st('card_result_failed')}
        lines={[
          paymentFailureText({ reason: failReason, detail: failDetail, texts }, $st),
          $st('card_result_not_paid'),
        ]}
        button={
          needsCheck
            ? {
                text: $st('debit_card_deposit_result_verify_your_card'),
                testID: cardIds.resultAction,
                onPress: () => openCardCheck(account.id),
              }
            : { text: $st('card_result_back'), testID: cardIds.resultAction, onPress: goBack }
        }
      />
      <View style={styles.more}>
        {needsCheck && <Text style={styles.note}>{$st('card_result_check_note')}</Text>}
        {help ? (
          <Text accessibilityRole="link" style={styles.link} onPress={() => openURL(help)}>
            {$st('debit_card_deposit_result_3ds_faq')}
          </Text>
        ) : null}
      </View>
    </>
  );
}

/** Page that tells how a payment by card has ended. */
export default function AddCashResultPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // A reload in the browser loses how the payment has ended. The history tells it then.
  const { isPaid } = useRouteParams<'AddCashResult'>();
  // The comparisons are strict because isPaid may be undefined: then neither result is shown,
  // while a plain negation would announce a failure that isn't known.
  return (
    <FormPage testID={cardIds.result} header={<NavigationHeader title={$st('card_title')} />}>
      {isPaid === true && <Success />}
      {isPaid === false && <Failure />}
      <View style={styles.more}>
        <PButton small text={$st('card_history')} testID={cardIds.history} onPress={openCardDeposits} />
        <AdvertisementSlot k="debit_result" />
      </View>
    </FormPage>
  );
}
