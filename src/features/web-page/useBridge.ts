import { StackActions, useNavigation, useRoute } from '@react-navigation/native';
import { useLocale } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { completed, openRoute } from '@/core/navigation/openOutside';
import { outsideRoute } from '@/core/navigation/outsideRoutes';
import { anything, flag, recordOf, text } from '@/lib/common/readers';
import type { WebPageMessage } from '@/platform/webPage';
import { toastError } from '@/ui/overlays/toast';
import { type BridgeActions, handleMessage } from './bridge';

const readDestination = recordOf({ page: text, params: anything, replace: flag, closeWebView: flag }, 'page');
const readFaceCheck = recordOf({ sumsubToken: text });

/** Actions that the page in this screen can ask for. */
export function useBridge({ setTitle, onEvent }: Pick<BridgeActions, 'setTitle' | 'onEvent'>) {
  const navigation = useNavigation();
  const { key } = useRoute();
  const locale = useLocale();

  /** Closes this page only. The page can ask for it while others lie above it, and again while it closes. */
  const close = () => {
    const stack = navigation.getState();
    if (!stack || stack.routes.findIndex((route) => route.key === key) < 1) return;
    navigation.dispatch({ ...StackActions.pop(), source: key, target: stack.key });
  };

  const go = async (data: unknown) => {
    const wish = readDestination(data);
    const route = wish && outsideRoute(wish.page, wish.params);
    if (!route) return;
    // The tabs lie below all pages, so going there closes this one anyway.
    if (wish.replace && !route.name.startsWith('main')) {
      const { name, params } = await completed(route);
      navigation.dispatch(StackActions.replace(name, params));
      return;
    }
    if (wish.closeWebView && !wish.replace) close();
    await openRoute(route);
  };
  /** Runs an action only while the page is in front. A page below others must not open anything above them. */
  const whileShown =
    <A extends unknown[]>(act: (...args: A) => void) =>
    (...args: A) => {
      if (navigation.isFocused()) act(...args);
    };

  const verifyFace = (data: unknown, onComplete: () => void) => {
    const token = readFaceCheck(data)?.sumsubToken;
    import('@/features/identity').then((identity) => identity.verifyFace(token, locale, onComplete), toastError);
  };

  const actions: BridgeActions = {
    setTitle,
    close,
    share: whileShown((data) => {
      if (typeof data === 'string' && data) navigate('Share', { picture: data });
    }),
    navigate: whileShown(go),
    verifyFace: whileShown(verifyFace),
    onEvent,
  };
  return { close, obey: (message: WebPageMessage) => handleMessage(message, actions) };
}
