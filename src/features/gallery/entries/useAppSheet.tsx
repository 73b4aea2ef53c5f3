/*
 * Presents different contents in the app's bottom sheet to show how it handles height, scrolling,
 * input, closing and a second sheet. Each state takes the sheet from useAppSheet and calls present
 * with the content, its stops, and in some cases options and a callback for the closing. The
 * contents reach the sheet through the same hook, so they can close it without being given a
 * callback. Where a state reports, the word comes from the closing callback, not from the button
 * inside the sheet.
 */
import { StackActions, useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AppConstants } from '@/core/constants/AppConstants';
import { useTheme } from '@/core/theme/useTheme';
import { PButton } from '@/ui/buttons/PButton';
import { TextInput } from '@/ui/inputs/TextInput';
import { SheetScrollView } from '@/ui/sheets/DragArea';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { AnswerButton } from '../AnswerButton';
import type { GalleryEntry } from '../entry';

/**
 * The order of body and growing matters little for the bottom edge: paddingBottom is more specific
 * than padding, so the offset replaces the 16 points there.
 */
const styles = StyleSheet.create({
  body: { alignItems: 'center', gap: 16, padding: 16 },
  growing: { flexGrow: 1, flexShrink: 1, paddingBottom: AppConstants.bottomOffset },
  row: { paddingHorizontal: 24, paddingVertical: 14 },
  input: { alignSelf: 'stretch', height: 46, borderWidth: 1, borderRadius: 12, paddingHorizontal: 14 },
});

/**
 * Closes through dismissAll from its own hook call, so the same content serves each state that
 * needs just a title and a button.
 */
function Body({ title }: { title: string }) {
  const { dismissAll } = useAppSheet();
  return (
    <View style={styles.body}>
      <SheetTitle title={title} />
      <PButton type="primary" text="Close" onPress={dismissAll} />
    </View>
  );
}

function Form() {
  const theme = useTheme();
  return (
    <View style={styles.body}>
      <SheetTitle title="Amount" />
      <TextInput autoFocus placeholder="0.00" style={[styles.input, { borderColor: theme.secondarySub }]} />
    </View>
  );
}

/** A sheet that grows: each press adds a line above the button. */
function Growing() {
  const theme = useTheme();
  const [lines, setLines] = useState(1);
  return (
    <View style={[styles.body, styles.growing]}>
      <SheetTitle title="Fits its content" />
      <SheetScrollView fits>
        {Array.from({ length: lines }, (_, index) => `Line ${index + 1}`).map((line) => (
          <Text key={line} style={[styles.row, { color: theme.accent }]}>
            {line}
          </Text>
        ))}
      </SheetScrollView>
      <PButton type="primary" text="One more" onPress={() => setLines(lines + 1)} />
    </View>
  );
}

/** A sheet that opens a page above itself. On the way back the sheet is there again. */
function WithPage() {
  // Push is needed rather than navigate: the gallery is itself a DeveloperPages screen, and push
  // puts another one on top of it even though the name is the same.
  const navigation = useNavigation();
  const open = () => navigation.dispatch(StackActions.push('DeveloperPages', { gallery: 'Text' }));
  return (
    <View style={styles.body}>
      <SheetTitle title="Fees" />
      <PButton text="Read more" onPress={open} />
    </View>
  );
}

const COINS = Array.from({ length: 40 }, (_, index) => `Coin ${index + 1}`);

/**
 * Without a count the whole list of 40 is drawn, enough to scroll. A count of 4 cuts it to "Coin
 * 1" to "Coin 4", and a count above 40 would still give 40.
 */
function Rows({ count = COINS.length }: { count?: number }) {
  const theme = useTheme();
  return (
    <SheetScrollView>
      <SheetTitle title="Choose a coin" />
      {COINS.slice(0, count).map((coin) => (
        <Text key={coin} style={[styles.row, { color: theme.accent }]}>
          {coin}
        </Text>
      ))}
    </SheetScrollView>
  );
}

const { custom } = StackBottomSheetType;

export const entry: GalleryEntry = {
  name: 'useAppSheet',
  from: '@/ui/sheets/StackBottomSheet',
  use: 'The app’s bottom sheet: present() shows any content, one at a time. onDismiss runs once, however it closes.',
  states: [
    {
      title: 'height in points',
      // The number is a height in points, the empty object leaves the options at their defaults,
      // and the last argument runs when the sheet has closed.
      render: () => {
        const sheet = useAppSheet();
        return (
          <AnswerButton
            onPress={(report) => sheet.present(custom, <Body title="300 points" />, [300], {}, () => report('closed'))}
          />
        );
      },
    },
    {
      title: 'grows with its content',
      render: () => {
        const sheet = useAppSheet();
        return <AnswerButton onPress={() => sheet.present(custom, <Growing />, [300])} />;
      },
    },
    {
      title: 'as high as its content',
      // An empty list of stops leaves the height to the content. The state above shows the same
      // content with a stop of 300, for comparison.
      render: () => {
        const sheet = useAppSheet();
        return <AnswerButton onPress={() => sheet.present(custom, <Growing />, [])} />;
      },
    },
    {
      title: 'scrolls, two stops',
      // Percentages are stops too: on a space of 800 points they come to 400 and 720.
      render: () => {
        const sheet = useAppSheet();
        return (
          <AnswerButton
            onPress={(report) => sheet.present(custom, <Rows />, ['50%', '90%'], {}, () => report('closed'))}
          />
        );
      },
    },
    {
      title: 'a short list',
      render: () => {
        const sheet = useAppSheet();
        return <AnswerButton onPress={() => sheet.present(custom, <Rows count={4} />, [600])} />;
      },
    },
    {
      title: 'opens a page',
      render: () => {
        const sheet = useAppSheet();
        return (
          <AnswerButton onPress={(report) => sheet.present(custom, <WithPage />, [], {}, () => report('closed'))} />
        );
      },
    },
    {
      title: 'input',
      render: () => {
        const sheet = useAppSheet();
        return <AnswerButton onPress={() => sheet.present(custom, <Form />, [260])} />;
      },
    },
    {
      title: 'closes by its button only',
      // Turns off closing by a pull downwards, so the content must bring its own way out. Body
      // does, with its Close button.
      render: () => {
        const sheet = useAppSheet();
        return (
          <AnswerButton
            onPress={(report) =>
              sheet.present(custom, <Body title="Stays" />, ['40%'], { dismissOnPanDown: false }, () =>
                report('closed'),
              )
            }
          />
        );
      },
    },
    {
      title: 'two in a row',
      // Both calls come from one press, with no wait between them. Each has a callback with its
      // own word, so the reports show in which order the two sheets ended.
      render: () => {
        const sheet = useAppSheet();
        return (
          <AnswerButton
            onPress={(report) => {
              sheet.present(custom, <Body title="First" />, [300], {}, () => report('first'));
              sheet.present(custom, <Body title="Second" />, [360], {}, () => report('second'));
            }}
          />
        );
      },
    },
  ],
};
