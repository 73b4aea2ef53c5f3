import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { AccountManager } from '@/core/account/AccountManager';
import { useAccountInfo } from '@/core/account/useAccount';
import { isOwnPage, mayKnowSession } from '@/core/host/ownPages';
import { useLocale, useStr } from '@/core/i18n/useTranslators';
import { leadsIntoApp } from '@/core/links/appLinks';
import { useRouteParams } from '@/core/navigation/hooks';
import { ReportUtils } from '@/core/reports/ReportUtils';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { useCheckAppUpdate } from '@/features/app-version';
import { handleZorvikLink } from '@/features/outside';
import { openBrowserTab } from '@/platform/browserTab';
import { originOf } from '@/platform/webAddress';
import { WebPage, type WebPageHandle } from '@/platform/webPage';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { Loaded } from '@/ui/loading/Loaded';
import { BRIDGE_SCRIPT } from '../bridge';
import { WebViewNavigator } from '../parts/WebViewNavigator';
import type { WebPageParams } from '../routes';
import { useBridge } from '../useBridge';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    screen: { flex: 1, backgroundColor: theme.bg },
    track: { height: 1 },
    progress: { height: 1, backgroundColor: theme.zorvik },
    failure: { ...StyleSheet.absoluteFill, backgroundColor: theme.bg },
  });

const NOT_LOADING = -1;
/** Progress at which the user begins to see something, as a fraction. */
const FIRST_SIGHT = 0.3;

/** Notes how long the page takes to load, and reports it when the user leaves. */
function useLoadTimes(url: string) {
  const times = useRef({ preview: 0, loadEnd: 0 });
  useEffect(() => {
    const loadStart = Date.now();
    times.current = { preview: 0, loadEnd: 0 };
    return () => {
      const { preview, loadEnd } = times.current;
      // The rest of the address is left out, since it may name the user.
      const [address = ''] = url.split(/[?#]/);
      ReportUtils.reportWebViewContentInfo(address, loadStart, loadEnd, preview, Date.now());
    };
  }, [url]);
  return {
    noteProgress: (progress: number) => {
      if (progress >= FIRST_SIGHT) times.current.preview ||= Date.now();
    },
    noteEnd: () => {
      times.current.loadEnd = Date.now();
    },
  };
}

/** Headers with the cookie by which our own pages know the user. No other page gets it. */
function headersFor(url: string, noCache: boolean): Record<string, string> {
  const cookie = mayKnowSession(url) ? AccountManager.shared.getSidCookie() : '';
  return { ...(cookie ? { Cookie: cookie } : {}), ...(noCache ? { 'Cache-Control': 'no-cache' } : {}) };
}

/** Shows one of our web pages in the app. Its parameters can also be given as properties, which count first. */
export default function WebViewPage(props: Partial<WebPageParams>) {
  const params: Partial<WebPageParams> = { ...useRouteParams<'webview'>(), ...props };
  const { url = '', noCache = false, injectedJavascript = '', onLoadEndForH5Data, onMessageFromParent } = params;
  const styles = useStyle(createStyles);
  const $st = useStr();
  const theme = useTheme();
  const language = useLocale();
  const offerUpdate = useCheckAppUpdate();
  const page = useRef<WebPageHandle>(null);
  const [progress, setProgress] = useState(NOT_LOADING);
  const [told, setTold] = useState<{ url: string; title: string }>();
  const [ways, setWays] = useState({ canGoBack: false, canGoForward: false });
  const { noteProgress, noteEnd } = useLoadTimes(url);
  const { close, obey } = useBridge({
    setTitle: (title) => setTold({ url, title }),
    onEvent: params.onMessageCallback,
  });

  /**
   * Sets a title for a page that tells none, because it failed or because a browser doesn't let the app look into it.
   */
  const nameByHost = () => {
    const title = params.title ?? originOf(url)?.replace(/^\w+:\/\//, '') ?? '';
    setTold((known) => (known?.url === url ? known : { url, title }));
  };

  /**
   * Takes over links that don't belong in this page. A link into the app opens its screen, a link to another website
   * opens the phone's browser.
   */
  const take = (address: string): boolean => {
    if (leadsIntoApp(address)) void handleZorvikLink(address, offerUpdate);
    else if (isOwnPage(address)) return false;
    else openBrowserTab(address);
    // A page that only redirected there has nothing to show, so it closes.
    if (told?.url !== url) close();
    return true;
  };

  // The page waits for this, since the cookie that it needs isn't known before.
  const { isInitialized } = useAccountInfo();

  const greet = () => {
    const look = { language, theme: theme.name };
    page.current?.post(onLoadEndForH5Data ?? JSON.stringify(look));
  };
  return (
    <SafeAreaView style={styles.screen} edges={['top']}>
      <NavigationHeader title={told?.url === url ? told.title : (params.title ?? $st('web_page_loading'))} />
      <View style={styles.track}>
        {progress >= 0 && <View style={[styles.progress, { width: `${Math.round(progress * 100)}%` }]} />}
      </View>
      {isInitialized && isOwnPage(url) && (
        <WebPage
          ref={page}
          url={url}
          headersFor={(address) => headersFor(address, noCache)}
          script={`(() => {${BRIDGE_SCRIPT}\n${injectedJavascript}\n})(); true;`}
          take={take}
          onLoadStart={() => setProgress(0)}
          onProgress={(share) => {
            setProgress(share);
            noteProgress(share);
          }}
          onLoadEnd={() => {
            greet();
            noteEnd();
            nameByHost();
            setProgress(NOT_LOADING);
          }}
          onMove={setWays}
          onMessage={(message) => (onMessageFromParent ? onMessageFromParent(message.text) : obey(message))}
          renderFailure={(retry) => (
            <View style={styles.failure}>
              <Loaded of={{ failure: true, reload: retry }}>{() => null}</Loaded>
            </View>
          )}
        />
      )}
      <WebViewNavigator
        canGoBack={ways.canGoBack}
        canForward={ways.canGoForward}
        goBack={() => page.current?.goBack()}
        goForward={() => page.current?.goForward()}
      />
    </SafeAreaView>
  );
}
