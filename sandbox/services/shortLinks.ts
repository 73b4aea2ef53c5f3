/*
 * Makes short paths on command and answers them with the fields they were made from, until the
 * exchange is reset.
 */
import { servicePath } from '@/lib/common/wireHosts';
import { Refusal, type Service } from '../service';
import { randomText } from '../signIns';

const UNKNOWN_LINK = 404;

/** Short addresses, each with the fields of the whole link that it stands for. */
export const shortLinks: Service = (routes, exchange) => {
  const links = new Map<string, unknown>();
  exchange.onReset(() => links.clear());

  exchange.command('shortLink', (fields) => {
    const path = `/sl/${randomText().slice(0, 8)}`;
    // The key is the whole path with its "/sl/", so the route has to put that prefix back before
    // it looks up an id.
    links.set(path, fields);
    return { path };
  });

  routes.get(`${servicePath('linkApiHost')}/sl/:id`, ({ params }) => {
    const fields = links.get(`/sl/${params.id}`);
    if (!fields) throw new Refusal(UNKNOWN_LINK, 'Nobody knows this link');
    return fields;
  });
};
