/*
 * Uploads take two steps: a signed-in user asks for a place and gets a name and an address, then
 * the bytes are put there and can be read back under that name. A profile picture takes a third
 * step, which links the sent file to the account. All routes share the picture store of the feed.
 */
import { servicePath } from '@/lib/common/wireHosts';
import { UPLOAD_PATH, type WireUploadPlace } from '@/lib/trade/wireFeed';
import type { Account } from '../accounts';
import { feedOf } from '../feed/Feed';
import { textField, UnfitField, wholeNumber } from '../fields';
import { type Call, Reply, type Service } from '../service';

const FILES = '/posted';
const PUT_HERE = '/put-picture';

/** Takes the pictures that people post or show themselves with, and gives them back byte by byte. */
export const pictures: Service = (routes, exchange) => {
  const store = () => feedOf(exchange).pictures;
  const access = { tokens: 'access' } as const;
  // The name has no slash in front, as in `posted/abc`, while the address for sending is
  // `/put-picture/abc` on the host that the request itself named. If the store gives out no name,
  // the type or size is refused.
  const placeFor = ({ userId }: Account, { headers }: Call, type: string, size: number) => {
    const name = store().giveOut(userId, type, size);
    if (!name) throw new UnfitField('content_type', 'a JPEG, PNG or WebP picture of at most 10 MB');
    return { name: `${FILES.slice(1)}/${name}`, url: `http://${headers.host}${PUT_HERE}/${name}` };
  };

  routes.get(
    servicePath('kolApiHost') + UPLOAD_PATH,
    (call): WireUploadPlace => {
      const { content_type = '', size } = call.query;
      const { name, url } = placeFor(call.account, call, content_type, Number(size));
      return { upload_url: url, visit_url: name };
    },
    access,
  );
  routes.put(
    `${PUT_HERE}/:name`,
    ({ params, headers, bytes }) => {
      // The store decides whether the bytes are accepted under this name and type; if not, the
      // answer is 403.
      const isTaken = store().put(params.name ?? '', headers['content-type'] ?? '', bytes);
      return new Reply({}, {}, isTaken ? 200 : 403);
    },
    { plain: true },
  );
  routes.get(
    `${FILES}/:name`,
    ({ params }) => {
      const picture = store().get(params.name ?? '');
      if (!picture) return new Reply({ message: 'There is no such picture' }, {}, 404);
      // `nosniff` keeps browsers from guessing another type than the one stored with the picture.
      return new Reply(picture.bytes, { 'content-type': picture.type, 'x-content-type-options': 'nosniff' });
    },
    { plain: true },
  );

  const accounts = servicePath('accountServiceHost');
  routes.post(
    `${accounts}/user/v2/head_url`,
    (call) => {
      const { account, body } = call;
      const { name, url } = placeFor(
        account,
        call,
        textField(body, 'content_type'),
        wholeNumber(body, 'content_length'),
      );
      return { filename: name, url };
    },
    access,
  );
  routes.post(
    `${accounts}/user/v2/update_head`,
    ({ account, body }) => {
      const filename = textField(body, 'filename');
      // The store knows names without the folder, so `posted/abc` is looked up as `abc`. Users can
      // only choose pictures that are their own.
      if (!store().isOf(account.userId, filename.replace(`${FILES.slice(1)}/`, ''))) {
        throw new UnfitField('filename', 'a picture that was sent');
      }
      // Kept with the folder in front, in the form in which the name was handed out.
      account.picture = filename;
      return {};
    },
    access,
  );
};
