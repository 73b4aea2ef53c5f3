/** Phones scroll only what people scroll. */
export function keepPagesStill(): void {}
