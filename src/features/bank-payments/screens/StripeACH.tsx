/*
 * Shows the form for a bank deposit and hands the entered amount to `useStripeDepositProcess`,
 * which checks, orders and pays. The page itself keeps only the amount as text; the hook's busy
 * state and the device's problem decide what the note says and whether the button works. A
 * finished payment leads to the result page, and one with an unknown end sets the amount back to
 * zero.
 */
import type { ParamListBase } from '@react-navigation/native';
import { useNavigation } from '@react-navigation/native';
import type { StackNavigationProp } from '@react-navigation/stack';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { MainRouterName } from '@/core/navigation/routes';
import { ReportManager } from '@/core/reports/ReportManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useUserAchStripeLimitConfig } from '@/core/wallet/dollarLimits';
import { amountText } from '@/lib/common/figures';
import { PButton } from '@/ui/buttons/PButton';
import { TitledPage } from '@/ui/layout/TitledPage';
import { Text } from '@/ui/text/Text';
import { OpenWay } from '../OpenWay';
import { UsdAmountInput } from '../parts/UsdAmountInput';
import { StripeACHPageFromType } from '../routes';
import { bankPaymentIds } from '../testIds';
import { bankPaymentProblem, useStripeDepositProcess } from '../useStripeDepositProcess';

const createStyles = (theme: Theme) =>
  StyleSheet.create({ note: { fontSize: 13, lineHeight: 19, textAlign: 'center', color: theme.accentSub } });

/** Page on which the user enters the amount of a deposit from a bank account. */
export default function StripeACH() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const navigation = useNavigation<StackNavigationProp<ParamListBase>>();
  const { min, max } = useUserAchStripeLimitConfig();
  const [amount, setAmount] = useState('0');
  const { isBusy, pay } = useStripeDepositProcess(
    (paid) => {
      // One constant serves twice: as the name of the reported event and as the route parameter by
      // which the result page picks its texts.
      const fromType = StripeACHPageFromType.deposit;
      void ReportManager.report(fromType);
      // Replacing takes the form off the stack, so going back from the result doesn't lead to a
      // filled-in form. `paid` is the amount as the hook normalized it, not the text of the field.
      navigation.replace(MainRouterName.StripeBuyResult, { amount: paid, fromType });
    },
    () => setAmount('0'),
  );
  // Undefined where the device can pay. Otherwise this text takes precedence over the progress and
  // the limits in the note, and keeps the button disabled.
  const problem = bankPaymentProblem();
  const limits = { min: amountText(min, 'USD', { unit: false }), max: amountText(max, 'USD', { unit: false }) };
  return (
    <TitledPage title={$st('dollar_way_bank_once')}>
      <OpenWay channels={['STRIPE-ACH']}>
        <UsdAmountInput
          amount={amount}
          isBusy={isBusy}
          onAmountChange={setAmount}
          bankSelector={
            <Text accessibilityLiveRegion="polite" style={styles.note}>
              {problem ?? (isBusy ? $st('stripe_deposit_checking') : $st('stripe_deposit_limits', limits))}
            </Text>
          }
          submitBtn={
            <PButton
              block
              type="primary"
              loading={isBusy}
              disabled={isBusy || problem !== undefined}
              text={$st('stripe_deposit_action')}
              testID={bankPaymentIds.deposit}
              onPress={() => pay({ kind: 'DEPOSIT', amount })}
            />
          }
        />
      </OpenWay>
    </TitledPage>
  );
}
