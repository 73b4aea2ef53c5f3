import common from './common.json';

/** Every text of the app. One file for each area; a key stands in one of them only. */
export const en = { ...common };

export type MessageKey = keyof typeof en;
export type Messages = Record<string, string>;
