/** Does nothing on phones: they have time for their lists beside everything else. */
export function drawWhileBusy(): void {}
