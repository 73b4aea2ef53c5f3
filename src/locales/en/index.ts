import common from './common.json';
import tradeErrors from './tradeErrors.json';

/** Every text of the app. One file for each area; a key stands in one of them only. */
export const en = { ...common, ...tradeErrors };

export type MessageKey = keyof typeof en;
export type Messages = Record<string, string>;
