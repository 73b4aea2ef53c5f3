/*
 * Checks which picture names become an address: a relative path is joined to its host, a full
 * address passes only on an allowed one, and the rest give undefined.
 */
import { activityPicture, avatarPicture, postedPicture } from './pictureAddress';

// One host ends in a slash and the others don't, so both ways of joining are covered.
jest.mock('../host/HostConfig', () => ({
  getHostConfig: () => ({
    feedImageHost: 'https://posts.zorvik.test/',
    avatarHost: 'https://faces.zorvik.test',
    configHost: 'https://config.zorvik.test',
  }),
}));

// The third row begins with the host's name and is still refused, because the comparison includes
// the slash after it.
test.each([
  ['posted/a.jpg', 'https://posts.zorvik.test/posted/a.jpg'],
  ['https://posts.zorvik.test/a.jpg', 'https://posts.zorvik.test/a.jpg'],
  ['https://posts.zorvik.test.evil.test/a.jpg', undefined],
  ['https://evil.test/a.jpg', undefined],
  ['//evil.test/a.jpg', undefined],
  ['\\\\evil.test/a.jpg', undefined],
  ['javascript:alert(1)', undefined],
  ['data:image/png;base64,AAAA', undefined],
  ['', undefined],
])('a post that names the picture %p shows %p', (name, address) => {
  expect(postedPicture(name)).toBe(address);
});

// The third row fails for configHost and passes on the second try, with feedImageHost.
test.each([
  ['statics/a.png', 'https://config.zorvik.test/statics/a.png'],
  ['https://config.zorvik.test/a.png', 'https://config.zorvik.test/a.png'],
  ['https://posts.zorvik.test/a.png', 'https://posts.zorvik.test/a.png'],
  ['https://evil.test/a.png', undefined],
])('an activity that names the picture %p shows %p', (name, address) => {
  expect(activityPicture(name)).toBe(address);
});

test('faces come from their own host', () => {
  expect(avatarPicture('a.jpg')).toBe('https://faces.zorvik.test/a.jpg');
  expect(avatarPicture('https://posts.zorvik.test/a.jpg')).toBeUndefined();
});
