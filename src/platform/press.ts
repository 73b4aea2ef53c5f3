/** A phone leaves a field only after a press beside it has done its work. */
export function afterPress(run: () => void): () => void {
  run();
  return () => {};
}
