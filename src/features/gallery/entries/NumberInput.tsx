/*
 * Shows the number field with different limits, each state starting from a text that live is
 * given. The field receives the current value and reports edits through onChanged, which mostly is
 * the plain setter. Only the state with a maximum puts a rule of its own between the two.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { NumberInput } from '@/ui/inputs/NumberInput';
import type { GalleryEntry } from '../entry';
import { live } from '../live';

/**
 * The maximum is the owner's work, not the field's: a text above 100 is replaced before it is
 * stored, so typing 100.5 stores '100' while 99.5 goes through as it is.
 */
export const entry: GalleryEntry = {
  name: 'NumberInput',
  from: '@/ui/inputs/NumberInput',
  use: 'Lets only a number through, typed or pasted. The owner gets a clean decimal text.',
  states: [
    {
      title: 'normal',
      render: live('12.5', (value, set) => (
        <NumberInput value={value} inputProps={{ accessibilityLabel: 'Price' }} onChanged={set} />
      )),
    },
    {
      title: 'two decimals with a unit',
      render: live('', (value, set) => (
        <NumberInput
          value={value}
          precision={2}
          suffixText="USDT"
          inputProps={{ placeholder: 'Amount' }}
          onChanged={set}
        />
      )),
    },
    {
      title: 'no more than 100',
      render: live('', (value, set) => (
        <NumberInput
          value={value}
          inputProps={{ placeholder: 'Per cent' }}
          onChanged={(text) => set(new SafeDecimal(text).gt(100) ? '100' : text)}
        />
      )),
    },
    {
      title: 'whole numbers',
      render: live('10', (value, set) => (
        <NumberInput
          value={value}
          precision={0}
          rightText="grids"
          inputProps={{ accessibilityLabel: 'Grids' }}
          onChanged={set}
        />
      )),
    },
    {
      title: 'negative allowed',
      render: live('-3', (value, set) => (
        <NumberInput value={value} supportNegative inputProps={{ accessibilityLabel: 'Offset' }} onChanged={set} />
      )),
    },
  ],
};
