export type HapticFeedback = 'soft' | 'light';

/** Browsers can only shake the whole phone, which is no answer to a touch. */
export const canGiveHapticFeedback = false;

export const giveHapticFeedback = (_feedback: HapticFeedback): void => {};
