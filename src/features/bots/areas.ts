import type { TextArea } from '@/locales/en';

/** The texts around every form of a bot. A kind names only those of its own. */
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

/** The same around what is shown of existing bots: cards, pages and the sheets of their actions. */
export const VIEW_TEXTS = ['bots', 'botDetail', 'botLife', 'orderForms'] as const satisfies readonly TextArea[];
