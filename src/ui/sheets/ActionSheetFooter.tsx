import { StyleSheet } from 'react-native';
import { AppConstants } from '@/core/constants/AppConstants';
import { ButtonRow } from '../buttons/ButtonRow';

const styles = StyleSheet.create({ row: { width: '100%', marginTop: 29, marginBottom: AppConstants.bottomOffset } });

interface Props {
  onCancel: () => void;
  onCommit: () => void;
  cancelText: string;
  commitText: string;
  /** Whether an answer is on its way. The commit button ignores presses until then. */
  submitting?: boolean;
  /** Only changes the look of the commit button. A press still reports, so that the sheet can say what is missing. */
  enableCommit?: boolean;
}

/** The two buttons below the form in a sheet. */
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
