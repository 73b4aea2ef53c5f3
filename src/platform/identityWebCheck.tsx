import { useCameraPermissions } from 'expo-camera';
import { useRef, useState } from 'react';
import { Platform } from 'react-native';
import { WebView } from 'react-native-webview';
import { answerOf, type IdentityPageProps, identityPage } from './identityPage';
import { openURL } from './openURL';
import { randomId } from './randomId';
import { originOf } from './webAddress';

const TARGET = Platform.OS === 'ios' ? 'window' : 'document';

/**
 * The vendor's identity check as a web page, for flows that have no screens in the kit. Links in it open outside the
 * app.
 */
export function IdentityWebCheck({ scriptUrl, ...asked }: IdentityPageProps) {
  const view = useRef<WebView<object>>(null);
  const [key] = useState(randomId);
  const [html] = useState(() => identityPage(scriptUrl, key, TARGET, 'window.ReactNativeWebView.postMessage'));
  // Only pages with a safe address of their own get the camera.
  const baseUrl = `${originOf(scriptUrl)}/`;
  // Android offers a page the camera only if the app already has the permission for it.
  const [permission] = useCameraPermissions({ request: true });
  if (!permission) return null;
  return (
    <WebView
      ref={view}
      source={{ html, baseUrl }}
      originWhitelist={['*']}
      style={{ height: '99.9%' }}
      mediaPlaybackRequiresUserAction={false}
      allowsInlineMediaPlayback
      onShouldStartLoadWithRequest={({ url, isTopFrame }) => {
        if (isTopFrame === false || url === baseUrl || url === 'about:blank') return true;
        openURL(url);
        return false;
      }}
      onMessage={({ nativeEvent }) => {
        void answerOf(nativeEvent.data, key, asked).then((answer) => answer && view.current?.postMessage(answer));
      }}
    />
  );
}
