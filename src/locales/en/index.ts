import account from './account.json';
import common from './common.json';
import markets from './markets.json';
import orderForms from './orderForms.json';
import signIn from './signIn.json';
import tools from './tools.json';
import tradeErrors from './tradeErrors.json';
import ui from './ui.json';

/** Every text of the app. One file for each area; a key stands in one of them only. */
export const en = { ...account, ...common, ...markets, ...orderForms, ...signIn, ...tools, ...tradeErrors, ...ui };

export type MessageKey = keyof typeof en;
export type Messages = Record<string, string>;
