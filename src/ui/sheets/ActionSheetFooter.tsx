import { StyleSheet } from 'react-native';
import { AppConstants } from '@/core/constants/AppConstants';
import { ButtonRow } from '../buttons/ButtonRow';

const styles = StyleSheet.create({ row: { width: '100%', marginTop: 29, marginBottom: AppConstants.bottomOffset } });

interface Props {
  onCancel: () => void;
  onCommit: () => void;
  cancelText: string;
  commitText: string;
  /** While the answer is on its way the commit button takes no further press. */
  submitting?: boolean;
  /** Only the look: a press still reports, so that the sheet can say what is missing. */
  enableCommit?: boolean;
}

/** The two buttons under a sheet's form. */
export const ActionSheetFooter = ({ onCancel, onCommit, cancelText, commitText, submitting, enableCommit }: Props) => (
  <ButtonRow
    style={styles.row}
    buttons={[
      { text: cancelText, onPress: onCancel },
      {
        text: commitText,
        fakeDisable: !enableCommit,
        loading: submitting,
        onPress: submitting ? undefined : onCommit,
      },
    ]}
  />
);
