/*
 * Shows chips of which one is chosen, and a disabled one.
 */
import { View } from 'react-native';
import { SelectText } from '@/ui/selectors/SelectText';
import type { GalleryEntry } from '../entry';
import { live } from '../live';

const row = { flexDirection: 'row', flexWrap: 'wrap', gap: 10 } as const;

/**
 * The chip's text is also its identity: it serves as key, is compared with the chosen text and is
 * what the setter has to receive. Two chips with the same text would therefore both look selected.
 */
export const entry: GalleryEntry = {
  name: 'SelectText',
  from: '@/ui/selectors/SelectText',
  use: 'One choice as a chip. While disabled it still reports presses, so that the owner can say why.',
  states: [
    {
      title: 'one of several',
      render: live('Salary', (chosen, set) => (
        <View style={row}>
          {['Salary', 'Savings', 'Investments'].map((text) => (
            <SelectText key={text} text={text} selected={text === chosen} onSelected={set} />
          ))}
        </View>
      )),
    },
    {
      title: 'disabled',
      render: () => (
        <View style={row}>
          <SelectText text="Not offered here" selected={false} disabled onSelected={() => {}} />
        </View>
      ),
    },
  ],
};
