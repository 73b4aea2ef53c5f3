/*
 * Tells the time by the exchange's clock, which tests can move ahead.
 */
import { servicePath } from '../../src/lib/common/wireHosts';
import type { Service } from '../service';

export const publicApi: Service = (routes, { clock }) => {
  routes.get(`${servicePath('publicApiHost')}/timestamp/`, () => ({ timestamp: clock.now() }));
};
