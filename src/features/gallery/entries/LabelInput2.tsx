/*
 * Shows the trade forms' amount field empty, with a unit, marked as wrong and with a long label.
 * The first two keep their text through live; the other two pass no handler, so typed text is not
 * stored here.
 */
import { useTheme } from '@/core/theme/useTheme';
import { LabelInput2 } from '@/ui/inputs/LabelInput2';
import { Text } from '@/ui/text/Text';
import type { GalleryEntry } from '../entry';
import { live } from '../live';

/**
 * tintColor alone marks the amount as too high; no balance is compared.
 */
function Wrong() {
  const theme = useTheme();
  return <LabelInput2 label="More than your balance" value="1000000" tintColor={theme.warning} />;
}

/**
 * Reads the theme through a hook, so it is a component: renderSuffixView returns a Unit element,
 * and the hook runs in Unit's own render, not inside the field's callback.
 */
const Unit = () => <Text style={{ marginRight: 12, fontSize: 13, color: useTheme().accentSub }}>USDT</Text>;

export const entry: GalleryEntry = {
  name: 'LabelInput2',
  from: '@/ui/inputs/LabelInput2',
  use: 'The amount field of the trade forms. What an amount may be is the form’s matter: it colours the field by tintColor.',
  states: [
    {
      title: 'empty',
      render: live('', (value, set) => (
        <LabelInput2 label="Investment" precision={2} value={value} onTextChanged={set} />
      )),
    },
    {
      title: 'with a unit',
      render: live('250.5', (value, set) => (
        <LabelInput2
          label="Investment"
          precision={2}
          value={value}
          renderSuffixView={() => <Unit />}
          onTextChanged={set}
        />
      )),
    },
    { title: 'error', render: Wrong },
    {
      title: 'long label',
      render: () => <LabelInput2 label="Take profit when the price has risen by this many percent" />,
    },
  ],
};
