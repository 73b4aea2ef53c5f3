import { useState } from 'react';
import { useTheme } from '@/core/theme/useTheme';
import { Icon } from '@/ui/icons/Icon';
import { CustomInput } from '@/ui/inputs/CustomInput';
import type { GalleryEntry } from '../entry';

function Password() {
  const theme = useTheme();
  const [isHidden, setHidden] = useState(true);
  return (
    <CustomInput
      label="Password"
      secureTextEntry={isHidden}
      tag={[<Icon key="eye" name={isHidden ? 'eyeOff' : 'eye'} size={20} color={theme.secondary} />]}
      onSelectTagIndex={() => setHidden(!isHidden)}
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
