/*
 * Shows a puzzle in a layer over the app and turns its callbacks into one promise. Solving
 * resolves it with the answer; failing or closing rejects it, with different errors so that the
 * caller can tell them apart. Each ending removes the layer before it settles the promise.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useBackPress } from '@/core/navigation/hooks';
import { PUZZLE_SCRIPT_URL } from '@/core/settings';
import { useTheme } from '@/core/theme/useTheme';
import { ErrorGenerate } from '@/lib/common/failure';
import { Puzzle } from '@/platform/puzzle';
import type { CaptchaRequest, PuzzleProps } from '@/platform/puzzlePage';
import { PButton } from '@/ui/buttons/PButton';
import { Spinner } from '@/ui/loading/Spinner';
import { Level, showLayer } from '@/ui/overlays/RootLayer';
import { verificationIds } from '../testIds';

const styles = StyleSheet.create({
  page: { flex: 1 },
  waiting: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  close: { position: 'absolute', right: 8 },
});

/** Code that tells a session that the user has closed its captcha. */
const CLOSED = '-10';

function PuzzleLayer(props: PuzzleProps) {
  const theme = useTheme();
  const { top } = useSafeAreaInsets();
  // The back button counts as closing the puzzle. Returning true marks the press as handled, so
  // the page underneath doesn't go back too.
  useBackPress(() => {
    props.onClosed();
    return true;
  });
  return (
    <View style={[styles.page, { backgroundColor: theme.themeShape.colors.backdrop }]}>
      <View style={styles.waiting}>
        <Spinner size="large" color={theme.zorvik} />
      </View>
      <Puzzle {...props} />
      <PButton
        type="close"
        testID={verificationIds.closePuzzle}
        style={[styles.close, { top: top + 8 }]}
        onPress={props.onClosed}
      />
    </View>
  );
}

/** Shows the captcha vendor's puzzle over the app. If the user closes it, the session that asked for it ends. */
export function askPuzzle(request: CaptchaRequest): Promise<unknown> {
  // Without a script address there is nothing to load, so the request fails before a layer
  // appears.
  if (!PUZZLE_SCRIPT_URL) return Promise.reject(new Error('The captcha is not available on this device'));
  return new Promise((resolve, reject) => {
    const puzzle = (
      <PuzzleLayer
        scriptUrl={PUZZLE_SCRIPT_URL}
        request={request}
        onSolved={(answer) => {
          layer.destroy();
          resolve(answer);
        }}
        onFailed={(message) => {
          layer.destroy();
          reject(new Error(message));
        }}
        onClosed={() => {
          layer.destroy();
          // The code marks this as the user's own choice, which isClosedByUser recognises; a
          // failed puzzle gives a plain Error.
          reject(ErrorGenerate.generateError(CLOSED, 'Closed'));
        }}
      />
    );
    // The callbacks above use this constant before its line. That works because they run after
    // showLayer has returned.
    const layer = showLayer(puzzle, { level: Level.busy });
  });
}
