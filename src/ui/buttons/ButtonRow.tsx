import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { overlayIds } from '../overlays/testIds';
import { LabelButton, type LabelButtonProps } from './LabelButton';

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center', gap: 20 },
  button: { flex: 1, maxWidth: '50%' },
});

interface Props {
  /** One or two buttons. The first one leaves without doing anything. */
  buttons: readonly LabelButtonProps[];
  style?: StyleProp<ViewStyle>;
}

/** The buttons at the foot of a sheet or a dialog. */
export const ButtonRow = ({ buttons, style }: Props) => (
  <View style={[styles.row, style]}>
    {buttons.map((button, position) => (
      <LabelButton
        key={overlayIds.action(position)}
        testID={overlayIds.action(position)}
        type={position === 0 ? 'cancelV2' : 'primary'}
        {...button}
        style={[styles.button, button.style]}
      />
    ))}
  </View>
);
