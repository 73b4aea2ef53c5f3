import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { FileUploadPicker, forgetFiles, type UploadedFile } from '@/features/uploads';
import { isOutcomeUnknown } from '@/lib/common/failure';
import { uploadStripeCertificate } from '@/lib/trade/api/dollarHistory';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { PButton } from '@/ui/buttons/PButton';
import { Icon } from '@/ui/icons/Icon';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { Text } from '@/ui/text/Text';
import { usdHistoryIds } from './testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: { gap: 10 },
    tip: { fontSize: 13, lineHeight: 19, color: theme.accent },
    done: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  });

interface Props {
  orderId: string;
  /** Name of the proof that the user has sent, if any. */
  proof?: string;
  /** Called when the exchange has the proof, or may have it after a lost answer. */
  onChanged: () => void;
}

/** Form for a payment whose owner isn't sure: the user proves that it is theirs. */
export function ProofOfPayment({ orderId, proof, onChanged }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const [files, setFiles] = useState<readonly UploadedFile[]>([]);
  const [isSent, setSent] = useState(false);
  if (proof || isSent) {
    return (
      <View style={styles.done}>
        <Icon name="success" size={14} />
        <Text style={styles.tip}>{$st('upload_proof_finish_tip')}</Text>
      </View>
    );
  }
  // A file that is still being uploaded has no name in the exchange's store.
  const name = files[0]?.apiUrl;
  const send = () =>
    name &&
    ProgressHud.during(uploadStripeCertificate(orderId, name)).subscribe({
      next: () => {
        setSent(true);
        forgetFiles(files);
        toast($st('upload_proof_file_success'));
        onChanged();
      },
      error: (failure) => {
        if (isOutcomeUnknown(failure)) {
          tellOutcomeUnknown({ text: $st('upload_proof_unknown') });
          onChanged();
        } else toast($st('upload_proof_file_failed'));
      },
    });
  return (
    <View style={styles.box}>
      <Text style={styles.tip}>{$st('ach_upload_proof_tip')}</Text>
      <FileUploadPicker
        selectionLimit={1}
        initFileUrlList={files}
        getFileUrlList={setFiles}
        uploadFileTip={$st('ach_upload_proof_file_tip')}
      />
      <PButton
        small
        type="primary"
        text={$st('send')}
        testID={usdHistoryIds.sendProof}
        disabled={!name}
        onPress={send}
      />
    </View>
  );
}
