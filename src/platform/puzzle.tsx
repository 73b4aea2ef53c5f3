import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { WebView } from 'react-native-webview';
import { hearPuzzle, type PuzzleProps, puzzlePage } from './puzzlePage';
import { randomId } from './randomId';
import { originOf } from './webAddress';

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: 'transparent' } });

/** The captcha vendor's puzzle, in a web page over the screen: the vendor no longer keeps up its kit for phones. */
export function Puzzle(props: PuzzleProps) {
  const [key] = useState(randomId);
  const [html] = useState(() => puzzlePage(props, key, 'window.ReactNativeWebView.postMessage'));
  return (
    <WebView
      source={{ html, baseUrl: `${originOf(props.scriptUrl)}/` }}
      originWhitelist={['*']}
      style={styles.page}
      onMessage={({ nativeEvent }) => hearPuzzle(nativeEvent.data, key, props)}
      onError={() => props.onFailed('The captcha could not be shown')}
    />
  );
}
