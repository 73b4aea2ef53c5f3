/** Does nothing on phones: they tell the state of a button by themselves. */
export function markWaiting(_button: unknown, _isWaiting: boolean): void {}
