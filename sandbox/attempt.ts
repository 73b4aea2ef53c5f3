/** Runs something that may fail without stopping anything else. An error is written to the console. */
export function attempt(what: string, run: () => void): void {
  try {
    run();
  } catch (error) {
    console.error(`${what} failed in the sandbox:`, error);
  }
}
