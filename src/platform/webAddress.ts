export const isWebAddress = (url: string): boolean => /^(https?:\/\/|about:)/i.test(url);

/** Addresses that read the device's files, or run a script. */
const NEVER = /^\s*(file|content|filesystem|data|blob|javascript|vbscript):/i;

/** "tel:", "mailto:" and the like, which the phone opens in whatever app knows them. */
export const isForOtherApps = (url: string): boolean => !isWebAddress(url) && !NEVER.test(url);
