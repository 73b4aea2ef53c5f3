/*
 * Collects a new password twice, and on sign-up a referral code too, then hands the result to the
 * commitPassword function that came in the route params. The typed texts live in state here, the
 * referral code in useReferralCode. A press of the button or of the last keyboard key runs submit,
 * which checks the fields, has the referral code looked up, and then calls answerTyped of
 * useStepAnswer, which was given verify and cancel. A shared counter of edits lets submit drop a
 * press whose fields have changed during the lookup.
 */
import { useEffect, useRef, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { AccountPage, PasswordInput, SubmitButton, useAccountPageStyles, useStepAnswer } from '@/features/verification';
import { percentText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { Icon } from '@/ui/icons/Icon';
import type { CustomInputHandle } from '@/ui/inputs/CustomInput';
import { FormField } from '@/ui/inputs/FormField';
import { Text } from '@/ui/text/Text';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { useReferralCode } from '../hooks/useReferralCode';
import { ServiceTipView } from '../parts/ServiceTipView';
import { PASSWORD_RULES, passwordError } from '../passwordRules';
import { signInIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    rules: { gap: 6, marginTop: -8, paddingHorizontal: 15 },
    rule: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    ruleText: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
    ratio: { marginTop: 6, marginHorizontal: 15, fontSize: 13, lineHeight: 18, color: theme.accentSub },
  });

function Rules({ password }: { password: string }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  return (
    <View style={styles.rules}>
      {PASSWORD_RULES.map(({ text, test }) => {
        const isMet = test(password);
        return (
          <View key={text} role="checkbox" aria-checked={isMet} aria-readonly style={styles.rule}>
            <Icon
              name={isMet ? 'ic_check_circle2' : 'ic_uncheck'}
              size={16}
              color={isMet ? theme.green : theme.secondary}
            />
            <Text style={styles.ruleText}>{$st(text)}</Text>
          </View>
        );
      })}
    </View>
  );
}

/** Asks for a new password, and passes it to `commitPassword`. */
export default function SetPasswordPage() {
  const { commitPassword, cancel, isSignUp = false } = useRouteParams<'SetPassword'>();
  const pageStyles = useAccountPageStyles();
  const styles = useStyle(createStyles);
  const $st = useStr();
  const [password, setPassword] = useState('');
  const [repeated, setRepeated] = useState('');
  const [error, setError] = useState('');
  const referral = useReferralCode(isSignUp);
  const passwordField = useRef<CustomInputHandle>(null);
  const repeatedField = useRef<CustomInputHandle>(null);
  const referralField = useRef<CustomInputHandle>(null);
  // Spaces at the ends don't count: " abc1 " is taken as "abc1". The rule list, the check, the
  // comparison and the commit all use this form, so they can't disagree about what the password
  // is.
  const chosen = password.trim();
  // An empty second field counts as not yet filled in, so no error shows before the user reaches
  // it. With "abc1" chosen, a repeated "abc" gives true and "abc1 " gives false, as both sides are
  // trimmed.
  const differ = repeated !== '' && chosen !== repeated.trim();
  // Reads the values of the current render. Without commitPassword in the route params the call is
  // skipped and gives undefined.
  const verify = () => commitPassword?.(chosen, referral.code.trim());
  const { isChecking, answerTyped } = useStepAnswer({ verify, cancel });
  const [isLooking, look] = useOneAttempt();
  // Kept in a ref, not in state: the async part of submit has to read the count as it is after the
  // wait, where a state variable would still hold the value from the press. A change needs no
  // redraw either.
  const edits = useRef(0);
  // Wraps the change handler of a field so that typing is counted before the text is stored. A new
  // field whose text submit sends needs this wrapper too, or an edit during the lookup would go
  // unnoticed.
  const edited = (change: (text: string) => void) => (text: string) => {
    edits.current += 1;
    change(text);
  };

  // Runs once after the first render, when the ref is already set.
  useEffect(() => passwordField.current?.focus(), []);

  // Stops at the first problem and moves the focus to the field that has it: the password, then
  // its repetition, then the referral code. An empty repetition is caught by the comparison here,
  // although differ is false for it.
  const submit = () => {
    if (isChecking) return;
    const wrong = passwordError(chosen, $st);
    // Set on each attempt, so a message from an earlier one disappears once the password passes.
    setError(wrong);
    if (wrong) passwordField.current?.focus();
    else if (chosen !== repeated.trim()) repeatedField.current?.focus();
    else {
      Keyboard.dismiss();
      // If the count is 7 at the press and 8 after the lookup, the attempt ends without sending
      // anything and without moving the focus away from where the user types.
      const before = edits.current;
      look(async () => {
        const isRefused = await referral.isRefused();
        // A user who has gone on typing meanwhile no longer wants what was in the fields at the press.
        if (edits.current !== before) return;
        if (isRefused) referralField.current?.focus();
        else answerTyped({});
      });
    }
  };

  return (
    <AccountPage title={$st('account_set_password_title')}>
      <View style={pageStyles.form}>
        <PasswordInput
          ref={passwordField}
          isNew
          value={password}
          error={error}
          placeholder={$st('account_set_password_placeholder')}
          inputProps={{
            testID: signInIds.newPassword,
            returnKeyType: 'next',
            submitBehavior: 'submit',
            onSubmitEditing: () => repeatedField.current?.focus(),
          }}
          onValueChange={edited((text) => {
            setPassword(text);
            setError('');
          })}
        />
        <Rules password={chosen} />
        <PasswordInput
          ref={repeatedField}
          isNew
          value={repeated}
          error={differ ? $st('invalid_password_confirm_different') : ''}
          placeholder={$st('account_confirm_password_placeholder')}
          inputProps={{
            testID: signInIds.repeatPassword,
            returnKeyType: isSignUp ? 'next' : 'done',
            submitBehavior: 'submit',
            // On sign-up the referral field comes next and its own key submits; otherwise this is
            // the last field.
            onSubmitEditing: () => (isSignUp ? referralField.current?.focus() : submit()),
          }}
          onValueChange={edited(setRepeated)}
        />
        {isSignUp && (
          <View>
            <FormField
              ref={referralField}
              label={$st('referral_code_place_holder')}
              value={referral.code}
              error={referral.hasError ? $st('fill_referrals_error_not_found') : ''}
              onTextChanged={edited(referral.change)}
              inputProps={{
                testID: signInIds.referral,
                autoCorrect: false,
                autoCapitalize: 'none',
                autoComplete: 'off',
                returnKeyType: 'done',
                submitBehavior: 'submit',
                onSubmitEditing: submit,
              }}
            />
            {referral.ratio !== undefined && (
              <Text style={styles.ratio}>
                {$st('referral_code_ratio_tips')} {percentText(new SafeDecimal(referral.ratio).mul(100), { places: 0 })}
              </Text>
            )}
          </View>
        )}
      </View>
      <SubmitButton
        text={$st(isSignUp ? 'sign_up_create_account' : 'ga_bind_button_next')}
        testID={signInIds.savePassword}
        loading={isChecking || isLooking}
        fakeDisable={repeated === '' || differ}
        onPress={submit}
      />
      {isSignUp && <ServiceTipView callback={() => navigate(MainRouterName.AppAbout)} />}
    </AccountPage>
  );
}
