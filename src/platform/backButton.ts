import { BackHandler } from 'react-native';

const handlers: (() => boolean)[] = [];

/** Android's back button. The handler that came last is asked first; one that answers true keeps the others out. */
export function onBackButton(handler: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', handler);
  handlers.push(handler);
  return () => {
    subscription.remove();
    handlers.splice(handlers.indexOf(handler), 1);
  };
}

/** Asks the handlers of the back button, for phones without one. Answers whether one of them took the press. */
export const pressBack = (): boolean => [...handlers].reverse().some((handler) => handler());

/** Does nothing on phones: they have no history besides the app's own. */
export const followBrowserHistory =
  (_goBack: () => void): ((pages: number) => void) =>
  () => {};
