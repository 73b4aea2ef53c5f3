import { StyleSheet } from 'react-native';
import { PButton } from '@/ui/buttons/PButton';
import { createBotIds } from './testIds';

const styles = StyleSheet.create({
  button: { height: 46, borderRadius: 10 },
  text: { fontSize: 15, fontWeight: '700' },
});

interface Props {
  text: string;
  onPress: () => void;
  /** The form can't be sent. */
  isError?: boolean;
  isBusy?: boolean;
}

/** The button at the foot of a form that creates something. */
export const TradeButton = ({ text, onPress, isError = false, isBusy }: Props) => (
  <PButton
    type="primary"
    block
    testID={createBotIds.submit}
    text={text}
    disabled={isError}
    loading={isBusy}
    style={styles.button}
    textStyle={styles.text}
    onPress={onPress}
  />
);
