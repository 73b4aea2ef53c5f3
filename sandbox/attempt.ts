/** Runs something whose failure must keep nothing else from running: it is told on the console. */
export function attempt(what: string, run: () => void): void {
  try {
    run();
  } catch (error) {
    console.error(`${what} failed in the sandbox:`, error);
  }
}
