import type { TextArea } from '@/locales/en';

/** Areas of the texts around every form of a bot. A kind of bot names only the areas of its own texts. */
export const FORM_TEXTS = [
  'botCreate',
  'botCopies',
  'botDetail',
  'bots',
  'identity',
  'orderForms',
  'signIn',
  'trading',
] as const satisfies readonly TextArea[];

/** Areas of the texts around existing bots: cards, pages and the sheets of their actions. */
export const VIEW_TEXTS = ['bots', 'botDetail', 'botLife', 'orderForms'] as const satisfies readonly TextArea[];
