import { servicePath } from '@/lib/common/wireHosts';
import { TRANSLATION_PATH } from '@/lib/trade/wireFeed';
import { textField } from '../fields';
import type { Service } from '../service';

/** Translates what people wrote. The exchange here has no dictionary: it marks the text with the language. */
export const translation: Service = (routes) => {
  routes.post(servicePath('kolPApi') + TRANSLATION_PATH, ({ body }) => ({
    data: `[${textField(body, 'target')}] ${textField(body, 'content')}`,
  }));
};
