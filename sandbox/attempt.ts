/** Runs something whose failure must keep nothing else from running. An error is written to the console. */
export function attempt(what: string, run: () => void): void {
  try {
    run();
  } catch (error) {
    console.error(`${what} failed in the sandbox:`, error);
  }
}
