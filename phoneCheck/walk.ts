// Goes through the app in short tours. Each starts with a launch and fresh demo data, whatever the last one deleted.
import type { Script } from 'node:vm';
import { createChooser } from './chooser.ts';
import type { Device } from './device.ts';
import { watchEngineErrors } from './engineErrors.ts';
import { PUSH_TOKEN } from './native/firebase.ts';
import { launch } from './phone.ts';
import { createReport } from './report.ts';
import type { Control } from './screen.ts';
import { linksByType, ownProfileLink, ownProfilePush, recordedGameLink, resetServer, standIn } from './server.ts';

interface WalkOptions {
  bundle: Script;
  device: Device;
  email: string;
  steps: number;
  seed: number;
  isVerbose: boolean;
}

interface TourStart {
  signedInAs?: string;
  link?: string;
  opensMenu?: boolean;
}

const STEPS_PER_TOUR = 25;
const STEPS_SIGNED_OUT = 20;

export async function walk({ bundle, device, email, steps, seed, isVerbose }: WalkOptions) {
  const { pickOne, pickControl } = createChooser(seed);
  const report = createReport(isVerbose);
  const storage = new Map<string, string>();

  async function startTour(signedInAs?: string, link?: string) {
    resetServer();
    report.startTour();
    const cookie = signedInAs ? standIn.openSession(signedInAs) : '';
    const phone = await launch({ bundle, device, storage, cookie, onError: report.fail });
    let screen = phone.readScreen();
    report.addScreen(screen);

    async function step(name: string, action: () => Promise<void>) {
      report.addStep(name);
      await action();
      screen = phone.readScreen();
      report.addScreen(screen);
    }

    if (link) {
      const before = screen.texts.join();
      await step(link, () => phone.openLink(link));
      // Otherwise an app that is stuck at its start would pass.
      if (screen.texts.join() === before) report.fail('A link opened nothing');
    }
    async function press(control: Control) {
      await step(`"${control.label}"`, () => phone.press(control));
      if (control.event === 'topChange' && (await phone.isCoveredByKeyboard(control.view)))
        report.fail(`The keyboard covers the field "${control.label}" in ${screen.title}`);
    }
    const find = (label: string) => screen.controls.find((it) => it.label === label);
    return { screen: () => screen, press, find };
  }

  async function randomTour(presses: number, { signedInAs, link, opensMenu }: TourStart) {
    const tour = await startTour(signedInAs, link);
    const menu = opensMenu && tour.find('Menu');
    if (menu) await tour.press(menu);
    for (let left = presses; left > 0; left--) {
      const control = pickControl(tour.screen());
      if (!control) return;
      await tour.press(control);
    }
  }

  /** Phones send files in a way of their own, and random presses rarely get that far. */
  async function uploadTour() {
    const tour = await startTour('ann@example.com', ownProfileLink('ann@example.com'));
    const before = standIn.store.rows('uploads').length;
    for (const label of ['Edit', 'Profile Image', 'Choose Photo', 'SAVE']) {
      const control = tour.find(label);
      if (!control) return report.fail(`There is no button "${label}"`);
      await tour.press(control);
    }
    if (standIn.store.rows('uploads').length === before) report.fail('The picture did not reach the server');
    else if (tour.find('SAVE') || tour.find('Retry'))
      report.fail("The app did not take the server's reply to the upload");
  }

  /** The chat's SDK must sign in, and keep a socket open, on the phone's own network modules. */
  async function chatTour() {
    const tour = await startTour('ann@example.com');
    const countMessages = () => JSON.stringify(standIn.chat.get('messages')).split('"createdAt"').length;
    const before = countMessages();
    const steps = [
      /^Chat Rooms/,
      /^(?!Delete).*Carpool/,
      /Type a message/,
      /^Send$/,
      /^Attach$/,
      /^Choose Photo/,
      /^Attach$/,
      /^Send Location/,
    ];
    for (const label of steps) {
      const control = tour.screen().controls.find((it) => label.test(it.label));
      if (!control) return report.fail(`There is no control ${label}`);
      await tour.press(control);
    }
    if (countMessages() !== before + 3) report.fail('A text, a photo and a location did not all reach the chat');
  }

  /** The album reads the library and streams its files, which neither Jest nor a browser does. */
  async function albumTour() {
    storage.set('WELCOME_ALBUM', '1');
    const tour = await startTour('ann@example.com');
    for (const label of ['Album', 'Add Photos & Videos', 'OK', 'photo.jpg', 'Team Only']) {
      const control = tour.find(label);
      if (!control) return report.fail(`There is no button "${label}"`);
      await tour.press(control);
    }
    if (!standIn.store.rows('albumFiles').some(({ uploadId, sentAt }) => uploadId && sentAt))
      report.fail('The photo did not reach the album');
  }

  /** The baseball recorder has drawings, touches and animations that random presses rarely reach. */
  async function recorderTour() {
    const tour = await startTour('ann@example.com', recordedGameLink('ann@example.com'));
    const countPlays = () => standIn.store.rows('baseballMoves').length;
    const before = countPlays();
    for (const label of ['Edit', 'Edit in Play-by-Play Mode', 'PITCH', 'Ball', 'Hit by Pitch']) {
      const control = tour.find(label);
      if (!control) return report.fail(`There is no button "${label}"`);
      await tour.press(control);
    }
    if (countPlays() !== before + 1) report.fail('The play did not reach the server');
  }

  /** The only tour with push messaging on. */
  async function pushTour() {
    resetServer();
    report.startTour();
    const cookie = standIn.openSession('ann@example.com');
    const push = ownProfilePush('ann@example.com');
    const phone = await launch({ bundle, device, storage, cookie, onError: report.fail, push });
    if (!standIn.store.find('devices', { deviceToken: PUSH_TOKEN })) report.fail('The push token was not registered');
    const before = phone.readScreen();
    if (before.title !== 'Member Profile') report.fail('The push that started the app opened nothing');
    await phone.tapPush(ownProfilePush('bob@example.com'));
    if (phone.readScreen().texts.join() === before.texts.join()) report.fail('A tapped push opened nothing');
  }

  resetServer();
  const links = linksByType(email);
  process.on('unhandledRejection', report.fail);
  const stopWatching = watchEngineErrors(report.fail);
  // As after an installation: nothing is stored and nobody is signed in.
  await randomTour(Math.min(steps, STEPS_SIGNED_OUT), {});
  // One tour for each type of link, however few the steps. The others start in the side menu or at home.
  for (let round = 0; round < Math.max(links.length, steps / STEPS_PER_TOUR); round++) {
    const link = pickOne(links[round] ?? []);
    const presses = Math.min(STEPS_PER_TOUR, steps - round * STEPS_PER_TOUR);
    await randomTour(presses, { signedInAs: email, link, opensMenu: !link && round % 3 !== 0 });
  }
  // The random tours may have stored another team or language.
  storage.clear();
  await uploadTour();
  await chatTour();
  await albumTour();
  await recorderTour();
  await pushTour();
  stopWatching();
  process.off('unhandledRejection', report.fail);
  return report.result();
}
