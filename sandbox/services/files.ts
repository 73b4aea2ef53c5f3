import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { servicePath } from '../../src/lib/common/wireHosts';
import { Reply, type Service } from '../service';

/** Served on the configuration host under the names they have here. */
const CONFIGURATION = join(__dirname, '..', 'files');
const COIN_ICONS = join(dirname(require.resolve('cryptocurrency-icons/package.json')), '128', 'color');

export const files: Service = (routes) => {
  for (const entry of readdirSync(CONFIGURATION, { recursive: true, encoding: 'utf8' })) {
    if (!entry.endsWith('.json')) continue;
    const path = `${servicePath('configHost')}/${entry.replaceAll('\\', '/')}`;
    routes.get(path, () => JSON.parse(readFileSync(join(CONFIGURATION, entry), 'utf8')), { plain: true });
  }

  routes.get(`${servicePath('iconHost')}/coin/:file`, ({ params }) => coinIcon(params.file ?? ''), { plain: true });
};

function coinIcon(file: string): Reply {
  const coin = /^([a-z0-9]+)_3x\.png$/.exec(file)?.[1];
  try {
    const picture = readFileSync(join(COIN_ICONS, `${coin}.png`));
    return new Reply(picture, { 'content-type': 'image/png', 'cache-control': 'public, max-age=86400' });
  } catch {
    return new Reply({ message: 'There is no such icon' }, {}, 404);
  }
}
