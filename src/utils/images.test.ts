import { appConfig } from '@/config/appConfig';
import { backgroundImage, imagePath, imageURL, isUploadedFile, thumbnail } from './images';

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
  expect(imagePath(address)).toBe(path);
});

test('sizes and effects stand before the path', () => {
  const { imgURL } = appConfig;
  expect(imageURL('a.png', 640)).toBe(`${imgURL}w_640/a.png`);
  expect(imageURL('a.png')).toBe(`${imgURL}a.png`);
  expect(backgroundImage('a.png', 640)).toBe(`${imgURL}w_640,b_black,o_50/a.png`);
  expect(thumbnail('a.png')).toBe(`${imgURL}w_200,h_200,c_thumb,g_face,r_max,e_sharpen/a.png`);
});

test.each([
  ['https://cdn.media.example/chats/1/a.pdf', true],
  ['https://cdn-staging.media.example/a.pdf', true],
  ['https://cdn.media.example.evil.example/a.pdf', false],
  ['https://cdn.media.example@evil.example/a.pdf', false],
  ['https://cdn.media.example:x@evil.example/a.pdf', false],
  ['https://cdn.evil.example/?.media.example/a.pdf', false],
  ['http://cdn.media.example/a.pdf', false],
  [`${appConfig.apiURL}teams`, false],
])('%s may be downloaded: %s', (address, isAllowed) => {
  expect(isUploadedFile(address)).toBe(isAllowed);
});
