import { getHostConfig } from '../host/HostConfig';

/**
 * Address of a picture on one of our hosts. Users can write any address into a record, so one on another host is
 * refused.
 */
function at(host: string, name: string | undefined): string | undefined {
  if (!name) return undefined;
  const root = host.endsWith('/') ? host : `${host}/`;
  if (name.startsWith(root)) return name;
  return /^([a-z][a-z\d+.-]*:|[/\\])/i.test(name) ? undefined : root + name;
}

/** Address of a picture in a post. */
export const postedPicture = (name: string | undefined): string | undefined => at(getHostConfig().feedImageHost, name);

/** Address of an activity's picture. It lies beside the configuration that lists the activity, or is a posted one. */
export function activityPicture(name: string | undefined): string | undefined {
  const { configHost, feedImageHost } = getHostConfig();
  return at(configHost, name) ?? at(feedImageHost, name);
}

/** Address of a user's profile picture. */
export const avatarPicture = (name: string | undefined): string | undefined => at(getHostConfig().avatarHost, name);
