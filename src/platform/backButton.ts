import { BackHandler } from 'react-native';

/** Android's back button. The handler that came last is asked first; one that answers true keeps the others out. */
export function onBackButton(handler: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', handler);
  return () => subscription.remove();
}

/** Phones have no history besides the app's own. */
export const followBrowserHistory =
  (_goBack: () => void): ((pages: number) => void) =>
  () => {};
