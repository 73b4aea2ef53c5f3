export const isWebAddress = (url: string): boolean => /^(https?:\/\/|about:)/i.test(url);

/** Scheme, host and port of an address; nothing for a text that is none. */
export const originOf = (url: string): string | undefined => (URL.canParse(url) ? new URL(url).origin : undefined);

/** The address as it was understood here: a phone could find another host in one with a backslash. */
export const plainAddress = (url: string): string => (URL.canParse(url) ? new URL(url).href : url);
