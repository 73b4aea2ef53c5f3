/*
 * Collects a phone number and the code sent to it, and submits both as the first level of the
 * identity check. The code field reports the id of each code that it sends, and that id goes into
 * the request together with the typed code. A success refreshes the stored status and leaves the
 * page. A failure ends up beside the field that it concerns, in a sheet about the region, or in a
 * toast.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { filter } from 'rxjs';
import { AccountCode, isVerifyCode } from '@/core/account/accountChecks';
import { USAPhoneConfig } from '@/core/account/accountInfo';
import { refreshKycData } from '@/core/account/kycData';
import { useStr } from '@/core/i18n/useTranslators';
import { fastReport } from '@/core/reports/fastReport';
import { DATA_REPORT_CHANNEL } from '@/core/reports/ReportManager';
import { AppState } from '@/core/store/AppState';
import { AccountInput, SentCodeField } from '@/features/verification';
import { IdentityService, type PhoneLevelOneForm } from '@/lib/account/IdentityService';
import { VerifyType } from '@/lib/account/verifyVocabulary';
import { ErrorGenerate } from '@/lib/common/failure';
import { PButton } from '@/ui/buttons/PButton';
import { NavigationHeader, useGoBack } from '@/ui/headers/NavigationHeader';
import { FormPage } from '@/ui/layout/FormPage';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast, toastError } from '@/ui/overlays/toast';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { startLevelTwo } from '../levelTwo';
import { KYCProtocolView } from '../parts/KYCProtocolView';
import { USRegionLimitType } from '../region/limitTexts';
import { useLimitComplianceAction } from '../region/useLimitComplianceAction';
import { sendPhoneCode } from '../sendPhoneCode';
import { identityIds } from '../testIds';

/**
 * Refusals with these two codes concern a single input, so they are shown beside the code or the
 * phone number instead of in a toast.
 */
const CODE_REFUSED = -1000;
const PHONE_TAKEN = -1002;
const MIXPANEL = [DATA_REPORT_CHANNEL.enumMixpanel];

const styles = StyleSheet.create({ body: { gap: 16 } });

/** First step of the identity check in editions that begin with a phone number. */
export default function KYCLevelOneApply() {
  const $st = useStr();
  const goBack = useGoBack();
  const appSheet = useAppSheet();
  // Creating these on each render opens nothing: a sheet appears when its Observable is
  // subscribed, which happens in `tellFailure`.
  const notSupported = useLimitComplianceAction(appSheet, USRegionLimitType.kyc_level1_not_support, '');
  const forbidden = useLimitComplianceAction(appSheet, USRegionLimitType.kyc_level1_forbidden, '');
  // The function itself is passed, not its result, so React calls it on the first render and keeps
  // that time through later renders.
  const [openedAt] = useState(Date.now);
  const [country, setCountry] = useState(USAPhoneConfig);
  // Holds the number as the input reports it, with the calling code: typing `2025550187` under the
  // US gives `+12025550187`.
  const [phone, setPhone] = useState('');
  const [code, setCode] = useState('');
  /** Id of the last code, in the field for the way in which the code was sent. */
  const [codeId, setCodeId] = useState<Pick<PhoneLevelOneForm, 'sms_code_id' | 'voice_code_id'>>({});
  // Each update replaces the whole object, so a new error for one field removes the old one of the
  // other.
  const [error, setError] = useState<{ phone?: string; code?: string }>({});

  // The region errors are recognised by words in the server's message and are tested before the
  // numeric codes. A message that holds such a word therefore opens the sheet whatever its code
  // is.
  const tellFailure = (failure: unknown) => {
    const { code: reason, serverMessage } = ErrorGenerate.formatterError(failure);
    // The phone number's country is refused, but the user can still show documents that prove another one.
    const orDocuments = (limit: typeof forbidden) => limit.pipe(filter(Boolean)).subscribe(startLevelTwo);
    // Closing the sheet emits false, which the filter drops, so the user simply stays on the form.
    // Only a ticked box leads to the second level.
    if (serverMessage.includes('KYC_NOT_SUPPORT_US_REGION_ERROR')) orDocuments(notSupported);
    else if (serverMessage.includes('KYC_FORBIDDEN_REGION_ERROR')) orDocuments(forbidden);
    else if (reason === CODE_REFUSED) {
      // A refused code is emptied so that the user can type the next one at once. The phone number
      // stays.
      setCode('');
      setError({ code: $st('verification_code_error') });
    } else if (reason === PHONE_TAKEN) setError({ phone: $st('kyc_phone_verify_used_error') });
    else toastError(failure);
  };
  const submit = () => {
    // A code that doesn't have the right form is reported beside its field, and no request is
    // sent.
    if (!isVerifyCode(code)) return setError({ code: $st('invalid_verification_code_toast') });
    const { userId = '' } = AppState.getState().accountInfo;
    // The name of the id field tells how the code was sent. With `{ voice_code_id: 'c1' }` the
    // typed digits go out as `voice_code`, otherwise as `sms_code`, so that the id and the code
    // belong to the same channel. `changeCodeId` replaces the whole object, which keeps an id of
    // the earlier channel out of the request.
    const isCall = 'voice_code_id' in codeId;
    const request = IdentityService.saveKYCLevel1({
      userId,
      phone,
      country: country.code,
      site: 'MAIN',
      formInfo: [],
      ...codeId,
      [isCall ? 'voice_code' : 'sms_code']: code,
    });
    ProgressHud.during(request).subscribe({
      next: () => {
        // Measured when the answer arrives, so the time of the request counts too: 12,600 ms after
        // the first render is reported as 13 seconds.
        const seconds = Math.round((Date.now() - openedAt) / 1000);
        fastReport({ key: 'kyc_lv1_stay_time', seconds, channel: MIXPANEL });
        fastReport({ key: 'kyc_lv1_submit_time', channel: MIXPANEL });
        toast($st('apply_submit_success'));
        refreshKycData();
        goBack();
      },
      error: tellFailure,
    });
  };
  return (
    <FormPage header={<NavigationHeader title={$st('kyc_verify_title')} />} bodyStyle={styles.body}>
      <AccountInput
        accountCode={AccountCode.PHONE_NUMBER}
        value={phone}
        error={error.phone}
        onCountryChanged={setCountry}
        onValueChanged={(next) => {
          setPhone(next);
          setError({});
        }}
      />
      <SentCodeField
        verifyType={VerifyType.sms_code}
        value={code}
        error={error.code}
        setValue={(next) => {
          setCode(next);
          setError({});
        }}
        send={(channel) => sendPhoneCode(phone, channel)}
        changeCodeId={(id, field) => setCodeId({ [`${field}_id`]: id })}
      />
      <PButton block type="primary" text={$st('button_next')} testID={identityIds.next} onPress={submit} />
      <KYCProtocolView />
    </FormPage>
  );
}
