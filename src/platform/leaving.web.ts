/** Time after which a page that was to be left, and still runs, counts as kept (ms): the next page would have come. */
const LEAVES_WITHIN = 60_000;

let staying = Promise.resolve();
window.addEventListener('beforeunload', () => {
  staying = new Promise((resolve) => setTimeout(resolve, LEAVES_WITHIN));
});

/**
 * Waits while the page is being left. Its code runs on until the next page answers, but the user no longer reads what it
 * shows, and Firefox fails its requests.
 */
export const whenStaying = (): Promise<void> => staying;
