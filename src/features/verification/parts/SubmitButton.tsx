import { PButton, type PButtonProps } from '@/ui/buttons/PButton';
import { useAccountPageStyles } from './useAccountPageStyles';

type Props = Pick<PButtonProps, 'text' | 'testID' | 'loading' | 'fakeDisable' | 'onPress'>;

/** What each page around signing in is left forwards by. */
export function SubmitButton(props: Props) {
  const styles = useAccountPageStyles();
  return <PButton block type="primary" style={styles.submit} {...props} />;
}
