/*
 * Asks first whether the account is joint and shows the rest of the form once there is an answer.
 * The answer, the tick and the uploaded files live in local state. The button can be pressed when
 * the first file has its name in the store, the policy is ticked and no attempt is running. `send`
 * then passes on the account, the answer and that name, tells the user how it went and calls
 * `onOk`, with which `AccountView` reloads the account.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { firstValueFrom } from 'rxjs';
import { webPage } from '@/core/host/HostConfig';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { FileUploadPicker, forgetFiles, type UploadedFile } from '@/features/uploads';
import { PageLink } from '@/features/verification';
import { isOutcomeUnknown } from '@/lib/common/failure';
import { proveLinkedBank } from '@/lib/trade/api/linkedBankCalls';
import { openURL } from '@/platform/openURL';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { PButton } from '@/ui/buttons/PButton';
import { Radio, RadioGroup } from '@/ui/choices/Radio';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { Checkbox } from '@/ui/sheets/Checkbox';
import { Text } from '@/ui/text/Text';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { linkedBankIds } from '../testIds';
import { AccountStatus } from './AccountStatus';

const POLICY = '/blog/joint-account-policy/';
/** Least size of a picture. Nobody can read a smaller one. */
const LEAST_BYTES = 10 * 1024;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    form: { width: '100%', gap: 16 },
    question: { fontSize: 15, lineHeight: 20, fontWeight: '500' },
    answers: { flexDirection: 'row', gap: 40 },
    text: { fontSize: 13, lineHeight: 19, color: theme.accentSub },
    policy: { alignSelf: 'flex-start' },
  });

interface Props {
  accountId: string;
  /** Called after each try to send the answer: even after a failure, the service may have received it. */
  onOk: () => void;
}

/**
 * Form with which the user proves that a linked account is theirs: whether others share it, and a picture that shows
 * who they are.
 */
export function ACHFurtherVerificationView({ accountId, onOk }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Undefined means not answered yet, while `false` is a real answer. Checks therefore compare
  // with `undefined`; a plain test for truth would hide the form from sole owners.
  const [isJoint, setJoint] = useState<boolean>();
  // Keeps the button disabled until it is true. Unlike the files, the tick survives a change of
  // the answer.
  const [hasRead, setRead] = useState(false);
  const [files, setFiles] = useState<readonly UploadedFile[]>([]);
  const [isBusy, run] = useOneAttempt();
  // A picture that is still being uploaded has no name in the exchange's store.
  const file = files[0]?.apiUrl;

  const answer = (next: boolean | undefined) => {
    // The group may report no choice; the earlier answer then stays.
    if (next === undefined) return;
    // The setter doesn't change `isJoint` within this render, so the comparison below still sees
    // the old answer. Going from `true` to `false` empties the files; choosing `true` again keeps
    // them.
    setJoint(next);
    // Owners of a joint account show another document than others, so a new choice removes the file.
    if (next !== isJoint) setFiles([]);
  };
  const send = async () => {
    if (isJoint === undefined || !file) return;
    try {
      // `firstValueFrom` turns the request into a promise, so that a failure of the stream lands
      // in the `catch` below.
      await firstValueFrom(ProgressHud.during(proveLinkedBank({ id: accountId, is_joint: isJoint, file })));
      // Reached after a success alone: when the request fails, the files aren't forgotten here.
      forgetFiles(files);
      toast($st('ach_document_sent'));
    } catch (failure) {
      // Without a known outcome the picture may have arrived, so the user reads a different text
      // than after a plain failure.
      if (isOutcomeUnknown(failure)) tellOutcomeUnknown({ text: $st('ach_document_unknown') });
      else toast($st('ach_document_failed'));
    }
    // Stands after the `try` so that it runs on both paths. The early return above skips it, since
    // nothing was sent then.
    onOk();
  };
  // The answer is the picker's `key`, so a new answer mounts a new picker. Otherwise the old one
  // could go on showing a picture that is no longer in `files`.
  return (
    <AccountStatus
      icon="idCard"
      title={$st('ach_proof_title')}
      text={$st('ach_proof_text')}
      testID={linkedBankIds.status('proof')}
    >
      <View style={styles.form}>
        <Text style={styles.question}>{$st('ach_joint_question')}</Text>
        <RadioGroup value={isJoint} onChange={answer} style={styles.answers}>
          <Radio value={true} text={$st('ach_joint_yes')} testID={linkedBankIds.joint(true)} />
          <Radio value={false} text={$st('ach_joint_no')} testID={linkedBankIds.joint(false)} />
        </RadioGroup>
        {isJoint !== undefined && (
          <>
            <Text style={styles.text}>{$st(isJoint ? 'ach_document_joint' : 'ach_document_own')}</Text>
            <FileUploadPicker
              key={String(isJoint)}
              photosOnly
              selectionLimit={1}
              leastBytes={LEAST_BYTES}
              getFileUrlList={setFiles}
              uploadFileTip={$st('ach_document_tip')}
            />
            <Checkbox
              checked={hasRead}
              text={$st('ach_joint_read')}
              testID={linkedBankIds.jointPolicy}
              onChange={setRead}
            />
            <PageLink text={$st('ach_joint_policy')} style={styles.policy} onPress={() => openURL(webPage(POLICY))} />
            <PButton
              block
              type="primary"
              text={$st('ach_document_send')}
              testID={linkedBankIds.prove}
              loading={isBusy}
              disabled={!file || !hasRead || isBusy}
              onPress={() => run(send)}
            />
          </>
        )}
      </View>
    </AccountStatus>
  );
}
