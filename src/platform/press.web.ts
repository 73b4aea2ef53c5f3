/**
 * Does something once nothing is pressed. A browser leaves a field as soon as the finger comes down: whatever moves the
 * page then takes the button away from under it, and the press is lost.
 */
export function afterPress(run: () => void): () => void {
  if (!document.querySelector(':active')) {
    run();
    return () => {};
  }
  let timer: ReturnType<typeof setTimeout> | undefined;
  // The click follows at once.
  const wait = () => {
    timer = setTimeout(run);
  };
  window.addEventListener('mouseup', wait, { capture: true, once: true });
  return () => {
    window.removeEventListener('mouseup', wait, { capture: true });
    clearTimeout(timer);
  };
}
