import { getHostConfig } from '../host/HostConfig';

/** People write what they like into a record: pictures come from our own hosts alone, whatever it says. */
function at(host: string, name: string | undefined): string | undefined {
  if (!name) return undefined;
  const root = host.endsWith('/') ? host : `${host}/`;
  if (name.startsWith(root)) return name;
  return /^([a-z][a-z\d+.-]*:|[/\\])/i.test(name) ? undefined : root + name;
}

/** Of a picture in a post. */
export const postedPicture = (name: string | undefined): string | undefined => at(getHostConfig().feedImageHost, name);

/** Of the picture by which somebody shows themselves. */
export const avatarPicture = (name: string | undefined): string | undefined => at(getHostConfig().avatarHost, name);
