/*
 * Gallery page that shows the labelled field empty, filled, with tags, as a password, with an
 * error and locked. The password is a component of its own because its button has to remember
 * whether the text is hidden.
 */
import { useState } from 'react';
import { useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { CustomInput } from '@/ui/inputs/CustomInput';
import { keepFocus } from '@/ui/inputs/keepFocus';
import type { GalleryEntry } from '../entry';

function Password() {
  const theme = useTheme();
  // Starts hidden. This one value sets the field's secure entry, the icon and the button's label.
  const [isHidden, setHidden] = useState(true);
  // The icon shows the present state and the label names what a press will do: while the text is
  // hidden, the icon is eyeOff and the label "Show password".
  return (
    <CustomInput
      label="Password"
      secureTextEntry={isHidden}
      renderSuffixView={() => (
        <TouchableOpacity
          {...keepFocus}
          accessibilityLabel={isHidden ? 'Show password' : 'Hide password'}
          style={{ padding: 12 }}
          onPress={() => setHidden(!isHidden)}
        >
          <Icon name={isHidden ? 'eyeOff' : 'eye'} size={20} color={theme.accentSub} />
        </TouchableOpacity>
      )}
    />
  );
}

export const entry: GalleryEntry = {
  name: 'CustomInput',
  from: '@/ui/inputs/CustomInput',
  use: 'A labelled field for names, codes and passwords. Amounts have LabelInput.',
  states: [
    { title: 'empty', render: () => <CustomInput label="Name of the bot" /> },
    { title: 'filled', render: () => <CustomInput label="Name of the bot" value="Morning grid" /> },
    { title: 'with tags', render: () => <CustomInput label="Stop loss" tag={['5', '10', '%']} /> },
    { title: 'password', render: Password },
    { title: 'error', render: () => <CustomInput label="SSN" value="12" exception /> },
    { title: 'not editable', render: () => <CustomInput label="E-mail" value="demo@zorvik.test" editable={false} /> },
  ],
};
