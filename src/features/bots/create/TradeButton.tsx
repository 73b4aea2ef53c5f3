import { PButton } from '@/ui/buttons/PButton';
import { createBotIds } from './testIds';

interface Props {
  text: string;
  onPress: (() => void) | undefined;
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
    onPress={onPress}
  />
);
