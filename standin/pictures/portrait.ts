// Draws a portrait from a seed.
import { createRandom, type Random } from '../kit/random.ts';

/**
 * Changing the length or order of these lists can give existing seeds another look, because
 * portraits pick from them by the seeded generator.
 */
const skins = ['#f6d7bd', '#eec1a0', '#dba27c', '#b97a53', '#8a5535', '#fbe0cb', '#cf9468'];
const hairColours = ['#2b211c', '#4a3224', '#7a4f2b', '#b5803f', '#d9b36c', '#8f3f24', '#1b1b22', '#9a9a9e'];
const shirts = ['#23456b', '#b8402f', '#2f7a5c', '#e0a126', '#5a4a8a', '#f2f2ef', '#333a45', '#3c8fb5'];
const backgrounds = ['#cfe3ee', '#f3dfc4', '#d8e8cf', '#e6d9ec', '#f6d3cc', '#dfe3e8', '#fae8b4', '#c6e4de'];

/** SVG paths: [behind the head, in front of it]. */
const longHairstyles: [string, string][] = [
  ['M24 44q0-30 26-30t26 30v34q-12 6-26 6t-26-6z', 'M29 46q-1-25 21-26 22 1 21 26-6-14-18-17-14 13-24 17z'],
  ['M27 42q0-27 23-27t23 27l3 28q-12 9-26 9t-26-9z', 'M30 44q0-23 20-24 20 1 20 24-8-8-10-14-12 9-30 14z'],
  ['M30 40a20 20 0 0 1 40 0l2 12H28z M50 4a9 9 0 1 1-.1 0z', 'M30 43q0-22 20-23 20 1 20 23-7-12-20-13-13 1-20 13z'],
  ['M29 42a21 22 0 0 1 42 0v8H29z M72 38q12 8 6 34-8-4-9-22z', 'M30 44q0-23 20-24 20 1 20 24-14-4-22-13-6 9-18 13z'],
];
/**
 * The first path is empty because short hair doesn't show behind the head. The last style is a
 * bald head. The first two are also used for women, so they have to suit both.
 */
const shortHairstyles: [string, string][] = [
  ['', 'M30 42q-2-23 20-24 22 1 20 24-3-10-8-13-14 3-24 0-5 3-8 13z'],
  ['', 'M30 40q-4-20 14-22 24-5 26 20l-1 4q-4-9-9-12-12 5-22 1-6 3-8 9z'],
  ['', 'M31 38q0-18 19-18t19 18q-4-7-8-8-11-2-22 0-4 1-8 8z'],
  ['', 'M29 42q-3-9 3-14 1-9 11-9 6-5 13-1 9-1 11 8 7 5 4 16-3-8-7-10-14 4-27 0-6 3-8 10z'],
  ['', ''],
];

function drawFace(random: Random, skin: string, man: boolean) {
  const eye = random.pick(['#3b2a20', '#37506b', '#4b5b36']);
  // Half transparent, so that brows, nose and beard take on a tone of the skin beneath.
  const dark = 'rgba(60,30,20,.55)';
  // Moves both pupils by the same amount so that the eyes look in one direction. A pupil of radius
  // 2 moved by 0.8 reaches 2.8 and stays within the white, which is 3.3 wide to each side.
  const gaze = random.between(-0.8, 0.8);
  // The chance is drawn for men only, so the draws after it come one step earlier for women.
  const beard = man && random.chance(0.3);
  // The beard is painted last, over chin and cheeks. Its second subpath lies inside the first, and
  // the evenodd rule turns it into a hole through which the mouth shows.
  return `
    <ellipse cx="30" cy="48" rx="3.4" ry="5" fill="${skin}"/><ellipse cx="70" cy="48" rx="3.4" ry="5" fill="${skin}"/>
    <ellipse cx="50" cy="46" rx="20" ry="23" fill="${skin}"/>
    <circle cx="38" cy="54" r="4" fill="#e8705a" fill-opacity=".22"/><circle cx="62" cy="54" r="4" fill="#e8705a" fill-opacity=".22"/>
    <g fill="#fff"><ellipse cx="42" cy="46" rx="3.3" ry="2.5"/><ellipse cx="58" cy="46" rx="3.3" ry="2.5"/></g>
    <g fill="${eye}"><circle cx="${42 + gaze}" cy="46" r="2"/><circle cx="${58 + gaze}" cy="46" r="2"/></g>
    <g fill="none" stroke="${dark}" stroke-linecap="round">
      <path d="M37.5 40.5q4.5-2.6 8.500 0M54 40.500q4.500-2.600 8.500 0" stroke-width="1.700"/>
      <path d="M50 48q-2.200 4 .6 5" stroke-width="1.200"/>
    </g>
    ${random.chance(0.55) ? '<path d="M42.500 58q7.500 8.500 15 0z" fill="#fff" stroke="#a8483c" stroke-width="1.100"/>' : '<path d="M43 59q7 5 14 0" fill="none" stroke="#a8483c" stroke-width="1.800" stroke-linecap="round"/>'}
    ${beard ? `<path d="M31 50q1 22 19 23 18-1 19-23-3 8-8 6-11-5-22 0-5 2-8-6zM43 59.500q7 5 14 0-7 8.500-14 0z" fill="${dark}" fill-rule="evenodd"/>` : ''}`;
}

