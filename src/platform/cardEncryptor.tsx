import { type ReactElement, useEffect, useRef, useState } from 'react';
import { Platform, StyleSheet } from 'react-native';
import { WebView } from 'react-native-webview';
import { encryptionPage } from './encryptionPage';
import { PageRequests } from './pageRequests';
import { randomId } from './randomId';

export interface CardEncryptor {
  /**
   * Card data as only the owner of the OpenPGP key can read it, both in base64: a key and a message in their armoured
   * forms. Keys are valid from a time on: `time` is the services', since the phone's own clock can be wrong.
   */
  encrypt: (data: object, base64Key: string, time: number) => Promise<string>;
  /** To be drawn somewhere on the screen that encrypts. Nobody sees it. */
  view: ReactElement | null;
}

const styles = StyleSheet.create({ hidden: { position: 'absolute', width: 1, height: 1, opacity: 0 } });

/** Never asked for. Only pages with a safe address have cryptography. */
const BASE_URL = 'https://localhost/';
const TARGET = Platform.OS === 'ios' ? 'window' : 'document';

function HiddenPage({ requests }: { requests: PageRequests }) {
  const view = useRef<WebView<object>>(null);
  const [key] = useState(randomId);
  const [html, setHtml] = useState<string>();
  useEffect(() => {
    let isShown = true;
    const show = ({ default: library }: { default: string }) =>
      isShown && setHtml(encryptionPage(library, key, TARGET));
    import('../../node_modules/openpgp/dist/openpgp.min.js').then(show, () => {});
    return () => {
      isShown = false;
      requests.close();
    };
  }, [key, requests]);
  if (!html) return null;
  return (
    <WebView
      ref={view}
      source={{ html, baseUrl: BASE_URL }}
      originWhitelist={['*']}
      javaScriptEnabled
      cacheEnabled={false}
      style={styles.hidden}
      containerStyle={styles.hidden}
      onMessage={({ nativeEvent }) =>
        requests.hear(nativeEvent.data, key, (message) => view.current?.postMessage(message))
      }
    />
  );
}

/** A phone's own scripts have no such cryptography: a hidden page does the work, from the first encryption on. */
export function useCardEncryptor(_isLikely?: boolean): CardEncryptor {
  const [requests] = useState(() => new PageRequests());
  const [isNeeded, setNeeded] = useState(false);
  const encrypt: CardEncryptor['encrypt'] = (data, base64Key, time) => {
    setNeeded(true);
    return requests.ask({ data, base64Key, time });
  };
  return { encrypt, view: isNeeded ? <HiddenPage requests={requests} /> : null };
}
