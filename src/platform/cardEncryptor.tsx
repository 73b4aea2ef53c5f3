import { type ReactElement, useEffect, useRef, useState } from 'react';
import { Platform, StyleSheet } from 'react-native';
import { WebView } from 'react-native-webview';
import { encryptionPage } from './encryptionPage';
import { PageRequests } from './pageRequests';
import { randomId } from './randomId';

export interface CardEncryptor {
  /**
   * Encrypts card data for the owner of an OpenPGP key. The key and the answer are armoured texts in base64. Keys are
   * valid from a time on: `time` is the services', since the phone's own clock can be wrong.
   */
  encrypt: (data: object, base64Key: string, time: number) => Promise<string>;
  /** An invisible view that must be drawn somewhere on the screen that encrypts. */
  view: ReactElement | null;
}

const styles = StyleSheet.create({ hidden: { position: 'absolute', width: 1, height: 1, opacity: 0 } });

/**
 * Address of the hidden page. Nothing is ever requested from it, but only pages with a safe address have cryptography.
 */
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

/**
 * Encrypts card data in a hidden page, opened with the first encryption: a phone's own scripts lack the cryptography
 * for it.
 */
export function useCardEncryptor(_isLikely?: boolean): CardEncryptor {
  const [requests] = useState(() => new PageRequests());
  const [isNeeded, setNeeded] = useState(false);
  const encrypt: CardEncryptor['encrypt'] = (data, base64Key, time) => {
    setNeeded(true);
    return requests.ask({ data, base64Key, time });
  };
  return { encrypt, view: isNeeded ? <HiddenPage requests={requests} /> : null };
}
