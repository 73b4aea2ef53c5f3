/*
 * Presents the same card in the centre sheet twice, differing in the flag that is passed to
 * present. The card gets dismiss from the hook itself, so whoever presents it needs to pass no
 * callback.
 */
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { PButton } from '@/ui/buttons/PButton';
import { useAppCenterSheet } from '@/ui/sheets/StackCenterSheet';
import { Text } from '@/ui/text/Text';
import { AnswerButton } from '../AnswerButton';
import type { GalleryEntry } from '../entry';

/**
 * Made once as the module loads, before a theme is known. The background therefore joins in Card,
 * where a change of theme draws it anew.
 */
const styles = StyleSheet.create({ card: { padding: 24, gap: 20, borderRadius: 12, alignItems: 'center' } });

function Card() {
  const theme = useTheme();
  const { dismiss } = useAppCenterSheet();
  return (
    <View style={[styles.card, { backgroundColor: theme.dialog }]}>
      <Text style={theme.style.textAccent}>This account exists already.</Text>
      <PButton type="primary" text="Sign in" onPress={dismiss} />
    </View>
  );
}

export const entry: GalleryEntry = {
  name: 'useAppCenterSheet',
  from: '@/ui/sheets/StackCenterSheet',
  use: 'A card in the middle of the dimmed screen. The content draws the card.',
  states: [
    {
      title: 'closes by a tap beside it',
      // True lets a tap beside the card close it. With false, below, the card's button has to do
      // so.
      render: () => {
        const sheet = useAppCenterSheet();
        return <AnswerButton onPress={() => sheet.present(<Card />, true)} />;
      },
    },
    {
      title: 'closes by its button only',
      render: () => {
        const sheet = useAppCenterSheet();
        return <AnswerButton onPress={() => sheet.present(<Card />, false)} />;
      },
    },
  ],
};
