import { StyleSheet, View } from 'react-native';
import { PButton } from '@/ui/buttons/PButton';
import { securityIds } from '../testIds';
import { PictureHead } from './PictureHead';

const styles = StyleSheet.create({
  release: { marginTop: 80, alignSelf: 'center', width: 'auto', paddingHorizontal: 28 },
});

interface Props {
  title: string;
  tip: string;
  /** Text of the button that removes the authenticator, phone number or email address. */
  releaseText: string;
  isBusy?: boolean;
  onRelease: () => void;
}

/** Tells that an authenticator, phone number or email address guards the account, with a button to remove it. */
export function BoundView({ title, tip, releaseText, isBusy, onRelease }: Props) {
  return (
    <View>
      <PictureHead isGood picture="guarded" title={title} text={tip} />
      <PButton
        text={releaseText}
        testID={securityIds.release}
        loading={isBusy}
        style={styles.release}
        onPress={onRelease}
      />
    </View>
  );
}
