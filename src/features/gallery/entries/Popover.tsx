/*
 * Shows a popover that a button opens and that points at the view around this button.
 */
import { useRef, useState } from 'react';
import { View, type ViewInstance } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { PButton } from '@/ui/buttons/PButton';
import { Popover } from '@/ui/popovers/Popover';
import { Text } from '@/ui/text/Text';
import type { GalleryEntry } from '../entry';

/**
 * The button sets isOpen and onClose clears it, so the popover's visibility lives here. The
 * pointer has the colour of the box, which makes them look like one shape.
 */
function Hint() {
  const theme = useTheme();
  const anchor = useRef<ViewInstance>(null);
  const [isOpen, setOpen] = useState(false);
  // The view is kept from being flattened away, because the popover needs a native view to find
  // its place by. Aligned to the start, it is only as wide as the button.
  return (
    <View ref={anchor} collapsable={false} style={{ alignSelf: 'flex-start' }}>
      <PButton text="Open" onPress={() => setOpen(true)} />
      <Popover
        isOpen={isOpen}
        anchor={anchor}
        placement="below"
        pointerColor={theme.accent}
        style={{ maxWidth: 240, padding: 12, borderRadius: 8, backgroundColor: theme.accent }}
        onClose={() => setOpen(false)}
      >
        <Text style={{ fontSize: 12, lineHeight: 17, color: theme.bg }}>
          Addresses that you save here can be used without a code.
        </Text>
      </Popover>
    </View>
  );
}

export const entry: GalleryEntry = {
  name: 'Popover',
  from: '@/ui/popovers/Popover',
  use: 'A hint or menu beside the view that it belongs to. DropDownView is the menu that opens from its button.',
  states: [{ title: 'hint with a tip', render: Hint }],
};
