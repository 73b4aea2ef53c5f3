/*
 * Shows the gradient button in three conditions, and a gradient on a plain view.
 */
import { StyleSheet, View } from 'react-native';
import { GradientButton } from '@/ui/buttons/GradientButton';
import { linearGradient } from '@/ui/layout/linearGradient';
import type { GalleryEntry } from '../entry';

/**
 * linearGradient returns style properties, so it can be spread into a style beside height and
 * radius. The view has no children and would collapse without the fixed height of 64.
 */
const styles = StyleSheet.create({
  column: { gap: 12 },
  surface: { height: 64, borderRadius: 12, ...linearGradient('bottom', '#FF4F29', '#2F1C13') },
});

export const entry: GalleryEntry = {
  name: 'GradientButton',
  from: '@/ui/buttons/GradientButton',
  use: 'A button in the brand’s gradient. Any other surface gets one from linearGradient in @/ui/layout/linearGradient.',
  states: [
    {
      title: 'normal, loading, disabled',
      render: () => (
        <View style={styles.column}>
          <GradientButton text="Claim" />
          <GradientButton text="Claim" loading />
          <GradientButton text="Claim" disable />
        </View>
      ),
    },
    { title: 'linearGradient', render: () => <View style={styles.surface} /> },
  ],
};
