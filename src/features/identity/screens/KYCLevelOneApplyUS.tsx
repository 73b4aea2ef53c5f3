/*
 * Takes the user's tax number and the kind of document they will show, and saves both as the first
 * level for the US. The number is checked when the user leaves the field, again on each edit while
 * an error is shown, and once more on submit. After a successful save the page gives way to the
 * result page, and the second level starts from there.
 */
import { useNavigation } from '@react-navigation/native';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { refreshKycData } from '@/core/account/kycData';
import { useStr } from '@/core/i18n/useTranslators';
import { popTo } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { AppState } from '@/core/store/AppState';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { IdentityService } from '@/lib/account/IdentityService';
import { KycDocType } from '@/lib/account/kycVocabulary';
import { ErrorGenerate, isOutcomeUnknown } from '@/lib/common/failure';
import { PButton } from '@/ui/buttons/PButton';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { FormPage } from '@/ui/layout/FormPage';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { Text } from '@/ui/text/Text';
import { startLevelTwo } from '../levelTwo';
import { DocumentChoice } from '../parts/DocumentChoice';
import { NumberField } from '../parts/NumberField';
import { isWholeNumber } from '../socialSecurityNumber';
import { identityIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    section: { marginTop: 20 },
    title: { fontSize: 16, lineHeight: 22, fontWeight: '700' },
    hint: { marginTop: 4, marginBottom: 14, fontSize: 13, lineHeight: 18, color: theme.accentSub },
    next: { marginTop: 32 },
  });

/**
 * Numbered part of the form. The number is already in `title`, and the field or choice comes in as
 * `children`.
 */
function Section({ title, hint, children }: { title: string; hint: string; children: ReactNode }) {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.section}>
      <Text role="heading" style={styles.title}>
        {title}
      </Text>
      <Text style={styles.hint}>{hint}</Text>
      {children}
    </View>
  );
}

/**
 * First step of the identity check: the user's SSN or TIN, and the kind of document that they will show in the second
 * step.
 */
export default function KYCLevelOneApplyUS() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const navigation = useNavigation();
  // One kind is chosen from the start, so the request has a document type even if the user never
  // touches the choice.
  const [kind, setKind] = useState<KycDocType>(KycDocType.ID_CARD);
  const [number, setNumber] = useState('');
  const [error, setError] = useState('');
  // Sets or clears the message, with different words for an empty field and for a wrong number. It
  // takes the text as a parameter because `number` still has the value of the current render while
  // an edit is being handled.
  const check = (typed = number) => {
    if (isWholeNumber(typed)) setError('');
    else setError($st(typed ? 'kyc_ssn_tin_invalid' : 'kyc_ssn_tin_missing'));
  };

  // The order matters: the form is first taken off the stack, so the second level begins above the
  // result page and the way back doesn't lead to a form that was already sent.
  const goOn = () => {
    navigation.dispatch(popTo(MainRouterName.KycResultPage));
    refreshKycData();
    startLevelTwo();
  };
  const submit = () => {
    // This call is for the message alone. The new error can't be read before the next render, so
    // the number is tested again below to decide whether to send.
    check();
    const { userId } = AppState.getState().accountInfo;
    if (!userId || !isWholeNumber(number)) return;
    const profile = { ssnTin: number };
    const request = IdentityService.saveKYCLevel1({ userId, site: 'USA', country: 'USA', documentType: kind, profile });
    ProgressHud.during(request).subscribe({
      next: goOn,
      // A refusal by the service appears at the number field and stays until an edit runs `check`
      // again. A lost answer says nothing about the number, so it goes to a toast instead.
      error: (failure) => {
        // After a lost answer the user can try again: the service accepts the same number twice.
        if (isOutcomeUnknown(failure)) toast($st('network_error'));
        else setError(ErrorGenerate.formatterError(failure).message);
      },
    });
  };

  return (
    <FormPage header={<NavigationHeader title={$st('kyc_verify_title')} />}>
      <Section title={`1. ${$st('kyc_ssn_label')}`} hint={$st('kyc_ssn_tin_desc')}>
        <NumberField
          label={$st('kyc_ssn_tin_tip')}
          value={number}
          error={error}
          onChange={(next) => {
            // The new text is passed on explicitly, since `number` changes with the next render
            // and `check()` would test the text from before this edit.
            setNumber(next);
            // While no error is shown, typing isn't judged, so a half-typed number isn't called
            // wrong. Once there is an error, it is checked again with each change and disappears
            // as soon as the number is whole.
            if (error) check(next);
          }}
          onLeave={() => number && check()}
        />
      </Section>
      <Section title={`2. ${$st('kyc_doc_type_label')}`} hint={$st('kyc_doc_type_desc')}>
        <DocumentChoice value={kind} onChange={setKind} />
      </Section>
      <PButton
        block
        type="primary"
        text={$st('button_next')}
        testID={identityIds.next}
        style={styles.next}
        onPress={submit}
      />
    </FormPage>
  );
}
