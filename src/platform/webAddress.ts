export const isWebAddress = (url: string): boolean => /^(https?:\/\/|about:)/i.test(url);

/** Scheme, host and port of an address; `undefined` for a text that isn't an address. */
export const originOf = (url: string): string | undefined => (URL.canParse(url) ? new URL(url).origin : undefined);

/** The address as this app understood it: a phone could find another host in one with a backslash. */
export const plainAddress = (url: string): string => (URL.canParse(url) ? new URL(url).href : url);
