/*
 * Checks how picture addresses become URLs of the image service, and which addresses count as
 * uploaded files. Both depend on `appConfig`, one shared object whose fields the functions read at
 * each call. The tests therefore overwrite the fields in place, and put the old values back at the
 * end.
 */
import { appConfig } from '@/config/appConfig';
import { backgroundImage, imagePath, imageURL, isMediaAddress, thumbnail } from './images';

const { mediaDomain, standInMediaURL } = appConfig;
beforeAll(() => {
  Object.assign(appConfig, { mediaDomain: 'media.example', standInMediaURL: undefined });
});
afterAll(() => {
  Object.assign(appConfig, { mediaDomain, standInMediaURL });
});

// Tests run with the iOS platform.
test.each([
  ['https://cdn.media.example/teams/1/a.JPG', 'zorpa/teams/1/a.JPG'],
  ['https://cdn-staging.media.example/a.heic', 'zorpa-staging/a.heic'],
  ['https://cdn.media.example/a.b.webp', 'zorpa/a.png'],
  ['https://cdn.media.example/teams/1/a', 'zorpa/teams/1/a.png'],
  ['https://cdn.other.example/a.webp', 'https://cdn.other.example/a.webp'],
  ['http://cdn.media.example/a.webp', 'http://cdn.media.example/a.webp'],
  ['demo/a.png', 'demo/a.png'],
])('the image service has %s at %s', (address, path) => {
  // `webp` isn't among the displayable types, so its path is cut at the first dot and gets `.png`:
  // `a.b.webp` becomes `a.png`. HEIC keeps its extension only because the platform is iOS.
  expect(imagePath(address)).toBe(path);
});

test('sizes and effects stand before the path', () => {
  const { imgURL } = appConfig;
  expect(imageURL('a.png', 640)).toBe(`${imgURL}w_640/a.png`);
  expect(imageURL('a.png')).toBe(`${imgURL}a.png`);
  expect(backgroundImage('a.png', 640)).toBe(`${imgURL}w_640,b_black,o_50/a.png`);
  expect(thumbnail('a.png')).toBe(`${imgURL}w_200,h_200,c_thumb,g_face,r_max,e_sharpen/a.png`);
});

describe.each([
  ['media hosts', 'https://cdn.media.example', undefined],
  ['stand-in', 'http://localhost:8081/media', 'http://localhost:8081/media/'],
])('with the %s', (_, media, standInMediaURL) => {
  beforeAll(() => void Object.assign(appConfig, { standInMediaURL }));

  test.each([
    [`${media}/chats/1/a.pdf`, true],
    [`${media}/1/My file (2).pdf`, true],
    [`${media}/../1/teams`, false],
    // URL parsers drop line breaks and tabs, and take "\\" for "/".
    [`${media}\n:x@api.example/1/approve`, false],
    [`${media}\n.evil.example/a.pdf`, false],
    [`${media}\t.evil.example/a.pdf`, false],
    [`${media}/.\n./1/teams`, false],
    [`${media}\\@evil.example/a.pdf`, false],
    [`${media}/..\\1/teams`, false],
    [`${media}\u2028.evil.example/a.pdf`, false],
    [`${media}.evil.example/a.pdf`, false],
    [`${media}@evil.example/a.pdf`, false],
    [`${media}:x@evil.example/a.pdf`, false],
    [`${media}?/a.pdf`, false],
    ['https://cdn.evil.example/?.media.example/a.pdf', false],
    ['http://cdn.media.example/a.pdf', false],
    [`${appConfig.apiURL}teams`, false],
  ])('%j may be downloaded: %s', (address, isAllowed) => {
    expect(isMediaAddress(address)).toBe(isAllowed);
  });
});

test('a staging host has uploaded files too', () => {
  appConfig.standInMediaURL = undefined;
  expect(isMediaAddress('https://cdn-staging.media.example/a.pdf')).toBe(true);
});
