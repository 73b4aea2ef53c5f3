import type { CaptchaRequest } from '@/platform/puzzlePage';

let show: (text: string) => void = () => {};

/** Shows a short notice, for code below the UI kit. */
export const showToast = (text: string): void => show(text);

/** Takes the function behind `showToast`: `start` passes in the UI kit's toast. */
export const setToast = (toast: (text: string) => void): void => {
  show = toast;
};

type Puzzle = (request: CaptchaRequest) => Promise<unknown>;

let puzzle: Puzzle = () => Promise.reject(new Error('Nobody shows the captcha'));

/** Shows a captcha to the user, and answers with their solution. */
export const askPuzzle: Puzzle = (request) => puzzle(request);

/** Takes the function behind `askPuzzle`: `start` passes in the window that shows captchas. */
export const setPuzzle = (ask: Puzzle): void => {
  puzzle = ask;
};
