let show: (text: string) => void = () => {};

/** A short notice, for code below the UI kit. */
export const showToast = (text: string): void => show(text);

/** `start` fills in the UI kit's toast. */
export const setToast = (toast: (text: string) => void): void => {
  show = toast;
};
