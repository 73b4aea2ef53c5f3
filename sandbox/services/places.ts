import { IDENTITY_PATHS } from '@/lib/account/wireIdentity';
import { servicePath } from '@/lib/common/wireHosts';
import { optionalText, textField } from '../fields';
import type { Service } from '../service';

/** IP address that nobody has. */
const IP = '203.0.113.7';
const HOME = { country_code: 'US', country_name: 'United States', region_code: 'CA', city_name: 'San Francisco' };
const HOME_STATE = 'California';

/** Places where the user's IP address and their phone seem to be. */
export const places: Service = (routes, exchange) => {
  const host = servicePath('accountServiceHost');
  let address: Record<string, string> = HOME;
  let state = HOME_STATE;
  exchange.onReset(() => {
    address = HOME;
    state = HOME_STATE;
  });

  routes.get(`${host}/iploc`, () => ({ ip: IP, ...address }));
  routes.get(host + IDENTITY_PATHS.place, () => ({ state }), { bare: true });

  /**
   * Sets where the user seems to be: `country` and `region` are codes, as of an IP address; `state` is the name that
   * the phone's position has.
   */
  exchange.command('location', (body) => {
    const country = textField(body, 'country');
    const country_name = optionalText(body, 'name') || (country === HOME.country_code ? HOME.country_name : '');
    address = { country_code: country, country_name, region_code: optionalText(body, 'region'), city_name: '' };
    state = optionalText(body, 'state');
    return address;
  });
};
