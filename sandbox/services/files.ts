/*
 * Registers routes for static content: one for each file of a known type in a folder, and one that
 * finds coin pictures in an icon package. File names are listed when the service is set up, while
 * contents are read again on each call, so an edited file shows at once but a new one needs a new
 * start.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { dirname, extname, join } from 'node:path';
import { servicePath } from '../../src/lib/common/wireHosts';
import { type Call, Reply, type Service } from '../service';
import { MILLI_COINS } from '../trading/coins';

/** Folder whose files the configuration host serves, under the names they have here. */
const CONFIGURATION = join(__dirname, '..', 'files');
const COIN_ICONS = join(dirname(require.resolve('cryptocurrency-icons/package.json')), '128', 'color');

const JSON_TYPE = 'application/json';
const TYPES: Readonly<Record<string, string>> = {
  '.json': JSON_TYPE,
  '.png': 'image/png',
  '.zip': 'application/zip',
};

export const files: Service = (routes) => {
  for (const entry of readdirSync(CONFIGURATION, { recursive: true, encoding: 'utf8' })) {
    const type = TYPES[extname(entry)];
    if (!type) continue;
    const path = `${servicePath('configHost')}/${entry.replaceAll('\\', '/')}`;
    // Read as bytes, without an encoding, so that pictures and archives stay whole; only JSON is
    // turned into text.
    const read = () => readFileSync(join(CONFIGURATION, entry));
    // Texts name this exchange "{exchange}", by whatever address it was reached.
    const readJson = (host = '') => JSON.parse(read().toString().replaceAll('{exchange}', `http://${host}`));
    const answer = ({ headers }: Call) =>
      type === JSON_TYPE ? readJson(headers.host) : new Reply(read(), { 'content-type': type });
    routes.get(path, answer, { plain: true });
  }

  routes.get(`${servicePath('iconHost')}/coin/:file`, ({ params }) => coinIcon(params.file ?? ''), { plain: true });
};

function coinIcon(file: string): Reply {
  const name = /^([a-z0-9]+)_3x\.png$/.exec(file)?.[1];
  // A code in MILLI_COINS borrows the picture of the coin its `milliOf` names; any other name is
  // looked up as it stands.
  const coin = MILLI_COINS.find(({ code }) => code.toLowerCase() === name)?.milliOf?.toLowerCase() ?? name;
  try {
    const picture = readFileSync(join(COIN_ICONS, `${coin}.png`));
    return new Reply(picture, { 'content-type': 'image/png', 'cache-control': 'public, max-age=86400' });
  } catch {
    return new Reply({ message: 'There is no such icon' }, {}, 404);
  }
}
