import { PButton, type PButtonProps } from '@/ui/buttons/PButton';
import { useAccountPageStyles } from './useAccountPageStyles';

type Props = Pick<PButtonProps, 'text' | 'testID' | 'loading' | 'fakeDisable' | 'onPress'>;

/** Main button of the pages for signing in, which leads on. */
export function SubmitButton(props: Props) {
  const styles = useAccountPageStyles();
  return <PButton block type="primary" style={styles.submit} {...props} />;
}
