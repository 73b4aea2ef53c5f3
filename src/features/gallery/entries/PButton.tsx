/*
 * Shows the standard button in its types, conditions, sizes and with images. Most states are fixed
 * pictures without a handler; Counting alone keeps state, so that a press has a visible effect.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { PButton } from '@/ui/buttons/PButton';
import type { GalleryEntry } from '../entry';

/**
 * Wrapping lets the buttons of one state move to a second line on a narrow screen instead of
 * running out of it.
 */
const styles = StyleSheet.create({ row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 } });

/**
 * Each press stores one more than the count of the current draw, so the text goes from "Pressed 0"
 * to "Pressed 1". It is handed over as render itself and uses a hook, so it has to run as part of
 * a component's draw.
 */
function Counting() {
  const [presses, setPresses] = useState(0);
  return <PButton type="primary" text={`Pressed ${presses}`} onPress={() => setPresses(presses + 1)} />;
}

export const entry: GalleryEntry = {
  name: 'PButton',
  from: '@/ui/buttons/PButton',
  use: 'The standard button. One primary button for what a page is about, the other looks for what stands beside it.',
  states: [
    {
      title: 'types',
      // The close type is the only one here without a text.
      render: () => (
        <View style={styles.row}>
          <PButton type="primary" text="Primary" />
          <PButton text="Default" />
          <PButton type="cancelV2" text="CancelV2" />
          <PButton type="close" />
        </View>
      ),
    },
    { title: 'counts its presses', render: Counting },
    {
      title: 'disabled, loading, with a shadow',
      render: () => (
        <View style={styles.row}>
          <PButton type="primary" text="Disabled" disabled />
          <PButton type="primary" text="Sending" loading />
          <PButton type="primary" text="Shadow" shadow />
          <PButton text="Loading" loading />
        </View>
      ),
    },
    {
      title: 'images',
      render: () => (
        <View style={styles.row}>
          <PButton text="Add" leftImage="plus" />
          <PButton type="primary" text="Next" rightImage="chevronRight" />
        </View>
      ),
    },
    { title: 'small, for a row or a card', render: () => <PButton small type="primary" text="Verify" /> },
    { title: 'as wide as its parent', render: () => <PButton type="primary" block text="Create bot" /> },
    {
      title: 'long text',
      // No width is set, so the text alone decides how much room the button asks for.
      render: () => <PButton type="primary" text="Confirm and transfer all of it" />,
    },
  ],
};
