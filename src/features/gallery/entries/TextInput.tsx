/*
 * Shows the bare input, then the same input with a border, once empty and once with a long text.
 * Boxed draws the border: its width and radius come from box, its colour from the theme.
 */
import { useTheme } from '@/core/theme/useTheme';
import { TextInput } from '@/ui/inputs/TextInput';
import type { GalleryEntry } from '../entry';

const box = { height: 46, paddingHorizontal: 14, borderWidth: 1, borderRadius: 12, fontSize: 14 };

/**
 * value is passed as defaultValue, which makes it only the starting text: the field then keeps
 * what is typed by itself, without state here.
 */
function Boxed({ placeholder, value }: { placeholder?: string; value?: string }) {
  const theme = useTheme();
  return (
    <TextInput
      placeholder={placeholder}
      defaultValue={value}
      accessibilityLabel="Note"
      style={[box, { borderColor: theme.secondarySub }]}
    />
  );
}

export const entry: GalleryEntry = {
  name: 'TextInput',
  from: '@/ui/inputs/TextInput',
  use: 'The field under all inputs, for those that none of them fits. Labelled texts have CustomInput, amounts LabelInput2.',
  states: [
    { title: 'bare', render: () => <TextInput placeholder="Type here" style={{ height: 40, fontSize: 14 }} /> },
    { title: 'with a border', render: () => <Boxed placeholder="Shows where the focus is" /> },
    { title: 'long text', render: () => <Boxed value="A text that is longer than the field goes on beyond its end" /> },
  ],
};
