/**
 * Converts bytes to base64 text and back, one character per byte.
 */
export const bytesToBase64 = (bytes: Iterable<number>): string => btoa(String.fromCharCode(...bytes));

export const base64ToBytes = (text: string): Uint8Array => Uint8Array.from(atob(text), (char) => char.charCodeAt(0));
