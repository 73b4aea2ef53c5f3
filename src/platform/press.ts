/** Does nothing on phones: there a press always belongs to the view that the finger touched first. */
export function keepPresses(): void {}
