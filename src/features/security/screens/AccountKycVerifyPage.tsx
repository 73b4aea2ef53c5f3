/*
 * Asks the user to type the number of an identity document and passes it on as the answer to a
 * verification step. The route params supply the document, whose type and masked number go into
 * the tip above the field. The submit button and the keyboard's done key share one submit
 * function, which hands the text to answerTyped from useStepAnswer.
 */
import { useState } from 'react';
import { Keyboard, StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { AccountPage, SubmitButton, useStepAnswer } from '@/features/verification';
import { plainKeys } from '@/lib/common/plainKeys';
import { CustomInput } from '@/ui/inputs/CustomInput';
import { Text } from '@/ui/text/Text';
import { maskedNumber } from '../closing';
import { securityIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    desc: { marginTop: 12, marginBottom: 20, fontSize: 14, lineHeight: 21, color: theme.accentSub },
  });

/** Name of each document, by the service's word for it. The services write the driving license both ways. */
const DOCUMENTS = {
  DRIVING_LISENCE: 'verify_kyc_driving_license',
  DRIVING_LICENSE: 'verify_kyc_driving_license',
  ID_CARD: 'verify_kyc_id_card',
  PASSPORT: 'verify_kyc_passport',
} as const;

/**
 * Object.hasOwn looks at own keys alone, so an inherited name such as 'toString' isn't taken for a
 * document type.
 */
const isKnown = (type: string): type is keyof typeof DOCUMENTS => Object.hasOwn(DOCUMENTS, type);

/** Asks for the number of the document that the user was verified with. */
export default function AccountKycVerifyPage() {
  const params = useRouteParams<'AccountKycVerifyPage'>();
  const styles = useStyle(createStyles);
  const $st = useStr();
  const [number, setNumber] = useState('');
  const { isChecking, answerTyped } = useStepAnswer(params);

  // Reads the first document of the list. With no userInfo or an empty docInfo, the empty object
  // stands in: docType becomes 'ID_CARD' and docNumber stays undefined.
  const { docNumber, docType = 'ID_CARD' } = params.userInfo?.docInfo?.[0] ?? {};
  // A type outside DOCUMENTS gives an empty name, so the tip is still shown, just without one.
  const type = isKnown(docType) ? $st(DOCUMENTS[docType]) : '';
  const submit = () => {
    // The done key calls this whatever the button looks like, so an empty field has to be caught
    // here.
    if (!number) return;
    Keyboard.dismiss();
    answerTyped({ doc_number: number });
  };
  return (
    <AccountPage title={$st('close_user_verify_kyc_title')}>
      <Text style={styles.desc}>{$st('verify_kyc_input_tip_title', { type, value: maskedNumber(docNumber) })}</Text>
      <CustomInput
        label={$st('verify_kyc_input_placeholder')}
        value={number}
        clean={plainKeys}
        onTextChanged={setNumber}
        inputProps={{
          testID: securityIds.documentNumber,
          maxLength: 50,
          autoCapitalize: 'characters',
          autoCorrect: false,
          returnKeyType: 'done',
          onSubmitEditing: submit,
        }}
      />
      <SubmitButton
        text={$st('withdraw_submit')}
        testID={securityIds.sendNumber}
        loading={isChecking}
        fakeDisable={!number}
        onPress={submit}
      />
    </AccountPage>
  );
}
