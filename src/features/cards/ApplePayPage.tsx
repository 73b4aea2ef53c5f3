/*
 * Takes the dollar amount for an Apple Pay deposit and sends it on to the preview page. The user's
 * remaining quota becomes a limit in whole cents, which is shown beside the wallet's name, enables
 * the button and is checked again on submit. Typing stores the text and clears the last error; the
 * comparison with quota and limits waits until the button is pressed. An amount that passes goes
 * to the preview as plain text, together with the quota limit.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { BALANCE_CHANNEL, useRemainingQuotas } from '@/core/account/withdrawalQuota';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { AppReportEventName } from '@/core/reports/eventNames';
import { ReportManager } from '@/core/reports/ReportManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useApplePayLimitConfig } from '@/core/wallet/dollarLimits';
import { OpenWay, UsdAmountInput } from '@/features/bank-payments';
import { VerifiedOnly } from '@/features/identity';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { PButton } from '@/ui/buttons/PButton';
import { Icon } from '@/ui/icons/Icon';
import { plainNumber } from '@/ui/inputs/numberText';
import { TitledPage } from '@/ui/layout/TitledPage';
import { Text } from '@/ui/text/Text';
import { cardIds } from './testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    pill: {
      width: '100%',
      maxWidth: 320,
      minHeight: 46,
      paddingHorizontal: 20,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      borderRadius: 23,
      backgroundColor: theme.bg,
    },
    name: { flex: 1, fontSize: 15, lineHeight: 20, fontWeight: '700', color: theme.accent },
    left: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
  });

const dollars = (amount: string | undefined): string => amountText(amount, 'USD', { unit: false });

/**
 * Page for the amount of a payment with Apple Pay. The amount has to fit the limits, and what the user can still
 * deposit.
 */
export default function ApplePayPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { min, max } = useApplePayLimitConfig();
  const { data: quotas } = useRemainingQuotas(BALANCE_CHANNEL.CHECKOUT_MOBILE, 'deposit');
  // Stays undefined until there are quotas. That differs from an answer without this quota, which
  // counts as 0.
  const left = quotas && new SafeDecimal(quotas.DEPOSIT_ROLLING_QUOTA_CHECK ?? '0');
  // Rounding down keeps the limit from exceeding the real quota: 120.459 becomes 120.45, where
  // ordinary rounding would let 120.46 through.
  const balanceLimit = left?.toDecimalPlaces(2, SafeDecimal.ROUND_DOWN).toString();
  const [amount, setAmount] = useState('0');
  const [error, setError] = useState<string>();
  // The empty dependency list ties the report to the page's mount, so typing doesn't repeat it. It
  // belongs to the page itself and runs whatever the wrappers below show.
  useEffect(() => {
    void ReportManager.report(AppReportEventName.deposit_fiat_enter, { app_enter_from: 'applepay' });
  }, []);
  const submit = () => {
    void ReportManager.report(AppReportEventName.deposit_fiat_submit, { channel: 'applepay' });
    // Without quotas there is nothing to compare with. A limit of '0' isn't undefined and goes on,
    // so the user gets a message.
    if (balanceLimit === undefined) return;
    const typed = plainNumber(amount);
    const value = new SafeDecimal(typed);
    // The quota goes first: with 50 left and a maximum of 100, typing 200 tells about the 50. With
    // 0 left, a positive amount ends here, while 0 itself falls through to the message about the
    // limits.
    if (value.gt(balanceLimit)) setError($st('apple_pay_quota', { left: dollars(balanceLimit) }));
    else if (!value.gt(0) || value.lt(min) || value.gt(max)) {
      setError($st('apple_pay_limits', { min: dollars(min), max: dollars(max) }));
    } else navigate(MainRouterName.AddCashApplePayPreview, { amount: typed, balanceLimit });
  };
  return (
    <TitledPage title={$st('apple_pay_title')}>
      <OpenWay channels={['CHECKOUT-MOBILE']}>
        <VerifiedOnly from="deposit">
          <UsdAmountInput
            amount={amount}
            errorText={error}
            onAmountChange={(change) => {
              setError(undefined);
              setAmount(change);
            }}
            bankSelector={
              <View style={styles.pill}>
                <Icon name="wallet" size={24} />
                <Text style={styles.name}>{$st('apple_pay_name')}</Text>
                <Text style={styles.left}>{$st('apple_pay_left', { left: dollars(balanceLimit) })}</Text>
              </View>
            }
            submitBtn={
              <PButton
                block
                type="primary"
                text={$st('card_continue')}
                testID={cardIds.continue}
                disabled={!balanceLimit}
                onPress={submit}
              />
            }
          />
        </VerifiedOnly>
      </OpenWay>
    </TitledPage>
  );
}
