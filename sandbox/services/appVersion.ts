import { servicePath } from '../../src/lib/common/wireHosts';
import { optionalText, wholeNumber } from '../fields';
import type { Service } from '../service';

const USUAL = { code: 1, notes: '' };

/** The file that tells apps their newest version. */
export const appVersion: Service = (routes, exchange) => {
  let newest = USUAL;
  exchange.onReset(() => {
    newest = USUAL;
  });

  routes.get(
    `${servicePath('configHost')}/zorvik_app_version_manual.json`,
    ({ headers }) => {
      const store = `http://${headers.host}/en/store`;
      const entry = { version_code: newest.code, version_name: `1.${newest.code}.0`, url: store };
      return {
        android: { ...entry, gpurl: store, content: { en: newest.notes } },
        ios: { ...entry, content: { es: newest.notes } },
      };
    },
    { plain: true },
  );

  /** Sets the newest version: `code` is its build number, `notes` what is new in it. */
  exchange.command('appVersion', (body) => {
    newest = { code: wholeNumber(body, 'code'), notes: optionalText(body, 'notes') };
    return newest;
  });
};
