/** Does nothing on phones: they scroll only when the user does. */
export function keepPagesStill(): void {}
