import { appConfig } from '@/config/appConfig';
import { backgroundImage, imagePath, imageURL, thumbnail } from './images';

const { mediaDomain } = appConfig;
beforeAll(() => {
  appConfig.mediaDomain = 'media.example';
});
afterAll(() => {
  appConfig.mediaDomain = mediaDomain;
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
