/** On phones a press belongs to what the finger was put on. */
export function keepPresses(): void {}
