/*
 * Plays a conversation between two windows, in which what one member does is mostly checked on the
 * other's screen. Ann creates the room and writes, Kit answers, both attach something, and then
 * Kit goes offline and comes back. The steps share one room and its messages, so each part builds
 * on the one before it. The end renames the room and lets Kit leave.
 */
import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import type { FlowContext } from './flowContext.ts';
import { tap } from './tap.ts';

const ROOM = 'Saturday drivers';
const PNG = 'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNkYPhfDwAChwGA60e6kgAAAABJRU5ErkJggg==';

/** Two members talk in a new room, and one of them loses the connection for a while. */
export default async ({ open }: FlowContext) => {
  const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true }).last();
  const press = (page: Page, name: string | RegExp) => tap(button(page, name));
  const input = (page: Page) => page.getByRole('textbox', { name: 'Type a message...' });
  const sees = (page: Page, text: string | RegExp) => page.getByText(text, { exact: true }).last().waitFor();
  const say = async (page: Page, text: string) => {
    await input(page).fill(text);
    await press(page, 'Send');
  };
  const attach = async (page: Page, source: string, name: string, mimeType: string, buffer: Buffer) => {
    await press(page, 'Attach');
    // The press opens the chooser, so the wait for it has to be running already.
    const [chooser] = await Promise.all([page.waitForEvent('filechooser'), press(page, source)]);
    await chooser.setFiles({ name, mimeType, buffer });
  };

  const [ann, kit] = await Promise.all([open('ann@example.com'), open('kit@example.com')]);
  await press(ann, /^Chat Rooms: \d/);
  await press(ann, 'Add');
  await ann.getByRole('textbox', { name: 'Room Name' }).fill(ROOM);
  await press(ann, /Bob Cole/);
  await ann.mouse.wheel(0, 400);
  await press(ann, /Kit Lopez/);
  await press(ann, 'SAVE');
  // The lookahead passes over a button whose name starts with Delete and also contains the room's
  // name.
  await press(ann, new RegExp(`^(?!Delete).*${ROOM}`));
  await say(ann, 'Who drives?');

  await press(kit, 'Chat Rooms: 2'); // the room and the message
  await press(kit, /Ann: Who drives\?.*Unread/);
  await ann.getByRole('img', { name: 'Received' }).waitFor();
  await input(kit).fill('I');
  await sees(ann, 'Kit is typing...');
  // With runBeforeUnload the page may ask before it closes. Dismissing the question keeps Kit's
  // window open for the rest of the flow.
  const [question] = await Promise.all([kit.waitForEvent('dialog'), kit.close({ runBeforeUnload: true })]);
  await question.dismiss(); // what was typed would be lost

  await attach(kit, 'Choose Photo', 'car.png', 'image/png', Buffer.from(PNG, 'base64'));
  await button(ann, 'car.png').waitFor();
  await attach(ann, 'Select PDF', 'route.pdf', 'application/pdf', Buffer.from('%PDF-1.4'));
  const [download] = await Promise.all([kit.waitForEvent('download'), press(kit, 'route.pdf')]);
  // The saved name gets digits after the original one, as in route_123.pdf.
  assert.match(download.suggestedFilename(), /^route_\d+\.pdf$/);
  // Permission and position are set before the location is sent, as a headless browser has nobody
  // to answer its prompt.
  await ann.context().grantPermissions(['geolocation']);
  await ann.context().setGeolocation({ latitude: 35.68, longitude: 139.76 });
  await press(ann, 'Attach');
  await press(ann, 'Send Location');
  await button(kit, 'Open in maps').waitFor();

  await kit.context().setOffline(true);
  await sees(kit, /^No connection/);
  await say(kit, 'Line 1');
  await kit.getByRole('img', { name: 'Sending' }).waitFor();
  await say(ann, 'Line 2');
  await say(kit, 'Line 3');
  assert.equal(await ann.getByText('Line 1').count(), 0);
  // dispatchEvent returns false when a listener cancels the event, so asks is true if the page
  // would hold its user back.
  const asks = await kit.evaluate(() => !dispatchEvent(new Event('beforeunload', { cancelable: true })));
  assert.equal(asks, false); // they would also be sent after a reload
  await kit.context().setOffline(false);
  // allTextContents() below reads what is there at that moment, so both windows must first have
  // received the lines from the other side.
  for (const page of [ann, kit]) for (const line of ['Line 2', 'Line 3']) await sees(page, line);
  const lines = (page: Page) => page.getByText(/^Line \d$/).allTextContents();
  const shown = await lines(ann);
  assert.deepEqual(await lines(kit), shown);
  // The newest comes first in the document. Ann's line has no fixed place: a slow start puts a window's clock behind.
  assert.deepEqual(shown.toSpliced(shown.indexOf('Line 2'), 1), ['Line 3', 'Line 1']);

  await press(ann, 'More actions');
  await tap(ann.getByText('Edit Room'));
  await ann.getByRole('textbox', { name: 'Room Name' }).fill('Drivers');
  await press(ann, 'SAVE');
  // Kit's open room must take on the new name without a reload.
  await kit.getByRole('heading', { name: 'Drivers', exact: true }).waitFor();
  await press(kit, 'More actions');
  await tap(kit.getByText('Leave Chat'));
  await press(kit, 'OK');
  await sees(kit, 'You have no chat rooms');
  await sees(ann, 'Kit left the room.');
};