/** `kind`: "male", "female" or "any". A seed that starts with "ja-" picks Japanese skin and hair colours. */
export function drawPortrait(kind: string, seed: string) {
  // One generator serves all choices, in the order of the code and of the templates. Adding,
  // removing or moving a draw changes what the same seed gives from there on. As the kind is part
  // of the seed, "male" and "any" with the same seed start differently.
  const random = createRandom(`${kind}${seed}`);
  // A kind other than "male" and "any" is drawn as a woman.
  const man = kind === 'any' ? random.chance(0.5) : kind === 'male';
  const japanese = seed.startsWith('ja-');
  const skin = random.pick(japanese ? ['#f6d7bd', '#f3cfae', '#eec1a0'] : skins);
  const hair = random.pick(japanese ? ['#1b1b22', '#2b211c', '#3a2a20'] : hairColours);
  const shirt = random.pick(shirts);
  const background = random.pick(backgrounds);
  // Men get a short style. Women get a long one with a chance of 0.8, otherwise one of the first
  // two short ones.
  const [back, front] = random.pick(
    man ? shortHairstyles : random.chance(0.8) ? longHairstyles : shortHairstyles.slice(0, 2),
  );
  // The bun is recognised by the text "M50 4", the start of its circle in the third long style.
  // Whoever edits that path has to keep the two in step. The chance is drawn first, so a bun
  // doesn't shift later draws.
  const cap = random.chance(0.22) && !back.includes('M50 4'); // no cap over a bun
  // The order of painting sets what covers what: the back hair lies behind neck, shirt and face,
  // the front hair over the face, and glasses and cap on top. The cap has the colour of the shirt,
  // and its brim is painted again in transparent black to make it darker.
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100">
    <defs><linearGradient id="w" x2="0" y2="1"><stop stop-color="#fff" stop-opacity=".6"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></linearGradient></defs>
    <path d="M0 0h100v100H0z" fill="${background}"/><path d="M0 0h100v100H0z" fill="url(#w)"/>
    <path d="${back}" fill="${hair}"/>
    <path d="M41 62h18v16q-9 8-18 0z" fill="${skin}"/><path d="M41 66q9 8 18 0v5q-9 8-18 0z" fill="#000" fill-opacity=".1"/>
    <path d="M8 104q2-27 33-30 9 9 18 0 31 3 33 30z" fill="${shirt}"/>
    <path d="M41 74q9 9 18 0l3 1.500q-12 13-24 0z" fill="#fff" fill-opacity=".55"/>
    ${drawFace(random, skin, man)}
    <path d="${front}" fill="${hair}"/>
    ${random.chance(0.2) ? '<g fill="rgba(255,255,255,.25)" stroke="#2c2c33" stroke-width="1.300"><circle cx="42" cy="46.500" r="5.600"/><circle cx="58" cy="46.500" r="5.600"/><path d="M47.600 46q2.400-1.500 4.800 0" fill="none"/></g>' : ''}
    ${cap ? `<path d="M29 34q0-19 21-19t21 19q-21-6-42 0z" fill="${shirt}"/><path d="M29 34q21-7 44 0 9 3 10 7-14-4-54-5z" fill="${shirt}"/><path d="M29 34q21-7 44 0 9 3 10 7-14-4-54-5z" fill="#000" fill-opacity=".25"/>` : ''}
  </svg>`;
}
