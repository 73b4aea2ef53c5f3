const handlers: (() => boolean)[] = [];

/** Adds an entry to the browser's history when something has opened, once `followBrowserHistory` has been called. */
let showOpen = () => {};

/** Asks the handlers of the Escape key. Answers whether one of them took the press. */
export const pressBack = (): boolean => [...handlers].reverse().some((handler) => handler());

function onKeyDown(event: KeyboardEvent): void {
  if (event.key !== 'Escape' || event.isComposing) return;
  if (pressBack()) event.preventDefault();
}

/** The Escape key. The handler that came last is asked first; one that answers true keeps the others out. */
export function onBackButton(handler: () => boolean): () => void {
  // With `true` the listener runs before those of text fields, which keep their keys to themselves.
  if (handlers.length === 0) document.addEventListener('keydown', onKeyDown, true);
  handlers.push(handler);
  showOpen();
  return () => {
    const index = handlers.indexOf(handler);
    if (index >= 0) handlers.splice(index, 1);
    if (handlers.length === 0) document.removeEventListener('keydown', onKeyDown, true);
  };
}

const entryOf = (state: unknown): number =>
  typeof state === 'object' && state !== null && 'entry' in state ? Number(state.entry) : 0;

/**
 * Lets the browser's back button lead back in the app: each page over the first one has an entry in the browser's
 * history, and so has what lies over a page, such as a sheet. The address stays as it is. Answers a function that has
 * to be called with the number of pages over the first one, whenever it changes.
 */
export function followBrowserHistory(goBack: () => void): (pages: number) => void {
  const { history } = window;
  let pages = 0;
  let entry = entryOf(history.state);
  const open = () => pages + (handlers.length > 0 ? 1 : 0);
  const addEntries = () => {
    while (entry < open()) history.pushState({ entry: ++entry }, '');
  };
  showOpen = addEntries;
  window.addEventListener('popstate', ({ state }) => {
    const isBack = entryOf(state) < entry;
    entry = entryOf(state);
    if (!isBack) return;
    // A page or sheet that was closed inside the app has left its entry in the browser's history. Only a user who wants
    // to leave the app gets to such an entry, so the browser goes on back.
    if (open() === 0) history.back();
    else if (pressBack()) addEntries();
    else goBack();
  });
  return (count) => {
    pages = count;
    addEntries();
  };
}
