import type { CaptchaRequest } from '@/platform/puzzlePage';

let show: (text: string) => void = () => {};

/** A short notice, for code below the UI kit. */
export const showToast = (text: string): void => show(text);

/** `start` fills in the UI kit's toast. */
export const setToast = (toast: (text: string) => void): void => {
  show = toast;
};

type Puzzle = (request: CaptchaRequest) => Promise<unknown>;

let puzzle: Puzzle = () => Promise.reject(new Error('Nobody shows the captcha'));

/** Shows a captcha that people solve, and answers what they made of it. */
export const askPuzzle: Puzzle = (request) => puzzle(request);

/** `start` fills in the window for it. */
export const setPuzzle = (ask: Puzzle): void => {
  puzzle = ask;
};
