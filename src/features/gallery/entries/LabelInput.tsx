/*
 * Shows the amount field with different parts switched on. live holds the value and draws the
 * field again after set, so a field with onTextChanged={set} shows what is typed; the error state
 * has a fixed value instead.
 */
import { useTheme } from '@/core/theme/useTheme';
import { LabelInput } from '@/ui/inputs/LabelInput';
import type { GalleryEntry } from '../entry';
import { live } from '../live';

/**
 * A component of its own, because the warning colour comes from a hook.
 */
function Wrong() {
  const theme = useTheme();
  return <LabelInput label="Price" value="0" precision={2} tintColor={theme.warning} />;
}

/**
 * The chips report a position, so the list in onSelectTagIndex has to match the one in tag:
 * position 1 sets '10', and a position outside the list sets ''. In the balance hint the first
 * edit sets isAsked to true and nothing sets it back, while the value stays '1000'.
 */
export const entry: GalleryEntry = {
  name: 'LabelInput',
  from: '@/ui/inputs/LabelInput',
  use: 'An amount field with every part that a trade form may need. Most forms take LabelInput2, which is this one in the app’s look.',
  states: [
    {
      title: 'step buttons',
      render: live('0.02', (value, set) => (
        <LabelInput label="Price" value={value} precision={2} onTextChanged={set} />
      )),
    },
    {
      title: 'chips',
      render: live('', (value, set) => (
        <LabelInput
          size="max"
          hideFixBar
          label="Stop loss"
          value={value}
          tag={['5', '10', '20']}
          onTextChanged={set}
          onSelectTagIndex={(position) => set(['5', '10', '20'][position] ?? '')}
        />
      )),
    },
    {
      title: 'explanation while it is edited',
      render: live('', (value, set) => (
        <LabelInput
          hideFixBar
          label="Trigger price"
          value={value}
          tip={{ title: 'Trigger price', content: 'The bot starts once the market reaches it.', enter: 'Got it' }}
          onTextChanged={set}
        />
      )),
    },
    { title: 'error', render: Wrong },
    {
      title: 'balance hint',
      render: live(false, (isAsked, set) => (
        <LabelInput
          label="Investment"
          value="1000"
          precision={2}
          showPopover={isAsked}
          onTextChanged={() => set(true)}
        />
      )),
    },
  ],
};
